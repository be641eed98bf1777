/*
 * Draws the header line of a sheet from its row, and a second form of it for a sheet that covers
 * the screen. The covering form passes the row on to the plain one and exchanges the left icon for
 * a button that lowers the sheet and dismisses the keyboard.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import type { SheetRow } from '@/chart/modes/sheetRow';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { useCoverHeaderStyle } from './movingStyles';
import { realHeight, stylesOverrides } from './sheetStyles';

type BottomSheetHeaderProps = Pick<
  SheetRow,
  'customLeftIcon' | 'customTitle' | 'customSubtitle' | 'customCloseIcon' | 'title' | 'subtitle'
>;

/**
 * A custom title or subtitle takes the place of the translated one, so the two don't show
 * together. The titles fill the width that the icons leave, which keeps the closing icon at the
 * far end.
 */
export const BottomSheetHeader = ({
  customLeftIcon,
  customTitle,
  customSubtitle,
  customCloseIcon,
  title,
  subtitle,
}: BottomSheetHeaderProps) => (
  <View style={styles.header}>
    {customLeftIcon}
    <View style={styles.titles}>
      {title && !customTitle ? <TitleText variant={TextVariant.Header1}>{t(title)}</TitleText> : null}
      {subtitle && !customSubtitle ? (
        <GorlinText variant={TextVariant.Label1Regular}>{t(subtitle)}</GorlinText>
      ) : null}
      {customTitle}
      {customSubtitle}
    </View>
    {customCloseIcon}
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', width: '100%', paddingVertical: 8 },
  titles: { flex: 1 },
});

interface CoverHeaderProps {
  row: SheetRow;
  insets: { top: number; bottom: number };
  position: SharedValue<number>;
  onLower: () => void;
}

/** The header of a sheet that covers the screen, with a way back to the chart. */
export const CoverHeader = ({ row, insets, position, onLower }: CoverHeaderProps) => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  // From a tenth of the screen's height downwards the header is out: on a screen 800 high, a
  // `position` of 80 already passes false to `reachable`.
  const motion = useCoverHeaderStyle(position, realHeight(), insets);
  const close = () => {
    onLower();
    Keyboard.dismiss();
  };
  // The left icon follows the spread row and so wins over the row's own.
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
