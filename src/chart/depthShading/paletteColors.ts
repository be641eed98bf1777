/** Offered for the depths of custom shading, in this order. Odd spellings are part of the names. */
export const PaletteColors = {
  ExtraDarkBlue: '#000066',
  MediumDarkBlue: '#000099',
  DarkBlue: '#0000CC',
  Blue: '#0000FF',
  LightBlue: '#0099FF',
  ExtraLightBlue: '#00CCFF',
  White: '#FFFFFF',
  Yellow: '#E1E218',
  Gold: '#FDD305',
  Orange: '#F4761F',
  Red: '#F11924',
  Purple: '#ED0090',
  DarkPurple: '#762B90',
  ExtraDartPurple: '#2D3192',
  Green: '#04A468',
} as const;

/** The chart's own shading, from the shallows to the deep. */
export const DefaultPaletteColors = {
  Blue: '#7ED4E7',
  LightBlue: '#C5EBF4',
  ExtraLightBlue: '#F4FBFD',
} as const;
