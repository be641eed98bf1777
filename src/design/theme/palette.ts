type State = 'Default' | 'Pressed' | 'Active' | 'Disabled';

type SurfaceRole =
  | 'ui1'
  | 'ui2'
  | 'ui3'
  | 'uiInverted'
  | 'brandPrinciple'
  | 'systemPrinciple'
  | 'secondaryPrinciple'
  | 'info'
  | 'positive'
  | 'warning'
  | 'negative'
  | 'uiTranslucent'
  | 'brandPrincipleTranslucent'
  | 'systemPrincipleTranslucent'
  | 'negativeTranslucent'
  | 'warningTranslucent'
  | 'positiveTranslucent'
  | 'infoTranslucent';

type ColoredGroup = 'BrandPrinciple' | 'SystemPrinciple' | 'Negative' | 'Warning' | 'Positive' | 'Info';

/** What is drawn on a surface comes in groups: text, secondary text and the stroke laid over the surface. */
export type OnColorGroup =
  'Default' | 'Disabled' | 'Inverted' | 'InvertedDisabled' | ColoredGroup | `${ColoredGroup}Disabled`;

/** `#rgb`, `#rrggbb` or `rgba(r, g, b, a)`. */
type SurfaceToken = 'background' | 'base' | `${SurfaceRole}${State}`;
/** Any colour that the toolkit draws. */
type ContentToken = `${'onSurface' | 'subOn'}${OnColorGroup}`;
/** `rgba(r, g, b, a)`, the alpha with a digit before its point. */
type StrokeToken = `strokeOn${OnColorGroup}`;

/** The flat colour table from which a theme's chips are built. */
export type GorlinPalette = Readonly<Record<SurfaceToken | ContentToken | StrokeToken, string>>;
