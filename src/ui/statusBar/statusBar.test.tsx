import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test } from 'vitest';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import type { GorlinThemeType } from '@/design';
import { CustomStatusBar } from './CustomStatusBar';
import { StatusBarProvider, useStatusBar } from './StatusBarProvider';

const Stack = createNativeStackNavigator();
const Empty = () => null;
const Style = () => <Text testID="style">{useStatusBar().statusBarConfig.barStyle}</Text>;
const style = () => screen.getByTestId('style').textContent;

test('the bar can be read over every screen, in every theme', async () => {
  registerScreens(['MapWrapperScreen', 'OnboardingScreen']);
  const application = (themeType: GorlinThemeType) => (
    <StatusBarProvider themeType={themeType}>
      <Style />
      <NavigationContainer ref={navigatorRef}>
        <CustomStatusBar />
        <Stack.Navigator>
          <Stack.Screen name="OnboardingScreen" component={Empty} />
          <Stack.Screen name="MapWrapperScreen" component={Empty} />
        </Stack.Navigator>
      </NavigationContainer>
    </StatusBarProvider>
  );
  const { rerender } = render(application('light'));
  await act(async () => {});
  expect(style()).toBe('light-content');
  act(() => navigationUtils.navigate('MapWrapperScreen'));
  expect(style()).toBe('dark-content');
  rerender(application('night'));
  expect(style()).toBe('light-content');
});
