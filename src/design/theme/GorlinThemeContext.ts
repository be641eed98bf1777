import { createContext, useContext } from 'react';
import { type GorlinTheme, gorlinLightTheme } from './themes';

export const GorlinThemeContext = createContext<{ theme: GorlinTheme }>({ theme: gorlinLightTheme });

/** The theme in force. Without a provider above, the light one. */
export const useGorlinTheme = () => useContext(GorlinThemeContext);
