import type { ReactNode } from 'react';
import { GorlinThemeContext } from './GorlinThemeContext';
import { gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from './themes';
import { GorlinThemeType } from './themeType';

// One record for each theme, for good: whoever reads the context draws again only when the theme changes.
const dark = { theme: gorlinDarkTheme };
const night = { theme: gorlinNightTheme };
const light = { theme: gorlinLightTheme };

const provided = (themeType?: GorlinThemeType) => {
  if (themeType === GorlinThemeType.Dark) return dark;
  return themeType === GorlinThemeType.Night ? night : light;
};

interface Props {
  themeType?: GorlinThemeType;
  children?: ReactNode;
}

export const GorlinThemeProvider = ({ themeType, children }: Props) => (
  <GorlinThemeContext.Provider value={provided(themeType)}>{children}</GorlinThemeContext.Provider>
);
