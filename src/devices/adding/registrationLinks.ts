import { isUniversalLink, pathOfUniversalLink } from '@/core/links/addresses';
import { isUnitText } from '../device/detectedUnit';
import { extractDetailsFromZorvikDeviceCode, isVyxDeviceCode } from '../device/deviceCode';
import { deviceModelIsLorvex, deviceModelIsQuessa } from '../device/models';
import { DeviceFamily } from '../device/vocabulary';
import type { RegistrationLinkDetails } from '../registry/addingState';
import { REGISTRATION_LINKS } from './registrationPatterns';

/** The family, and what else the code tells. Nothing for a device that nobody knows. */
const familyOf = ({ model, devicecode }: RegistrationLinkDetails): RegistrationLinkDetails | undefined => {
  if (deviceModelIsLorvex(model)) {
    return { os_family: DeviceFamily.LORVEX };
  }
  if (deviceModelIsQuessa(model)) {
    return { os_family: DeviceFamily.QUESSA };
  }
  return isVyxDeviceCode(devicecode)
    ? { os_family: DeviceFamily.VYX }
    : extractDetailsFromZorvikDeviceCode(devicecode);
};

/** A system that opens a link makes blanks of its pluses, and a code with blanks would be another device. */
const withCode = ({ name, ...values }: RegistrationLinkDetails): RegistrationLinkDetails => ({
  ...values,
  ...(isUnitText(name) && { name }),
  ...(values.devicecode && { devicecode: values.devicecode.replaceAll(' ', '+') }),
});

/** What a device's link tells of it, whether it was opened or scanned. Fails for any other text. */
export const detailsFromRegistrationDeepLink = (text: string): RegistrationLinkDetails => {
  const path = isUniversalLink(text) ? pathOfUniversalLink(text) : text;
  const match = REGISTRATION_LINKS.find((link) => link.match(path))?.match(path);
  const values = match && withCode(match);
  const family = values && familyOf(values);
  if (!family) {
    throw new Error('Not a Device registration link');
  }
  const [mfdBrand, , registrationContext] = path.split('?', 1).join().split('/');
  return { ...values, ...family, mfdBrand, registrationContext };
};
