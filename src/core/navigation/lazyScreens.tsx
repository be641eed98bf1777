import { type ComponentType, lazy, type ReactNode, Suspense } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { loadAtLast } from '@/core/lazyCode';
import { useGorlinTheme } from '@/design';

type LoadScreen = () => Promise<{ default: ComponentType }>;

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
