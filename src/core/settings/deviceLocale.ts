import { platform } from '@/platform';

/** The country part of a locale such as en_US; empty when the phone has none. */
export const getDeviceCountryCode = (): string => platform().device.localeIdentifier().slice(3, 5);

/** The language part of a locale such as en_US. */
export const getDeviceLanguage = (): string => platform().device.localeIdentifier().slice(0, 2);
