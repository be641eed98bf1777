import type { AppThunk } from '@/core/store/types';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../device/models';
import {
  BRIVEL_BRAND,
  BRIVEL_BRAND_SHORT_IDENTIFIER,
  CALDRIN_BRAND,
  CALDRIN_BRAND_SHORT_IDENTIFIER,
  DEVICE_REGISTRATION_CONTEXTS,
  DOVRAK_BRAND,
  DOVRAK_BRAND_SHORT_IDENTIFIER,
} from '../device/vocabulary';
import type { RegistrationLinkDetails } from '../registry/addingState';
import {
  type RegistrationDetails,
  upsertConnectedDevice,
  upsertLorvexConnectedDevice,
} from '../registry/registration';

/** What is known of a unit when it is recorded: its link, and what it has said itself. */
export type UnitDetails = RegistrationLinkDetails &
  Pick<RegistrationDetails, 'last_seen_on_network' | 'last_seen'>;

const BRANDS: Record<string, string> = {
  [BRIVEL_BRAND_SHORT_IDENTIFIER]: BRIVEL_BRAND,
  [CALDRIN_BRAND_SHORT_IDENTIFIER]: CALDRIN_BRAND,
  [DOVRAK_BRAND_SHORT_IDENTIFIER]: DOVRAK_BRAND,
};

const wasAsked = ({ registrationContext }: UnitDetails) =>
  registrationContext === DEVICE_REGISTRATION_CONTEXTS.CONNECT;

/** A unit that nobody has asked tells at most its name. */
const modelOf = (unit: UnitDetails) =>
  modelIsZorvikMFD(unit.model) || wasAsked(unit) ? unit.model : unit.name;

const getBrand = (unit: UnitDetails) => {
  if (modelIsZorvikMFD(unit.model)) {
    return unit.brand_name;
  }
  if (deviceModelIsLorvex(unit.model)) {
    return DOVRAK_BRAND;
  }
  return wasAsked(unit) ? unit.brand : (BRANDS[unit.mfdBrand ?? ''] ?? '');
};

const copied = (unit: UnitDetails) => {
  const { lang, devicecode, passphrase, ip, ssid, swversion, origin, serial_number, device_type } = unit;
  if (!devicecode) {
    throw new Error('Nothing is known of a device without a code');
  }
  return { lang, devicecode, passphrase, ip, ssid, swversion, origin, serial_number, device_type };
};

/** The chartplotter's name is the user's own, where the user has given one. */
export const upsertDeviceWithDetails =
  (unit: UnitDetails, flowId?: string, givenName?: string): AppThunk =>
  (dispatch) => {
    const model = modelOf(unit);
    dispatch(
      upsertConnectedDevice(
        {
          ...copied(unit),
          name: givenName ?? unit.name ?? model ?? '',
          model,
          brand: getBrand(unit),
          named_at: givenName && new Date().toISOString(),
          public_id_md5: unit.publicIdentityMD5,
        },
        flowId,
      ),
    );
  };

export const upsertLorvexDeviceWithDetails = (unit: UnitDetails, flowId?: string): AppThunk => {
  const { model, last_seen_on_network, last_seen } = unit;
  return upsertLorvexConnectedDevice(
    { ...copied(unit), name: modelOf(unit), model, brand: getBrand(unit), last_seen_on_network, last_seen },
    flowId,
  );
};
