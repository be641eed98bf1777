import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { vi } from 'vitest';
import { registerScreens } from '@/app/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/app/navigation/navigationUtils';
import type { Run } from '@/app/testing/run';

const Stack = createNativeStackNavigator();
const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/** Lets answers arrive, and everything draw itself. */
export const settle = (milliseconds = 150) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/** One screen of the running application, open above the one that everything else goes back to. */
export const showScreen = async (
  run: Run,
  Screen: ComponentType,
  { name = 'Shown', below = 'MapWrapperScreen', params = {} as object } = {},
) => {
  registerScreens([name, below]);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <Provider store={run.store}>
        <NavigationContainer ref={navigatorRef}>
          <Stack.Navigator>
            <Stack.Screen name={below}>{() => null}</Stack.Screen>
            <Stack.Screen name={name} component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>
    </SafeAreaProvider>,
  );
  await settle();
  act(() => navigationUtils.navigate(name, params));
  await settle();
};
