import { type ComponentType, lazy, type ReactNode, Suspense } from 'react';
import { ActivityIndicator, Platform, View } from 'react-native';
import { logWarning } from '@/core/liveLog/liveLog';
import { useGorlinTheme } from '@/design';
import { delay } from '@/measures/time';
import type { ScreenEntry } from './screens';

type LoadScreen = NonNullable<ScreenEntry['load']>;

const PAUSE = 1000;
/** Nobody waits for what is brought ahead, and a boat may be without the internet for days. */
const LONG_PAUSE = 60 * PAUSE;

/** In a browser, code comes over the internet. Until it does, the screen waits: a failure would end the application. */
const loadAtLast = async (load: LoadScreen, pause = PAUSE): ReturnType<LoadScreen> => {
  try {
    return await load();
  } catch (error) {
    logWarning(`A screen's code can't be loaded: ${error}`);
  }
  await delay(pause);
  return loadAtLast(load, pause);
};

/** Brings the code of all screens to a browser, one after the other: most are needed on board. Phones have it. */
export const loadAhead = async (loads: LoadScreen[]) => {
  for (const load of Platform.OS === 'web' ? loads : []) {
    await delay(PAUSE);
    await loadAtLast(load, LONG_PAUSE);
  }
};

const Waiting = () => {
  const { gorlinChips } = useGorlinTheme().theme;
  return (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: gorlinChips.Background.surface }}>
      <ActivityIndicator color={gorlinChips.Background.on} />
    </View>
  );
};

/** Stands around every screen while its code is loaded. */
export const screenLayout = ({ children }: { children: ReactNode }) => (
  <Suspense fallback={<Waiting />}>{children}</Suspense>
);

const known = new Map<LoadScreen, ComponentType>();

/** One component for each screen, for good: another one would throw the open screen away. */
export const lazyScreen = (load: LoadScreen): ComponentType => {
  const component = known.get(load) ?? lazy(() => loadAtLast(load));
  known.set(load, component);
  return component;
};
