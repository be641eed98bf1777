/*
 * Draws one row: an optional left button, an optional icon and the titles on the left, a cross on
 * the right. The props alone decide which parts appear, and the theme gives the colours. It keeps
 * no state; presses go straight to the caller's functions.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n/texts';
import { ButtonColor, ButtonMode, ButtonSize } from '../buttons/buttonOptions';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { TitleText } from '../text/TitleText';
import { useGorlinTheme } from '../theme/GorlinThemeContext';

/**
 * The header is memoized and compares these by identity, so a caller that passes a new function at
 * each render has it drawn anew each time.
 */
export interface GorlinBottomSheetHeaderProps {
  /**
   * Without it, its line still takes up its height.
   */
  title?: string;
  /** A second line like the first, such as a coordinate's other half. */
  titleSecondRow?: string;
  /** A smaller second line, unless there is a `titleSecondRow`. */
  caption?: string;
  /**
   * Without it there is no left button, and `leftButtonIconType` has no effect.
   */
  leftButtonAction?: () => void;
  /** "collapse" for a button that lowers the sheet; any other goes back. */
  leftButtonIconType?: string;
  nonInteractiveIcon?: GorlinIconsType;
  /**
   * The cross is drawn whether or not this is given.
   */
  closeAction?: () => void;
}

/**
 * Spread into both buttons, so that they look alike.
 */
const BUTTON = { size: ButtonSize.Small, mode: ButtonMode.Text, color: ButtonColor.UI1 } as const;

/** The bar at the top of a bottom sheet. */
export const GorlinBottomSheetHeader = memo(function GorlinBottomSheetHeader({
  title,
  titleSecondRow,
  caption,
  leftButtonAction,
  leftButtonIconType,
  nonInteractiveIcon,
  closeAction,
}: GorlinBottomSheetHeaderProps) {
  const { surface, strokeOn, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  // The inset becomes a margin, not padding: the bar's own background begins below it.
  const { top } = useSafeAreaInsets();
  // Chooses the icon and the spoken label together, so that they agree.
  const collapses = leftButtonIconType === 'collapse';

  return (
    <View style={[styles.bar, { marginTop: top, backgroundColor: surface, borderBottomColor: strokeOn }]}>
      <View style={styles.leading}>
        {leftButtonAction ? (
          <GorlinIconButton
            {...BUTTON}
            iconName={collapses ? GorlinIcons.ChevronDown : GorlinIcons.ChevronLeft}
            accessibilityLabel={t(collapses ? 'hide' : 'back')}
            onPress={leftButtonAction}
          />
        ) : null}
        {nonInteractiveIcon ? (
          <GorlinIcon name={nonInteractiveIcon} containerStyle={!leftButtonAction && styles.firstIcon} />
        ) : null}
        <View style={styles.titles}>
          <View style={styles.line}>
            <TitleText variant={TextVariant.Header1} numberOfLines={1} style={styles.wholeLetters}>
              {title}
            </TitleText>
          </View>
          {titleSecondRow ? (
            <GorlinText variant={TextVariant.Header1} numberOfLines={1}>
              {titleSecondRow}
            </GorlinText>
          ) : null}
          {caption && !titleSecondRow ? (
            <GorlinText variant={TextVariant.Label1Regular} color={subOn} numberOfLines={1}>
              {caption}
            </GorlinText>
          ) : null}
        </View>
      </View>
      <GorlinIconButton
        {...BUTTON}
        iconName={GorlinIcons.Cross}
        accessibilityLabel={t('close')}
        onPress={closeAction}
      />
    </View>
  );
});

/**
 * `leading` and `titles` take the width that the cross leaves. A long title is therefore cut to
 * one line instead of pushing the cross out. `firstIcon` gives the icon its distance from the edge
 * when no button stands before it.
 */
const styles = StyleSheet.create({
  bar: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 12,
    paddingHorizontal: 4,
    borderBottomWidth: 1,
  },
  leading: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  firstIcon: { marginLeft: 12 },
  titles: { flex: 1, marginLeft: 12 },
  // The letters are taller than their line, and jut out of it.
  line: { height: 24, justifyContent: 'center' },
  wholeLetters: { flexShrink: 0 },
});
