/*
 * Builds the pairings of four brands and three theme types as the module loads: the base theme of
 * the type, with only its chips remade from the brand's palette. getGorlinThemeByType is then a
 * plain lookup in that table.
 */
import { AppIdentifierType } from '@/core/config/editions';
import {
  type GorlinTheme,
  GorlinThemeType,
  gorlinDarkTheme,
  gorlinLightTheme,
  gorlinNightTheme,
} from '@/design';
import { createGorlinChips } from '@/design/theme/chips';
import { brandPalettes } from '@/design/theme/palettes';

export const BRANDS = ['Tovric', 'Caldrin', 'Dovrak', 'Brivel'] as const;
type Brand = (typeof BRANDS)[number];

const BASES: Readonly<Record<GorlinThemeType, GorlinTheme>> = {
  [GorlinThemeType.Light]: gorlinLightTheme,
  [GorlinThemeType.Dark]: gorlinDarkTheme,
  [GorlinThemeType.Night]: gorlinNightTheme,
};

/**
 * A brand's name must also be a key of AppIdentifierType, whose value picks the palette.
 */
const getBrandColors = (brand: Brand) => brandPalettes[AppIdentifierType[brand]];

const themesOf = (brand: Brand) => {
  // The base is spread first, so that the brand's chips replace its own.
  const theme = (type: GorlinThemeType): GorlinTheme => ({
    ...BASES[type],
    gorlinChips: createGorlinChips(getBrandColors(brand)[type]),
  });
  return { light: theme('light'), dark: theme('dark'), night: theme('night') };
};

// Made once: controls keep what they have made from a theme for as long as it is the same one.
const THEMES = {
  Tovric: themesOf('Tovric'),
  Caldrin: themesOf('Caldrin'),
  Dovrak: themesOf('Dovrak'),
  Brivel: themesOf('Brivel'),
};

export const getGorlinThemeByType = (type: GorlinThemeType, brand: Brand): GorlinTheme => THEMES[brand][type];
