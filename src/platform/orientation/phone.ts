import { addOrientationChangeListener, getOrientationAsync, Orientation } from 'expo-screen-orientation';
import { Platform } from 'react-native';
import { byWindow } from './byWindow';
import type { Orientations, OrientationText } from './orientation';

const TEXTS: Record<Orientation, OrientationText> = {
  [Orientation.UNKNOWN]: 'UNKNOWN',
  [Orientation.PORTRAIT_UP]: 'PORTRAIT',
  [Orientation.PORTRAIT_DOWN]: 'PORTRAIT-UPSIDEDOWN',
  [Orientation.LANDSCAPE_LEFT]: 'LANDSCAPE-LEFT',
  [Orientation.LANDSCAPE_RIGHT]: 'LANDSCAPE-RIGHT',
};

const bySystem: Orientations = {
  initial: async () => TEXTS[await getOrientationAsync()],
  subscribe(listener) {
    const subscription = addOrientationChangeListener((event) =>
      listener(TEXTS[event.orientationInfo.orientation]),
    );
    return () => subscription.remove();
  },
};

export const orientation = Platform.OS === 'ios' ? byWindow : bySystem;
