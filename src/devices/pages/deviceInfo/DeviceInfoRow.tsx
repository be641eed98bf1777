import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinCircularProgress,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  ListItemSize,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import { BatteryDrawing } from '../motorSettings/BatteryDrawing';
import type { InfoRow, Tone } from './deviceSections';
import { FlashingView } from './FlashingView';

const MARKS = { positive: 'PositiveDefault', negative: 'NegativeDefault' } as const;

/** Milliseconds in which the ring comes to a new percentage. A motor tells several in a second. */
const FOLLOWING = 200;

const RowEnd = ({ row: { loadingStatus, actionButton, svg, isFlashing } }: { row: InfoRow }) => {
  if (loadingStatus) {
    return (
      <GorlinCircularProgress
        progress={actionButton?.progress}
        loop={!actionButton?.progress}
        animationDuration={actionButton?.progress ? FOLLOWING : undefined}
        iconName={GorlinIcons.Pause}
        accessibilityLabel={t('cancel')}
        onPress={actionButton?.onPress}
      />
    );
  }
  if (actionButton) {
    return (
      <GorlinButton
        text={actionButton.label}
        mode={ButtonMode.Text}
        size={ButtonSize.Small}
        shape={ButtonTextShape.Lozenge}
        labelAt="right"
        onPress={actionButton.onPress}
      />
    );
  }
  return svg ? (
    <FlashingView isFlashing={isFlashing}>
      <BatteryDrawing svg={svg} size={30} />
    </FlashingView>
  ) : null;
};

/** One thing that there is to know of a device. */
export const DeviceInfoRow = ({ row, withDivider }: { row: InfoRow; withDivider?: boolean }) => {
  const { theme } = useGorlinTheme();
  const colorOf = (tone?: Tone) => tone && markColor(theme, MARKS[tone]);
  return (
    <GorlinListItem
      size={row.tailLabel ? ListItemSize.Large : ListItemSize.Small}
      withDivider={withDivider}
      middleComponent={
        <GorlinListItemMiddle
          isWhole={Boolean(row.tailLabel)}
          title={row.title}
          subtitle={row.value}
          subtitleColor={colorOf(row.descriptionColor)}
          tailLabel={row.tailLabel}
          tailLabelColor={colorOf(row.tailLabelColor)}
        />
      }
      rightComponent={<RowEnd row={row} />}
      onLongPress={row.onLongPress}
    />
  );
};
