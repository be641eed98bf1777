/*
 * Turns a button's colour role and mode into concrete styles for a theme. `ROWS` gives each role
 * its chips, `chipsOf` picks the solid or translucent set by mode, and the position in the set
 * picks the state. The compute functions then read surface, stroke or text colour from the theme's
 * chip of that name, and `createButtonColors` gathers the results for the components. The active
 * container sets only a background, so laid over another container it leaves the border alone.
 */
import { StyleSheet } from 'react-native';
import type { GorlinChipName, GorlinChips } from '../theme/chips';
import type { GorlinTheme } from '../theme/themes';
import { ButtonColor, ButtonMode } from './buttonOptions';

/**
 * The functions below pick by index: 0 is normal, 1 pressed, 2 disabled. The order in each row
 * matters, as the compiler can't notice two swapped names.
 */
type Chips = readonly [normal: GorlinChipName, pressed: GorlinChipName, disabled: GorlinChipName];

/** A filled button draws with the solid chips, the others with the translucent ones. */
interface ChipRow {
  solid: Chips;
  translucent: Chips;
}

/**
 * Shared by several roles, and lends its translucent set to the neutral one, so a change here
 * shows in all of them.
 */
const PLAIN: ChipRow = {
  solid: ['UI1Default', 'UI1Pressed', 'UI1Disabled'],
  translucent: ['UITranslucentDefault', 'UITranslucentDefaultPressed', 'UITranslucentDefaultDisabled'],
};

/**
 * The Record type demands a row for each `ButtonColor`, so a new colour doesn't compile until it
 * has its chips.
 */
const ROWS: Readonly<Record<ButtonColor, ChipRow>> = {
  [ButtonColor.BrandPrinciple]: {
    solid: ['BrandPrincipleDefault', 'BrandPrinciplePressed', 'BrandPrincipleDisabled'],
    translucent: [
      'BrandPrincipleTranslucentDefault',
      'BrandPrincipleTranslucentPressed',
      'BrandPrincipleTranslucentDisabled',
    ],
  },
  [ButtonColor.SystemPrinciple]: {
    solid: ['SystemPrincipleDefault', 'SystemPrinciplePressed', 'SystemPrincipleDisabled'],
    translucent: [
      'SystemPrincipleTranslucentDefault',
      'SystemPrincipleTranslucentPressed',
      'SystemPrincipleTranslucentDisabled',
    ],
  },
  [ButtonColor.Neutral]: {
    solid: ['UI3Default', 'UI3Pressed', 'UI3Disabled'],
    translucent: PLAIN.translucent,
  },
  [ButtonColor.Negative]: {
    solid: ['NegativeDefault', 'NegativePressed', 'NegativeDisabled'],
    translucent: ['NegativeTranslucentDefault', 'NegativeTranslucentPressed', 'NegativeTranslucentDisabled'],
  },
  [ButtonColor.Positive]: {
    solid: ['PositiveDefault', 'PositivePressed', 'PositiveDisabled'],
    translucent: ['PositiveTranslucentDefault', 'PositiveTranslucentPressed', 'PositiveTranslucentDisabled'],
  },
  [ButtonColor.Inverted]: {
    solid: PLAIN.solid,
    translucent: ['UIInvertedDefault', 'UIInvertedPressed', 'UIInvertedDisabled'],
  },
  [ButtonColor.UI1]: PLAIN,
  [ButtonColor.UI1SubOn]: PLAIN,
  [ButtonColor.Default]: PLAIN,
};

/**
 * Outline and text mode both count as translucent.
 */
const chipsOf = (row: ChipRow, mode: ButtonMode) => (mode === ButtonMode.Fill ? row.solid : row.translucent);

// An inverted button keeps the plain container: only its content and its press are inverted.
const containerRow = (color: ButtonColor) => (color === ButtonColor.Inverted ? PLAIN : ROWS[color]);

/**
 * Filled gives the chip's surface and a border of 1; outline keeps the border but is transparent;
 * text has neither ground nor border. The chip's surface therefore plays no part here outside the
 * fill mode.
 */
const containerOf = (chip: GorlinChipName, mode: ButtonMode, { gorlinChips }: GorlinTheme) => ({
  backgroundColor: mode === ButtonMode.Fill ? gorlinChips[chip].surface : 'transparent',
  ...(mode !== ButtonMode.Text && { borderWidth: 1, borderColor: gorlinChips[chip].strokeOn }),
});

/**
 * Colour of text and icon in the normal state. It reads `ROWS` directly, not `containerRow`: an
 * inverted outline takes its content from `UIInvertedDefault`, but its border from
 * `UITranslucentDefault`.
 */
export const computeDefaultContentStyles = (
  color: ButtonColor,
  mode: ButtonMode,
  gorlinChips: GorlinChips,
) => {
  const chip = gorlinChips[chipsOf(ROWS[color], mode)[0]];
  // This is the one place where `UI1SubOn` differs from `UI1`: same chips, but the secondary text
  // colour while enabled.
  return color === ButtonColor.UI1SubOn ? chip.subOn : chip.on;
};

/**
 * Uses `subOn` of the disabled chip: a filled positive button reads `PositiveDisabled`. A filled
 * brand button reads `BrandPrincipleDefault` instead, while a brand outline follows the general
 * rule.
 */
export const computeDisabledContentStyles = (
  color: ButtonColor,
  mode: ButtonMode,
  gorlinChips: GorlinChips,
) => {
  // The brand's disabled surface still is a strong colour, on which only the lighter text is read.
  const onBrand = color === ButtonColor.BrandPrinciple && mode === ButtonMode.Fill;
  return gorlinChips[onBrand ? 'BrandPrincipleDefault' : chipsOf(ROWS[color], mode)[2]].subOn;
};

/**
 * Gives a surface in every mode, so outline and text buttons, transparent at rest, still show a
 * press. It serves both as the ripple colour and as the ground of an active button.
 */
export const computePressedContainerColor = (color: ButtonColor, mode: ButtonMode, theme: GorlinTheme) =>
  theme.gorlinChips[chipsOf(ROWS[color], mode)[1]].surface;

/**
 * Goes through `containerRow`, so that an inverted button's disabled border comes from the same
 * plain row as its normal one.
 */
export const computeDisabledContainerStyles = (color: ButtonColor, mode: ButtonMode, theme: GorlinTheme) =>
  containerOf(chipsOf(containerRow(color), mode)[2], mode, theme);

/** Everything about a button that follows from its colours. */
export const createButtonColors = (theme: GorlinTheme, color: ButtonColor, mode: ButtonMode) => ({
  ...StyleSheet.create({
    container: containerOf(chipsOf(containerRow(color), mode)[0], mode, theme),
    disabledContainer: computeDisabledContainerStyles(color, mode, theme),
    activeContainer: { backgroundColor: computePressedContainerColor(color, mode, theme) },
  }),
  content: computeDefaultContentStyles(color, mode, theme.gorlinChips),
  disabledContent: computeDisabledContentStyles(color, mode, theme.gorlinChips),
  pressed: computePressedContainerColor(color, mode, theme),
});
