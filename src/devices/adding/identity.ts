import type { AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import type { RegisteredDevice } from '../device/registeredDevice';
import { addDeviceSuccess, type RegistrationLinkDetails } from '../registry/addingState';
import { findUnit } from '../registry/knownUnit';
import { openDevice } from '../registry/openDevice';
import { getAllDevices } from '../registry/registrySelectors';

/** The user's record of the unit that a code or link is of. */
export const getKnownUnit = (state: RootState, { devicecode, serial_number }: RegistrationLinkDetails) =>
  findUnit(getAllDevices(state), { local_id: devicecode, serial_number });

const isOther = (known?: string, shown?: string) => Boolean(known && shown && known !== shown);

/** Some codes name no identity, and stickers no network: they change nothing of that. */
const changesTrust = (
  { properties: { ssid, passphrase, public_id_md5 } }: RegisteredDevice,
  shown: RegistrationLinkDetails,
) =>
  isOther(ssid, shown.ssid) ||
  isOther(passphrase, shown.passphrase) ||
  // A unit that was registered without one would take on anybody's.
  (Boolean(shown.publicIdentityMD5) && shown.publicIdentityMD5 !== public_id_md5);

/**
 * Whether a code may change what the phone knows of the user's unit. The phone joins the Wi-Fi that it names, and gives the
 * user's places to whoever shows that identity, so the user decides about another one: a unit has it after a reset, and a
 * forged code, too.
 */
export const mayRecord =
  (shown: RegistrationLinkDetails): AppThunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    const known = getKnownUnit(getState(), shown);
    return (
      !known ||
      !changesTrust(known, shown) ||
      question(
        t('unit_shows_other_identity_title', { name: known.device_name }),
        t('unit_shows_other_identity'),
        t('continue'),
      )
    );
  };

/** Records a unit, unless it is known and its user objects, and opens its page. Answers whether it has. */
export const recordAndOpen =
  (details: RegistrationLinkDetails, record: AppThunk): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const known = getKnownUnit(getState(), details);
    const isAgreed = await dispatch(mayRecord(details));
    if (isAgreed) {
      dispatch(record);
      dispatch(addDeviceSuccess());
    }
    dispatch(openDevice(isAgreed ? details.devicecode : known?.local_id));
    return isAgreed;
  };
