import { Dimensions } from 'react-native';
import type { Device } from './device';
import { hasTabletsRoom } from './tabletsRoom';

const screenSize = () => {
  const { width, height } = Dimensions.get('window');
  return { width, height };
};

/** iPads may show the application beside another one, in a window as narrow as a phone. */
export const byWindow: Pick<Device, 'isTablet' | 'screenSize'> = {
  isTablet: () => hasTabletsRoom(screenSize()),
  screenSize,
};
