import { NavigationBar } from 'expo-navigation-bar';
import { Appearance, Platform } from 'react-native';
import type { SetSystemLook } from './systemLook';

export const setSystemLook: SetSystemLook = (look) => {
  Appearance.setColorScheme(look);
  if (Platform.OS === 'android') {
    // The strip under the system's buttons follows their colour, which is chosen once for a window, by the phone's theme.
    // The package remembers what it was told, but not for which window: one that was made anew would keep its own.
    NavigationBar.setStyle(look);
    NavigationBar.setStyle(look === 'dark' ? 'light' : 'dark');
  }
};
