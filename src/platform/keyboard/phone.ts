import { Keyboard } from 'react-native';
import { rootView } from '../root/rootView';
import type { Keyboards } from './keyboard';

export const keyboard: Keyboards = {
  onShown(listener) {
    const subscription = Keyboard.addListener('keyboardDidShow', (event) =>
      listener(event.endCoordinates.screenY),
    );
    return () => subscription.remove();
  },
  onHidden(listener) {
    const subscription = Keyboard.addListener('keyboardDidHide', listener);
    return () => subscription.remove();
  },
  windowHeight: () => rootView.size.height,
};
