import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { delay } from '@/measures/time';
import { DeviceFamily } from '../../device/vocabulary';
import { startManagingAndDeepLinkToDevice } from '../../network/managed/managedChartplotter';
import type { RegistrationLinkDetails } from '../../registry/addingState';
import { DeepLinkIntentModalState, setRequiredAction } from '../../registry/managedDeviceState';
import { updateDeviceWithQRCodeDetails } from '../../registry/registration';
import { productsUpdateManifest } from '../../updates/updateManifest';
import { bringDevices } from '../bringDevices';
import { registerZorvikMfdWithQRCodeDetails } from '../chartplotterFlow';
import { getKnownUnit, mayRecord } from '../identity';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';
import { showInvalidCode } from '../showInvalidCode';

/** The link of a code that a chartplotter of the newer platform shows when it wants new software. */
export interface UpdateLink {
  /** Its path, with all that it tells. */
  url?: string;
}

/** Milliseconds for which the user waits for the makers' answer. */
const LONGEST_WAIT = 3000;

/** Brings what the unit has told of itself into its record, and opens the page of that. Answers whether it has. */
const recordUnit =
  (details: RegistrationLinkDetails, signal?: AbortSignal): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const known = getKnownUnit(getState(), details);
    const isAgreed = await dispatch(mayRecord(details));
    if (signal?.aborted) {
      return false;
    }
    if (!known) {
      dispatch(registerZorvikMfdWithQRCodeDetails(details));
    } else if (isAgreed) {
      dispatch(updateDeviceWithQRCodeDetails(known, details));
    }
    const unit = getKnownUnit(getState(), details);
    if (!unit) {
      throw new Error(`The unit ${details.serial_number} couldn't be registered`);
    }
    dispatch(startManagingAndDeepLinkToDevice(unit.local_id, unit._id));
    const { welcomeBack, devicePaired } = DeepLinkIntentModalState;
    dispatch(setRequiredAction(known ? welcomeBack : devicePaired));
    return true;
  };

/**
 * Leads from such a code to the page of its unit, which goes on with the update. Answers whether it has: nobody is led away
 * from what they have turned to meanwhile.
 */
export const processQzrUpdateQRCode =
  ({ url = '' }: UpdateLink, signal?: AbortSignal): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    try {
      const details = detailsFromRegistrationDeepLink(url);
      if (details.os_family !== DeviceFamily.ZORVIK) {
        throw new Error('Only the newer platform shows such codes');
      }
      // The page of the unit says whether there is new software. Aboard nobody may answer.
      await Promise.race([dispatch(productsUpdateManifest()), delay(LONGEST_WAIT)]);
      await dispatch(bringDevices());
      return !signal?.aborted && (await dispatch(recordUnit(details, signal)));
    } catch (error) {
      devWarn('The update code leads nowhere', error);
      if (!signal?.aborted) {
        navigationUtils.goBack();
        dispatch(showInvalidCode());
      }
      return false;
    }
  };
