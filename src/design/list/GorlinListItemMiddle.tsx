/*
 * Lays out the texts in the middle of a list row, stacked in one column: a title, an optional
 * subtitle and an optional tail of icon and label. The theme comes in through withTheme and
 * supplies the colours the caller leaves open. Two values worked out before the JSX, the dimmed
 * colour and the line limit, are shared by the texts below.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { type ThemeProp, withTheme } from '../theme/withTheme';

interface Props {
  title?: string;
  boldTitle?: boolean;
  /**
   * Wins over the dimmed colour too, so a title with its own colour looks the same in a disabled
   * row.
   */
  titleColor?: string;
  /** Drawn in place of the title. */
  customTitle?: ReactNode;
  subtitle?: string;
  subtitleColor?: string;
  tailIcon?: GorlinIconsType;
  tailIconColor?: string;
  tailIconContainerStyle?: StyleProp<ViewStyle>;
  tailLabel?: string;
  tailLabelColor?: string;
  /** Dims title and subtitle. */
  disabled?: boolean;
  /** For texts that have to be read to their end. It needs a large row, which grows with them. */
  isWhole?: boolean;
}

/**
 * A customTitle of null or undefined falls back to the title, while false or an empty string
 * counts as given and leaves the title out. The flags for bold, colour and line limit do not reach
 * a customTitle.
 */
const ListItemMiddle = ({
  theme,
  title,
  boldTitle = false,
  titleColor,
  customTitle,
  subtitle,
  subtitleColor,
  tailIcon,
  tailIconColor,
  tailIconContainerStyle,
  tailLabel,
  tailLabelColor,
  disabled = false,
  isWhole = false,
}: Props & ThemeProp) => {
  const { UI1Default, UI1Disabled } = theme.gorlinChips;
  // Undefined while enabled, so that each ?? chain moves on: the subtitle then ends at
  // UI1Default.subOn, and the title hands GorlinText no colour.
  const dimmed = disabled ? UI1Disabled.subOn : undefined;
  const numberOfLines = isWhole ? undefined : 1;

  return (
    <View style={[styles.column, isWhole && styles.whole]}>
      {customTitle ?? (
        <GorlinText
          variant={boldTitle ? TextVariant.BodyBold : TextVariant.BodyRegular}
          color={titleColor ?? dimmed}
          numberOfLines={numberOfLines}
        >
          {title}
        </GorlinText>
      )}
      {subtitle ? (
        <GorlinText
          variant={TextVariant.Label1Regular}
          color={subtitleColor ?? dimmed ?? UI1Default.subOn}
          numberOfLines={numberOfLines}
        >
          {subtitle}
        </GorlinText>
      ) : null}
      {tailIcon || tailLabel ? (
        <View style={styles.tail}>
          {tailIcon ? (
            <View style={[styles.tailIcon, tailIconContainerStyle]}>
              <GorlinIcon name={tailIcon} size={14} color={tailIconColor} />
            </View>
          ) : null}
          {tailLabel ? (
            <GorlinText
              variant={TextVariant.Label1Regular}
              color={tailLabelColor ?? UI1Default.subOn}
              numberOfLines={numberOfLines}
              style={styles.tailLabel}
            >
              {tailLabel}
            </GorlinText>
          ) : null}
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  whole: { paddingVertical: 12 },
  tail: { flexDirection: 'row', alignItems: 'center' },
  tailIcon: { marginTop: 2, marginRight: 8 },
  tailLabel: { flexShrink: 1 },
});

/** The usual middle of a list row: a title and up to two smaller lines. */
export const GorlinListItemMiddle = withTheme(ListItemMiddle);
