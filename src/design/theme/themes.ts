import { MD2LightTheme } from 'react-native-paper';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { createGorlinChips, type GorlinChips } from './chips';
import { fonts, roundness } from './fonts';
import { brandPalettes } from './palettes';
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

const palettes = brandPalettes[NATIVE_APP_IDENTIFIER];

const createTheme = (type: GorlinThemeType, userContentColors: UserContentColors): GorlinTheme => ({
  ...MD2LightTheme,
  type,
  dark: type !== GorlinThemeType.Light,
  gorlinChips: createGorlinChips(palettes[type]),
  roundness,
  fonts,
  userContentColors,
});

export const gorlinLightTheme = createTheme(GorlinThemeType.Light, lightUserContentColors);
export const gorlinDarkTheme = createTheme(GorlinThemeType.Dark, darkUserContentColors);
export const gorlinNightTheme = createTheme(GorlinThemeType.Night, darkUserContentColors);
