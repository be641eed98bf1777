export { useGorlinTheme } from './theme/GorlinThemeContext';
export { GorlinThemeProvider } from './theme/GorlinThemeProvider';
export { type GorlinTheme, gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from './theme/themes';
export { GorlinThemeType } from './theme/themeType';
export { withTheme } from './theme/withTheme';
export { type WithGorlinStylesType, withThemedStyles } from './theme/withThemedStyles';
