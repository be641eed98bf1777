/*
 * Builds a theme's table of chips from its flat palette. For each surface, the palette's text
 * colours are copied and the stroke is mixed with the surface into one finished colour, so whoever
 * draws a chip needs no further mixing. The table's keys also give the types by which other code
 * names a chip, so a name added or removed here changes what compiles elsewhere.
 */
import { mixColors } from './mixColors';
import type { GorlinPalette, OnColorGroup } from './palette';

/** A surface and what may be drawn on it. */
export interface GorlinChip {
  /**
   * May be translucent; then what lies behind it shows through.
   */
  surface: string;
  /** Text and icons. */
  on: string;
  /** Secondary text. */
  subOn: string;
  /** Outlines and dividers. */
  strokeOn: string;
}

/**
 * Each call makes new objects. Input memoizes its styles by the identity of the table, so a theme
 * should keep the one it has instead of building it again for each drawing.
 */
export const createGorlinChips = (palette: GorlinPalette) => {
  // Takes the group first and the surface second, so one group serves many surfaces. The group
  // completes three palette keys: 'Warning' reads `onSurfaceWarning`, `subOnWarning` and
  // `strokeOnWarning`. Only the stroke depends on the surface: black at 0.1 over #FFFFFF gives 0.9
  // * 255 = 229.5, rounded to 230, so #e6e6e6. With an rgba surface the result keeps an alpha:
  // white at 0.8 with the same stroke gives rgba(249,249,249,0.82).
  const mix =
    (group: OnColorGroup) =>
    (surface: string): GorlinChip => ({
      surface,
      on: palette[`onSurface${group}`],
      subOn: palette[`subOn${group}`],
      strokeOn: mixColors(surface, palette[`strokeOn${group}`]),
    });
  const surfaceMix = mix('Default');
  const disabledSurfaceMix = mix('Disabled');
  // Serves the inverted surfaces, the solid principle ones and the active state of the four solid
  // statuses.
  const invertedMix = mix('Inverted');
  const translucentBrandPrincipleMix = mix('BrandPrinciple');
  const translucentSystemPrincipleMix = mix('SystemPrinciple');
  // The constants say danger and success where palette and chips say negative and positive.
  const translucentDangerMix = mix('Negative');
  const translucentWarningMix = mix('Warning');
  const translucentSuccessMix = mix('Positive');
  const translucentInfoMix = mix('Info');

  // The group decides the text, so a change of state can change it along with the surface:
  // `WarningDefault` and `WarningPressed` draw with the default group, `WarningActive` with the
  // inverted one. Solid disabled surfaces share 'Disabled', except the inverted one; the coloured
  // translucent ones each have a disabled group of their own. Keys follow their palette tokens but
  // for the states of `UITranslucentDefault`: `UITranslucentDefaultPressed` reads
  // `uiTranslucentPressed`.
  return {
    Background: surfaceMix(palette.background),
    Base: surfaceMix(palette.base),

    UI1Default: surfaceMix(palette.ui1Default),
    UI1Pressed: surfaceMix(palette.ui1Pressed),
    UI1Active: surfaceMix(palette.ui1Active),
    UI1Disabled: disabledSurfaceMix(palette.ui1Disabled),
    UI2Default: surfaceMix(palette.ui2Default),
    UI2Pressed: surfaceMix(palette.ui2Pressed),
    UI2Active: surfaceMix(palette.ui2Active),
    UI2Disabled: disabledSurfaceMix(palette.ui2Disabled),
    UI3Default: surfaceMix(palette.ui3Default),
    UI3Pressed: surfaceMix(palette.ui3Pressed),
    UI3Active: surfaceMix(palette.ui3Active),
    UI3Disabled: disabledSurfaceMix(palette.ui3Disabled),
    UIInvertedDefault: invertedMix(palette.uiInvertedDefault),
    UIInvertedPressed: invertedMix(palette.uiInvertedPressed),
    UIInvertedActive: invertedMix(palette.uiInvertedActive),
    UIInvertedDisabled: mix('InvertedDisabled')(palette.uiInvertedDisabled),

    BrandPrincipleDefault: invertedMix(palette.brandPrincipleDefault),
    BrandPrinciplePressed: invertedMix(palette.brandPrinciplePressed),
    BrandPrincipleActive: invertedMix(palette.brandPrincipleActive),
    BrandPrincipleDisabled: disabledSurfaceMix(palette.brandPrincipleDisabled),
    SystemPrincipleDefault: invertedMix(palette.systemPrincipleDefault),
    SystemPrinciplePressed: invertedMix(palette.systemPrinciplePressed),
    SystemPrincipleActive: invertedMix(palette.systemPrincipleActive),
    SystemPrincipleDisabled: disabledSurfaceMix(palette.systemPrincipleDisabled),
    SecondaryPrincipleDefault: invertedMix(palette.secondaryPrincipleDefault),
    SecondaryPrinciplePressed: invertedMix(palette.secondaryPrinciplePressed),
    SecondaryPrincipleActive: invertedMix(palette.secondaryPrincipleActive),
    SecondaryPrincipleDisabled: disabledSurfaceMix(palette.secondaryPrincipleDisabled),

    InfoDefault: surfaceMix(palette.infoDefault),
    InfoPressed: surfaceMix(palette.infoPressed),
    InfoActive: invertedMix(palette.infoActive),
    InfoDisabled: disabledSurfaceMix(palette.infoDisabled),
    PositiveDefault: surfaceMix(palette.positiveDefault),
    PositivePressed: surfaceMix(palette.positivePressed),
    PositiveActive: invertedMix(palette.positiveActive),
    PositiveDisabled: disabledSurfaceMix(palette.positiveDisabled),
    WarningDefault: surfaceMix(palette.warningDefault),
    WarningPressed: surfaceMix(palette.warningPressed),
    WarningActive: invertedMix(palette.warningActive),
    WarningDisabled: disabledSurfaceMix(palette.warningDisabled),
    NegativeDefault: surfaceMix(palette.negativeDefault),
    NegativePressed: surfaceMix(palette.negativePressed),
    NegativeActive: invertedMix(palette.negativeActive),
    NegativeDisabled: disabledSurfaceMix(palette.negativeDisabled),

    UITranslucentDefault: surfaceMix(palette.uiTranslucentDefault),
    UITranslucentDefaultPressed: surfaceMix(palette.uiTranslucentPressed),
    UITranslucentDefaultActive: surfaceMix(palette.uiTranslucentActive),
    UITranslucentDefaultDisabled: disabledSurfaceMix(palette.uiTranslucentDisabled),
    BrandPrincipleTranslucentDefault: translucentBrandPrincipleMix(palette.brandPrincipleTranslucentDefault),
    BrandPrincipleTranslucentPressed: translucentBrandPrincipleMix(palette.brandPrincipleTranslucentPressed),
    BrandPrincipleTranslucentActive: translucentBrandPrincipleMix(palette.brandPrincipleTranslucentActive),
    BrandPrincipleTranslucentDisabled: mix('BrandPrincipleDisabled')(
      palette.brandPrincipleTranslucentDisabled,
    ),
    SystemPrincipleTranslucentDefault: translucentSystemPrincipleMix(
      palette.systemPrincipleTranslucentDefault,
    ),
    SystemPrincipleTranslucentPressed: translucentSystemPrincipleMix(
      palette.systemPrincipleTranslucentPressed,
    ),
    SystemPrincipleTranslucentActive: translucentSystemPrincipleMix(palette.systemPrincipleTranslucentActive),
    SystemPrincipleTranslucentDisabled: mix('SystemPrincipleDisabled')(
      palette.systemPrincipleTranslucentDisabled,
    ),
    NegativeTranslucentDefault: translucentDangerMix(palette.negativeTranslucentDefault),
    NegativeTranslucentPressed: translucentDangerMix(palette.negativeTranslucentPressed),
    NegativeTranslucentActive: translucentDangerMix(palette.negativeTranslucentActive),
    NegativeTranslucentDisabled: mix('NegativeDisabled')(palette.negativeTranslucentDisabled),
    WarningTranslucentDefault: translucentWarningMix(palette.warningTranslucentDefault),
    WarningTranslucentPressed: translucentWarningMix(palette.warningTranslucentPressed),
    WarningTranslucentActive: translucentWarningMix(palette.warningTranslucentActive),
    WarningTranslucentDisabled: mix('WarningDisabled')(palette.warningTranslucentDisabled),
    PositiveTranslucentDefault: translucentSuccessMix(palette.positiveTranslucentDefault),
    PositiveTranslucentPressed: translucentSuccessMix(palette.positiveTranslucentPressed),
    PositiveTranslucentActive: translucentSuccessMix(palette.positiveTranslucentActive),
    PositiveTranslucentDisabled: mix('PositiveDisabled')(palette.positiveTranslucentDisabled),
    InfoTranslucentDefault: translucentInfoMix(palette.infoTranslucentDefault),
    InfoTranslucentPressed: translucentInfoMix(palette.infoTranslucentPressed),
    InfoTranslucentActive: translucentInfoMix(palette.infoTranslucentActive),
    InfoTranslucentDisabled: mix('InfoDisabled')(palette.infoTranslucentDisabled),
  };
};

/**
 * Derived from the function above, so the table is the one place to add a chip; a new one may need
 * its token in the palette type first.
 */
export type GorlinChips = Readonly<ReturnType<typeof createGorlinChips>>;
export type GorlinChipName = keyof GorlinChips;
