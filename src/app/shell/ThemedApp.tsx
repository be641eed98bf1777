import { Suspense, useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { GET_DARK_THEME_SELECTOR } from '@/core/developer/toggles';
import { useLog } from '@/core/liveLog/LogProvider';
import { setLogContext } from '@/core/liveLog/liveLog';
import { ScreenBoundary } from '@/core/navigation/ScreenBoundary';
import { getMapColor } from '@/core/session/accountSelectors';
import type { MapColors } from '@/core/settings/userSettings';
import {
  GorlinThemeProvider,
  GorlinThemeType,
  gorlinDarkTheme,
  gorlinLightTheme,
  gorlinNightTheme,
} from '@/design';
import { platform } from '@/platform';
import { composeTheme } from '@/ui/paper/theme/composedTheme';
import { PaperProvider } from '@/ui/paper/theme/PaperProvider';
import { StatusBarProvider } from '@/ui/statusBar/StatusBarProvider';
import { RootComponent } from './rootComponent';

/** The older kit's controls take the same theme, with the colours of their own. */
const KIT_THEMES = {
  [GorlinThemeType.Light]: composeTheme(gorlinLightTheme),
  [GorlinThemeType.Dark]: composeTheme(gorlinDarkTheme),
  [GorlinThemeType.Night]: composeTheme(gorlinNightTheme),
};

/** "auto" is light: the sun decides on deck, not the phone. */
const themeFor = (colors: MapColors | null | undefined, hasDarkTheme: boolean) => {
  if (colors === 'night') {
    return GorlinThemeType.Night;
  }
  if (colors === 'dark') {
    return hasDarkTheme ? GorlinThemeType.Dark : GorlinThemeType.Night;
  }
  return GorlinThemeType.Light;
};

export const ThemedApp = () => {
  // Read once: a running application keeps its dark theme.
  const hasDarkTheme = useMemo(GET_DARK_THEME_SELECTOR, []);
  const themeType = themeFor(useSelector(getMapColor), hasDarkTheme);
  const log = useLog();
  useEffect(() => setLogContext(log), [log]);
  // A white dialog of the system would dazzle eyes that are used to the night.
  useEffect(
    () => platform().setSystemLook(themeType === GorlinThemeType.Light ? 'light' : 'dark'),
    [themeType],
  );

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <StatusBarProvider themeType={themeType}>
        <GestureHandlerRootView style={styles.full}>
          <PaperProvider theme={KIT_THEMES[themeType]}>
            <GorlinThemeProvider themeType={themeType}>
              <ScreenBoundary>
                <Suspense>
                  <RootComponent />
                </Suspense>
              </ScreenBoundary>
            </GorlinThemeProvider>
          </PaperProvider>
        </GestureHandlerRootView>
      </StatusBarProvider>
    </SafeAreaProvider>
  );
};

const styles = StyleSheet.create({ full: { flex: 1 } });
