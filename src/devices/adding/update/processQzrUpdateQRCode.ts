import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { delay } from '@/measures/time';
import { DeviceFamily } from '../../device/vocabulary';
import { startManagingAndDeepLinkToDevice } from '../../network/managed/managedChartplotter';
import { DeepLinkIntentModalState, setRequiredAction } from '../../registry/managedDeviceState';
import { updateDeviceWithQRCodeDetails } from '../../registry/registration';
import { getRegisteredDeviceBySerialNumber } from '../../registry/registrySelectors';
import { productsUpdateManifest } from '../../updates/updateManifest';
import { bringDevices } from '../bringDevices';
import { registerZorvikMfdWithQRCodeDetails } from '../chartplotterFlow';
import { mayChangeUnit } from '../identity';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';
import { showInvalidCode } from '../showInvalidCode';

/** The link of a code that a chartplotter of the newer platform shows when it wants new software. */
export interface UpdateLink {
  /** Its path, with all that it tells. */
  url?: string;
}

/** Brings what the unit has told of itself into its record, and gives that. */
const recordUnit =
  ({ url = '' }: UpdateLink): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const details = detailsFromRegistrationDeepLink(url);
    if (details.os_family !== DeviceFamily.ZORVIK) {
      throw new Error('Only the newer platform shows such codes');
    }
    await dispatch(bringDevices());
    const find = () => getRegisteredDeviceBySerialNumber(getState(), details.serial_number);
    const known = find();
    if (!known) {
      dispatch(registerZorvikMfdWithQRCodeDetails(details));
    } else if (await mayChangeUnit(known, details)) {
      dispatch(updateDeviceWithQRCodeDetails(known, details));
    }
    const unit = find();
    if (!unit) {
      throw new Error(`The unit ${details.serial_number} couldn't be registered`);
    }
    dispatch(startManagingAndDeepLinkToDevice(unit.local_id, unit._id));
    const { welcomeBack, devicePaired } = DeepLinkIntentModalState;
    dispatch(setRequiredAction(known ? welcomeBack : devicePaired));
  };

/** Milliseconds for which the user waits for the makers' answer. */
const LONGEST_WAIT = 3000;

/** Leads from such a code to the page of its unit, which goes on with the update. */
export const processQzrUpdateQRCode =
  (link: UpdateLink): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      // The page of the unit says whether there is new software. Aboard nobody may answer.
      await Promise.race([dispatch(productsUpdateManifest()), delay(LONGEST_WAIT)]);
      await dispatch(recordUnit(link));
    } catch (error) {
      devWarn('The update code leads nowhere', error);
      navigationUtils.goBack();
      dispatch(showInvalidCode());
    }
  };
