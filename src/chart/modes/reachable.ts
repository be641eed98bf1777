import { Platform } from 'react-native';

const isBrowser = Platform.OS === 'web';

/** Of something that is shown or hidden by its animated style: a browser's keyboard would go on to what can't be seen. */
export const reachable = (isShown: boolean) => {
  'worklet';
  return isBrowser ? { visibility: isShown ? 'visible' : 'hidden' } : {};
};
