/*
 * Shows the header of a covering sheet: `BottomSheetHeader` gets the whole row, with a lowering
 * button as its left icon. The shared `position` moves it through `useCoverHeaderStyle`, without a
 * render for each step.
 */
import { Keyboard } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import type { SheetRow } from '@/chart/modes/sheetRow';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { BottomSheetHeader } from './BottomSheetHeader';
import { useCoverHeaderStyle } from './movingStyles';
import { realHeight, stylesOverrides } from './sheetStyles';

interface CoverHeaderProps {
  row: SheetRow;
  insets: { top: number; bottom: number };
  position: SharedValue<number>;
  onLower: () => void;
}

/** The header of a sheet that covers the screen, with a way back to the chart. */
export const CoverHeader = ({ row, insets, position, onLower }: CoverHeaderProps) => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  const motion = useCoverHeaderStyle(position, realHeight(), insets);
  const close = () => {
    onLower();
    Keyboard.dismiss();
  };
  // The order of the props matters: the left icon comes after the spread row and so replaces the
  // row's own. `??` keeps a padding of 0, as a row may ask for one that reaches the edges; only a
  // missing value becomes 16.
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.headerCover, { top: insets.top, paddingHorizontal: row.contentPadding ?? 16 }, motion]}
    >
      <BottomSheetHeader
        {...row}
        customLeftIcon={
          <GorlinIconButton
            iconName={GorlinIcons.ChevronDown}
            color={ButtonColor.UI1}
            mode={ButtonMode.Text}
            accessibilityLabel={t('hide')}
            onPress={close}
          />
        }
      />
    </Animated.View>
  );
};
