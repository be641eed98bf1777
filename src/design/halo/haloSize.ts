import { Easing } from 'react-native-reanimated';

export const HALO_SIZE_32 = 32;
export const HALO_SIZE_48 = 48;
export const HALO_SIZE_64 = 64;
export const HALO_SIZE_96 = 96;

export const HALO_ANIMATION_CONFIG = { duration: 30, easing: Easing.inOut(Easing.ease) };

/** The halo's diameter. Controls also pass names of their own sizes, such as "xSmall". */
export const getHaloSize = (haloSize: string) => {
  if (haloSize === 'small') return HALO_SIZE_32;
  return haloSize === 'large' ? HALO_SIZE_64 : HALO_SIZE_48;
};
