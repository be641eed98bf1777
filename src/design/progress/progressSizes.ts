import { Platform } from 'react-native';

/** Diameters of the ring, in points; each maps back to its name. */
export const GorlinCircularProgressSize = {
  Small: 48,
  Medium: 72,
  Large: 96,
  48: 'Small',
  72: 'Medium',
  96: 'Large',
} as const;
export type GorlinCircularProgressSize = 48 | 72 | 96;

export const GorlinCircularProgressWidth = {
  Small: 8,
  Medium: 16,
  Large: 24,
  8: 'Small',
  16: 'Medium',
  24: 'Large',
} as const;

export const ICON_LARGE = 36;
export const ICON_SMALL_AND_MEDIUM = 28;

/** How much wider than the ring its pressable circle is. */
export const ICON_BACKGROUND_BORDER = Platform.OS === 'ios' ? 8 : 0;

export const measuresOf = (size: GorlinCircularProgressSize) => {
  const width = GorlinCircularProgressWidth[GorlinCircularProgressSize[size]];
  return {
    width,
    innerDiameter: size - 2 * width,
    iconSize: size === GorlinCircularProgressSize.Large ? ICON_LARGE : ICON_SMALL_AND_MEDIUM,
    iconOffset: width + (size === GorlinCircularProgressSize.Small ? 2 : 6),
  };
};
