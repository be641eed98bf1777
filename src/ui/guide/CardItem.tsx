/*
 * Draws a card with an optional picture beside a column of title, state icons, subtitle and up to
 * two buttons. Both buttons go through one helper, which settles the look from the button's own
 * style or else from its place, and hands the rest to StyledButton. The styles are made from the
 * theme by withThemedStyles, which also supplies the colours for the icons.
 */
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { type ComposedTheme, PaperDivider, PaperText, type ThemedStyles, withThemedStyles } from '../paper';
import { AnyIcon, type IconName } from '../paper/icons/PaperIcon';
import { raisedGround } from '../paper/theme/raisedGround';
import { computeTestID } from '../testIds/computeTestID';
import { StyledButton } from './buttonLooks';
import { ButtonStyleType, type GuideButton } from './guideButton';

interface Props {
  title?: string;
  subtitle?: string;
  /** At the card's left. */
  imageSource?: ImageSourcePropType;
  /** Tells behind the title how the thing is. */
  icon?: IconName;
  /**
   * Falls back to the theme's error colour, so an icon that reports something good needs a colour
   * of its own.
   */
  iconColor?: string;
  /** Tells before that how it is reached. */
  connectionIcon?: IconName;
  primaryButton: GuideButton;
  secondaryButton?: GuideButton;
  /**
   * Prefix for the buttons' test ids: "plotter" and a button "Connect" give "plotter_Connect".
   * Without it the buttons get none.
   */
  testID?: string;
}

/**
 * The card's least height and the picture's fixed one. Larger texts can stretch the card, but not
 * the picture.
 */
const HEIGHT = 128;

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    card: { flexDirection: 'row', minHeight: HEIGHT, borderRadius: theme.roundness, ...raisedGround(theme) },
    picture: { width: 83, height: HEIGHT },
    column: { flex: 1, justifyContent: 'space-between', padding: 12 },
    titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { flex: 1, fontSize: 16, fontWeight: '500' },
    subtitle: { color: theme.colors.textSecondary },
    actions: { flexDirection: 'row', gap: 8 },
    action: { flex: 1 },
    button: { minHeight: 36, paddingVertical: 4 },
  });

/** One thing of several, with what can be done about it. */
export const CardItem = withThemedStyles(createStyles)(function CardItem({
  styles,
  theme: { colors },
  title,
  subtitle,
  imageSource,
  icon,
  iconColor = colors.textError,
  connectionIcon,
  primaryButton,
  secondaryButton,
  testID,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  // The button's own style wins over that of its place. Whatever isn't secondary becomes primary,
  // and this matters for inverted: StyledButton doesn't pass disabled on in that look, so a
  // disabled inverted button would still take presses. The style stands after the spread, or the
  // button's own would overwrite the settled one.
  const drawn = (button: GuideButton, style: ButtonStyleType) => (
    <StyledButton
      {...button}
      // On a card both filled looks are the same.
      style={(button.style ?? style) === ButtonStyleType.secondary ? 'secondary' : 'primary'}
      containerStyle={styles.button}
      testID={testID && computeTestID(testID, button.text)}
    />
  );
  return (
    <View style={styles.card}>
      {imageSource ? <Image source={imageSource} resizeMode="contain" style={styles.picture} /> : null}
      <View style={styles.column}>
        <View>
          <View style={styles.titleRow}>
            <PaperText numberOfLines={1} style={styles.title}>
              {title}
            </PaperText>
            {connectionIcon ? <AnyIcon name={connectionIcon} size={20} color={colors.primary} /> : null}
            {icon ? <AnyIcon name={icon} size={20} color={iconColor} /> : null}
          </View>
          {subtitle ? (
            <PaperText numberOfLines={1} style={styles.subtitle}>
              {subtitle}
            </PaperText>
          ) : null}
        </View>
        <PaperDivider small />
        <View style={styles.actions}>
          <View style={styles.action}>{drawn(primaryButton, ButtonStyleType.primary)}</View>
          {/* Without a second button its room stays, and the first one at its place. */}
          <View style={styles.action}>
            {secondaryButton ? drawn(secondaryButton, ButtonStyleType.secondary) : null}
          </View>
        </View>
      </View>
    </View>
  );
});
