import { deviceModelIsFyrnEdge } from '../../device/lorvexCode';
import { deviceModelIsLorvex } from '../../device/models';
import type { RegistrationLinkDetails } from '../../registry/addingState';

/** What the code of a sailing processor tells for its registration; nothing for another one's. */
export const processLorvexQRCode = (code: RegistrationLinkDetails): RegistrationLinkDetails | undefined => {
  const { lang, model, devicecode, origin, os_family, registrationContext, ssid, passphrase, ip } = code;
  if (!devicecode || !deviceModelIsLorvex(model)) {
    return undefined;
  }
  return {
    lang,
    model,
    devicecode,
    origin,
    os_family,
    registrationContext,
    // The other model has no Wi-Fi of its own, whatever its code says.
    ...(deviceModelIsFyrnEdge(model) && { ssid, passphrase, ip }),
  };
};
