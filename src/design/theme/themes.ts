import { MD2LightTheme } from 'react-native-paper';
import { createGorlinChips, type GorlinChips } from './chips';
import { fonts, roundness } from './fonts';
import type { GorlinPalette } from './palette';
import { darkPalette } from './palettes/dark';
import { lightPalette } from './palettes/light';
import { nightPalette } from './palettes/night';
import { GorlinThemeType } from './themeType';
import { darkUserContentColors, lightUserContentColors, type UserContentColors } from './userContentColors';

type MaterialTheme = Omit<typeof MD2LightTheme, 'dark' | 'roundness' | 'fonts'>;

export interface GorlinTheme extends MaterialTheme {
  type: GorlinThemeType;
  dark: boolean;
  gorlinChips: GorlinChips;
  roundness: number;
  fonts: typeof fonts;
  userContentColors: UserContentColors;
}

const createTheme = (
  type: GorlinThemeType,
  palette: GorlinPalette,
  userContentColors: UserContentColors,
): GorlinTheme => ({
  ...MD2LightTheme,
  type,
  dark: type !== GorlinThemeType.Light,
  gorlinChips: createGorlinChips(palette),
  roundness,
  fonts,
  userContentColors,
});

export const gorlinLightTheme = createTheme(GorlinThemeType.Light, lightPalette, lightUserContentColors);
export const gorlinDarkTheme = createTheme(GorlinThemeType.Dark, darkPalette, darkUserContentColors);
export const gorlinNightTheme = createTheme(GorlinThemeType.Night, nightPalette, darkUserContentColors);
