import { NavigationBar } from 'expo-navigation-bar';
import { Appearance, Platform } from 'react-native';
import type { SetSystemLook } from './systemLook';

export const setSystemLook: SetSystemLook = (look) => {
  Appearance.setColorScheme(look);
  if (Platform.OS === 'android') {
    // The strip under the system's buttons follows their colour, which is chosen once for a window, by the phone's theme.
    NavigationBar.setStyle(look === 'dark' ? 'light' : 'dark');
  }
};
