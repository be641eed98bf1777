import { isNumeric } from '@/measures/validators';
import { platform } from '@/platform';
import { CONTRAST_MODE, LIGHT_MODE } from '../mapColors';

/** Somebody who turns the screen up this far stands in the sun. */
const IN_THE_SUN = 0.9;

export const getBrightnessColorMode = async () => {
  const brightness = await platform().device.brightness();
  return isNumeric(brightness) && brightness > IN_THE_SUN ? CONTRAST_MODE : LIGHT_MODE;
};
