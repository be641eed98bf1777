import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { type LoadScreen, lazyScreen } from '@/core/lazyCode';
import { registerScreens } from '@/core/navigation/builtScreens';
import { screenLayout } from '@/core/navigation/screenLayout';
import { stackOptions } from '@/core/navigation/stackOptions';

const Stack = createNativeStackNavigator();

/** The first one of whoever isn't signed in. */
export const loadSignedOutScreen = () => import('./SignedOutScreen');

const OWN_SCREENS = {
  SignedOutScreen: loadSignedOutScreen,
  LoginMagicLinkWaitScreen: () => import('./link/LoginMagicLinkWaitScreen'),
  // Nobody else could do anything there.
  ...(IS_TEST_BUILD && { QuarnLoginWaitScreen: () => import('./link/QuarnLoginWaitScreen') }),
};

interface Props {
  /** What links open for everybody, by their names. */
  linkScreens: Record<string, LoadScreen>;
}

/** What the application is to somebody who isn't signed in. */
export const GuestNavigator = ({ linkScreens }: Props) => {
  const screens = Object.entries({ ...OWN_SCREENS, ...linkScreens });
  registerScreens(screens.map(([name]) => name));
  return (
    <Stack.Navigator
      id="guest"
      initialRouteName="SignedOutScreen"
      screenOptions={{ ...stackOptions, headerShown: false, headerBackTitle: '' }}
      screenLayout={screenLayout}
    >
      {screens.map(([name, load]) => (
        <Stack.Screen key={name} name={name} component={lazyScreen(load)} />
      ))}
    </Stack.Navigator>
  );
};
