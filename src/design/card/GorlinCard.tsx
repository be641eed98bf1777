/*
 * Draws a card with a title, an optional subtitle under it and an optional icon at the right end.
 * `createStyles` derives the styles from the theme, and `withThemedStyles` passes both to `Card`.
 * The whole card is one touchable, which acts as a button only when it has an `onPress`. The
 * exported component also drops presses that follow each other too quickly.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { getShadowStyleObj } from '../elevation/shadows';
import { GorlinIcon, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import type { GorlinTheme } from '../theme/themes';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';
import { DimmingTouchable } from '../touch/DimmingTouchable';
import { withPreventMultiClick } from '../touch/withPreventMultiClick';

interface Props {
  title?: string;
  titleVariant?: TextVariant;
  /**
   * Can change the title's colour, but not its font size, which stays that of `titleVariant`.
   */
  titleStyles?: StyleProp<TextStyle>;
  titleNumberOfLines?: number;
  subtitle?: string;
  subtitleNumberOfLines?: number;
  /** At the right end. */
  iconName?: GorlinIconsType;
  iconSize?: number;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Without it the touchable is disabled and has no button role, so the card is plain content.
   */
  onPress?: () => void;
  testID?: string;
}

/**
 * Side of the icon's box and also the default icon size. The box keeps this side whatever
 * `iconSize` is, so the texts beside it keep their width.
 */
const ICON_BOX = 40;

/**
 * The odd paddings make room for the border of 1: 23 + 1 = 24 above and below, 15 + 1 = 16 on the
 * left, 19 + 1 = 20 on the right. On a light theme the border has the surface's colour instead of
 * being left out, so the card measures the same in both themes.
 */
const createStyles = ({ dark, gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 96,
      paddingVertical: 23,
      paddingLeft: 15,
      paddingRight: 19,
      borderRadius: 8,
      // On the dark, where no shadow shows, it tells where the card ends.
      borderWidth: 1,
      borderColor: dark ? UI1Default.strokeOn : UI1Default.surface,
      backgroundColor: UI1Default.surface,
      ...getShadowStyleObj('E1'),
    },
    texts: { flex: 1 },
    subtitle: { marginTop: 4 },
    icon: { width: ICON_BOX, height: ICON_BOX, alignItems: 'center', justifyContent: 'center' },
  });

/**
 * `containerStyle` comes after the card's own style, so here an owner can override colours and
 * paddings too, unlike with the buttons.
 */
const Card = ({
  theme,
  styles,
  title,
  titleVariant = TextVariant.BodyMedium,
  titleStyles,
  titleNumberOfLines,
  subtitle,
  subtitleNumberOfLines,
  iconName,
  iconSize = ICON_BOX,
  iconColor,
  containerStyle,
  onPress,
  testID,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) => (
  <DimmingTouchable
    testID={testID}
    disabled={!onPress}
    role={onPress ? 'button' : undefined}
    style={[styles.card, containerStyle]}
    onPress={onPress}
  >
    <View style={styles.texts}>
      <GorlinText variant={titleVariant} style={titleStyles} numberOfLines={titleNumberOfLines}>
        {title}
      </GorlinText>
      {subtitle ? (
        <GorlinText
          variant={TextVariant.Label2}
          color={theme.gorlinChips.Base.subOn}
          style={styles.subtitle}
          numberOfLines={subtitleNumberOfLines}
        >
          {subtitle}
        </GorlinText>
      ) : null}
    </View>
    {iconName ? (
      <View style={styles.icon}>
        <GorlinIcon name={iconName} size={iconSize} color={iconColor} />
      </View>
    ) : null}
  </DimmingTouchable>
);
Card.displayName = 'GorlinCard';

export const GorlinCard = withPreventMultiClick(withThemedStyles(createStyles)(Card));
