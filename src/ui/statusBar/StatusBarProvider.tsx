import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { GorlinThemeType } from '@/design';

interface StatusBarConfig {
  backgroundColor: 'transparent';
  /** Of the system's own icons and texts. */
  barStyle: 'light-content' | 'dark-content' | 'default';
}

interface StatusBarValue {
  statusBarConfig: StatusBarConfig;
  /** Tells which screen lies under the bar. */
  updateStatusBarForScreen: (routeName: string) => void;
}

const StatusBarContext = createContext<StatusBarValue>({
  statusBarConfig: { backgroundColor: 'transparent', barStyle: 'default' },
  updateStatusBarForScreen: () => {},
});

export const useStatusBar = () => useContext(StatusBarContext);

/** They are dark in every theme. */
const DARK_SCREENS = ['OnboardingScreen'];

interface Props {
  themeType: GorlinThemeType;
  children?: ReactNode;
}

/** Keeps the system's status bar readable over every screen in every theme. */
export const StatusBarProvider = ({ themeType, children }: Props) => {
  const [screen, updateStatusBarForScreen] = useState('');
  const isDark = themeType !== GorlinThemeType.Light || DARK_SCREENS.includes(screen);
  const value = useMemo<StatusBarValue>(
    () => ({
      statusBarConfig: {
        backgroundColor: 'transparent',
        barStyle: isDark ? 'light-content' : 'dark-content',
      },
      updateStatusBarForScreen,
    }),
    [isDark],
  );
  return <StatusBarContext.Provider value={value}>{children}</StatusBarContext.Provider>;
};
