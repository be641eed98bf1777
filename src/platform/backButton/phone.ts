import { BackHandler } from 'react-native';
import type { BackButton } from './backButton';

export const backButton: BackButton = {
  hold: () => () => {},
  claim: () => () => {},
  askBeforeLeaving: () => () => {},
  leave() {
    // In spite of its name it ends nothing.
    BackHandler.exitApp();
    return true;
  },
  subscribe(onPress) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', onPress);
    return () => subscription.remove();
  },
};
