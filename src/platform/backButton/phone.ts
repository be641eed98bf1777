import { BackHandler } from 'react-native';
import type { BackButton } from './backButton';

export const backButton: BackButton = {
  hold: () => () => {},
  subscribe(onPress) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', onPress);
    return () => subscription.remove();
  },
};
