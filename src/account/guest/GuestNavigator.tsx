import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { lazyScreen } from '@/core/lazyCode';
import { registerScreens } from '@/core/navigation/builtScreens';
import { screenLayout } from '@/core/navigation/screenLayout';

const Stack = createNativeStackNavigator();

/** The first one of whoever isn't signed in. */
export const loadSignedOutScreen = () => import('./SignedOutScreen');

const SCREENS = Object.entries({
  SignedOutScreen: loadSignedOutScreen,
  LoginMagicLinkWaitScreen: () => import('./link/LoginMagicLinkWaitScreen'),
  // Nobody else could do anything there.
  ...(IS_TEST_BUILD && { QuarnLoginWaitScreen: () => import('./link/QuarnLoginWaitScreen') }),
});

/** What the application is to somebody who isn't signed in. */
export const GuestNavigator = () => {
  registerScreens(SCREENS.map(([name]) => name));
  return (
    <Stack.Navigator
      id="guest"
      initialRouteName="SignedOutScreen"
      screenOptions={{ headerShown: false, headerBackTitle: '' }}
      screenLayout={screenLayout}
    >
      {SCREENS.map(([name, load]) => (
        <Stack.Screen key={name} name={name} component={lazyScreen(load)} />
      ))}
    </Stack.Navigator>
  );
};
