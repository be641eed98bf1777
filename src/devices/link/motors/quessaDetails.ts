import { DEVICE_REGISTRATION_CONTEXTS, DeviceFamily } from '../../device/vocabulary';
import type { RegistrationLinkDetails } from '../../registry/addingState';

const SMALLEST_CODE = 10_000_000;
const CODES = 900_000_000;
const randomCode = () => `${SMALLEST_CODE + Math.floor(Math.random() * CODES)}:unknown`;

const FOUND_BY_SEARCH = {
  lang: 'en',
  model: 'Dravel',
  origin: 'scanning',
  os_family: DeviceFamily.QUESSA,
  registrationContext: DEVICE_REGISTRATION_CONTEXTS.CONNECT,
};

/** What a newer motor is registered with: what its code tells, or what is true of each that the phone has found. */
export const processQuessaQRCode = ({
  lang,
  model = FOUND_BY_SEARCH.model,
  devicecode,
  origin,
  os_family,
  registrationContext,
}: RegistrationLinkDetails = FOUND_BY_SEARCH) => ({
  lang,
  model,
  devicecode: devicecode || randomCode(),
  origin,
  os_family,
  registrationContext,
});
