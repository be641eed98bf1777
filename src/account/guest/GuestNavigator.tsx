import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerScreens } from '@/app/navigation/builtScreens';
import { SignedOutScreen } from './SignedOutScreen';

const Stack = createNativeStackNavigator();

/** What the application is to somebody who isn't signed in. */
export const GuestNavigator = () => {
  registerScreens(['SignedOutScreen']);
  return (
    <Stack.Navigator
      id="guest"
      initialRouteName="SignedOutScreen"
      screenOptions={{ headerShown: false, headerBackTitle: '' }}
    >
      <Stack.Screen name="SignedOutScreen" component={SignedOutScreen} />
    </Stack.Navigator>
  );
};
