/*
 * Draws the container screen in a navigator for a user who isn't signed in, presses the button of
 * its guide, and reads from the store what has been kept for later.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, onTestFinished } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getDeepLinkingParams, getDeepLinkingScreen } from '@/core/links/deepLinking';
import MavrinSoftwareUpdateContainerScreen from './MavrinSoftwareUpdateContainerScreen';

const Stack = createNativeStackNavigator();

it('keeps the link of an update until somebody has signed in', async () => {
  const run = await Run.start();
  // Registered before anything is drawn, so the run ends even when a later step fails.
  onTestFinished(() => run.end());
  const linkParams = { url: 'c/mfd/update?devicecode=1' };
  await drawOnPhone(
    run,
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen
          name="Link"
          component={MavrinSoftwareUpdateContainerScreen}
          initialParams={{ linkParams }}
        />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // Throws if the guide isn't shown. The store is read right afterwards without waiting, so the
  // link must be kept within the press itself.
  fireEvent.click(screen.getByRole('button', { name: 'Sign in' }));
  expect(getDeepLinkingScreen(run.state)).toBe('MavrinSoftwareUpdateConfirmationScreen');
  // Still nested under `linkParams`, where the confirmation screen looks for it.
  expect(getDeepLinkingParams(run.state)).toMatchObject({ linkParams, requiresLogIn: true });
});
