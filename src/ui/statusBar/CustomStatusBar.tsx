import { useEffect, useSyncExternalStore } from 'react';
import { StatusBar } from 'react-native';
import { navigatorRef } from '@/core/navigation/navigationUtils';
import { useStatusBar } from './StatusBarProvider';

const subscribe = (onChange: () => void) => navigatorRef.addListener('state', onChange);

/** The top-level screen, whatever is open within it. */
const currentScreen = () => {
  const state = navigatorRef.isReady() ? navigatorRef.getRootState() : undefined;
  return state?.routes[state.index]?.name;
};

/** The system's status bar, in the style of the screen under it. */
export const CustomStatusBar = () => {
  const { statusBarConfig, updateStatusBarForScreen } = useStatusBar();
  const screen = useSyncExternalStore(subscribe, currentScreen);

  useEffect(() => {
    if (screen) {
      updateStatusBarForScreen(screen);
    }
  }, [screen, updateStatusBarForScreen]);

  return <StatusBar barStyle={statusBarConfig.barStyle} />;
};
