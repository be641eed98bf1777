import { startActivityAsync } from 'expo-intent-launcher';
import { Linking, Platform } from 'react-native';
import { rootView } from '../root/rootView';
import type { Links } from './links';

export const links: Links = {
  async launchAddress() {
    // An iPhone answers for its first window for ever.
    const address = rootView.launchAddress ?? (await Linking.getInitialURL());
    if (!address || Platform.OS !== 'web') {
      return address;
    }
    // A browser always has an address; only one with something behind its host leads anywhere.
    if (/^[^/]*\/\/[^/]*\/?$/.test(address)) {
      return null;
    }
    // A link may sign somebody in, once. It has no place in the history, and must not be tried again by a reload.
    window.history.replaceState(window.history.state, '', '/');
    return address;
  },
  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription?.remove();
  },
  canOpen: (address) => Linking.canOpenURL(address),
  open: async (address) => {
    await Linking.openURL(address);
  },
  openSettings: async () => Linking.openSettings(),
  openAndroidPanel: async (intent) => {
    await startActivityAsync(intent);
  },
  dial: async (number) => {
    // Android's dialler waits for the user by itself.
    await Linking.openURL(`${Platform.OS === 'ios' ? 'telprompt' : 'tel'}:${encodeURIComponent(number)}`);
  },
};
