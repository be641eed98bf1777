import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import type { Run } from '@/app/testing/run';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';

const Stack = createNativeStackNavigator();

/** Lets answers arrive, and everything draw itself. */
export const settle = (milliseconds = 150) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/** One screen of the running application, open above the one that everything else goes back to. */
export const showScreen = async (
  run: Run,
  Screen: ComponentType,
  { name = 'Shown', below = 'MapWrapperScreen', params = {} as object } = {},
) => {
  registerScreens([name, below]);
  drawOnPhone(
    run,
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        <Stack.Screen name={below}>{() => null}</Stack.Screen>
        <Stack.Screen name={name} component={Screen} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await settle();
  act(() => navigationUtils.navigate(name, params));
  await settle();
};

/** Several screens, the first of which is open, and what stands beside them all. */
export const showScreens = async (run: Run, screens: Record<string, ComponentType>, beside?: ReactNode) => {
  registerScreens(Object.keys(screens));
  drawOnPhone(
    run,
    <NavigationContainer ref={navigatorRef}>
      {beside}
      <Stack.Navigator>
        {Object.entries(screens).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await settle();
};
