import { type ComponentType, lazy, type ReactNode, Suspense } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import { logWarning } from '../liveLog/liveLog';
import { delay } from '../time';
import type { ScreenEntry } from './screens';

type LoadScreen = NonNullable<ScreenEntry['load']>;

const PAUSE = 1000;

/** In a browser, code comes over the internet. Until it does, the screen waits: a failure would end the application. */
const loadAtLast = async (load: LoadScreen): ReturnType<LoadScreen> => {
  try {
    return await load();
  } catch (error) {
    logWarning(`A screen's code can't be loaded: ${error}`);
  }
  await delay(PAUSE);
  return loadAtLast(load);
};

/** Brings the code of all screens, one after the other, while there is internet: most are needed on board. */
export const loadAhead = async (loads: LoadScreen[]) => {
  for (const load of loads) {
    await delay(PAUSE);
    await loadAtLast(load);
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
