/*
 * Runs one sync with a unit from pairing to the final time stamp, and turns a failure into a
 * stored error and a dialog. Pairing comes first, because token and checksum are read from the
 * state after it. Places and routes follow one another over the same unit and store, with the
 * progress set to 0.5 and then 1. The record and the time stamp are written only when everything
 * before them has worked.
 */
import { errorMessageOf } from '@/core/errorMessage';
import { devError } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { HTTP_UNAUTHORIZED } from '../../device/vocabulary';
import { CertificateError, getSignedInAccountId, StatusError } from '../../link/zorvik/zorvikApi';
import { pairAccountWithZorvikIfNotPaired } from '../../link/zorvik/zorvikPairing';
import { startManagingDeviceWithId } from '../../network/managed/managedChartplotter';
import { setSignedInQuarnAccount } from '../../registry/managedDeviceState';
import { updateLastWRntSyncTimeStamp } from '../../registry/registration';
import { getAuthenticationStatusForDevice } from '../../registry/registrySelectors';
import { ownStore } from '../ownStore';
import { addSyncRecord, end, recordOf, setError, setSyncProgress, start } from '../syncState';
import { syncRoutes } from './routes';
import { syncPlaces } from './waypoints';

/** A unit that the phone was paired with. */
export interface AuthenticatedUnit {
  /**
   * Never empty here: without one the sync stops before it pairs.
   */
  serialNumber: string;
  address: string;
  /** It let the phone in for that. */
  token: string;
  /** By which it is known again. */
  checksum: string | undefined;
}

/** The user may have gone on to another device meanwhile. */
const openManuals =
  ({ local_id, _id }: RegisteredDevice): AppThunk =>
  (dispatch) => {
    dispatch(startManagingDeviceWithId(local_id, _id));
    navigationUtils.navigate('UserDocumentationScreen');
  };

/**
 * Gives the dialog for the caller to dispatch. Only a refused sign-in (401) gets the link action;
 * other statuses, such as 500, end in the general text with the error's message.
 */
const tellFailure = (device: RegisteredDevice, error: unknown, onLinkAction: () => void) => {
  const dialog = { title: 'sync_failed', primaryActionLabel: 'ok' } as const;
  if (error instanceof CertificateError) {
    const text = t('sync_failed_certificate_checksum', { device: device.device_name ?? '' });
    return tell({ ...dialog, priorityDescription: text });
  }
  if (error instanceof StatusError && error.status === HTTP_UNAUTHORIZED) {
    return tell({
      ...dialog,
      description: 'sync_failed_details_due_to_authentication',
      onLinkAction,
    });
  }
  const text = `${t('sync_failed_details')}\nError: ${errorMessageOf(error)}`;
  return tell({ ...dialog, priorityDescription: text });
};

/** Brings places and routes in line with a chartplotter of the newer platform. Never fails. */
export const syncWithZorvikDevice =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = ownStore(dispatch, getState);
    const { serial_number: serialNumber = '', local_id, properties } = device;
    try {
      // A missing number has become '' above, so it ends here as well. Thrown inside the try, it
      // is handled like any other failure.
      if (!serialNumber) {
        throw new Error('No serial number found on sync with zorvik device.');
      }
      await dispatch(pairAccountWithZorvikIfNotPaired(device));
      store.change(start(serialNumber));
      // Taken after pairing, so the time spent on that isn't counted.
      const began = Date.now();
      const { access_token: token = '', public_id_md5: checksum } =
        getAuthenticationStatusForDevice(store.state(), local_id)?.data ?? {};
      const unit = { serialNumber, address: properties.ip ?? '', token, checksum };
      // Places go first: syncRoutes then adds only those route points that aren't among them yet.
      await syncPlaces(unit, store);
      store.change(setSyncProgress(0.5));
      await syncRoutes(unit, store);
      store.change(setSyncProgress(1));
      const record = recordOf(serialNumber, began);
      // This asks the device once more and may fail too; then neither record nor time stamp is
      // written, though places and routes are through.
      store.change(setSignedInQuarnAccount((await getSignedInAccountId(device)) ?? null));
      store.change(addSyncRecord(record));
      store.change(updateLastWRntSyncTimeStamp(serialNumber));
    } catch (error) {
      devError('The sync with a newer chartplotter failed', error);
      // If the owner has gone meanwhile, the failure is only logged.
      if (store.isOwnerThere()) {
        dispatch(setError(serialNumber, error));
        dispatch(tellFailure(device, error, () => dispatch(openManuals(device))));
      }
    } finally {
      // Runs after success and failure alike, and also when the owner has gone, so that no sync
      // stays marked as running.
      dispatch(end(serialNumber));
    }
  };
