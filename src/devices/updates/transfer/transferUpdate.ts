/*
 * Moves a downloaded update from the phone to its unit and ends such a transfer on request. The
 * update's status in the store drives the flow: it must be briefcased to begin, turns to
 * processing while the file and the target are checked, and goes back to briefcased when the unit
 * can't take it yet. A cancel during one of the awaits shows only as a changed status, so the
 * steps read it again before they go on. The model picks the route: over the air, to a processor,
 * or to a memory card.
 */
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { tell } from '@/ui/modals/tell';
import { getUpdateId, isDeviceTrollingMotor } from '../../device/kinds';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import {
  compareVersion,
  LIMIT_VERSION_SFUPDATE_WILL_FAIL,
  normalizeVersionNumber,
} from '../../device/versions';
import { generateDownloadUrl } from '../../help/brandPages';
import { getDetectedMfdIp } from '../../network/devicesMonitorState';
import { mayGiveTo } from '../../network/familiarNetwork';
import { mayFollowLorvex } from '../../network/monitor/unitLinks';
import { hasFile, refuseFile } from '../fileCheck';
import { startTransferToMfd } from '../newerChartplotter/overTheAir';
import { cancelZorvikUpdateTransfer } from '../newerChartplotter/updateServer';
import {
  getConnectedDeviceForUpdate,
  getSoftwareUpdateById,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from '../softwareUpdates';
import { spaceRequiredToFitSoftware } from '../spaceRequired';
import { inBackground } from './inBackground';
import { hasExternalMediaDriveInserted } from './memoryCard';
import { cancelMfdUpdateUpload, startMfdUpdateUpload } from './toMemoryCard';
import { cancelSendingToProcessor, sendToProcessor } from './toProcessor';
import { tellNotConnected, tellTransferFailure } from './transferNotices';

/** A newer chartplotter fetches its software itself, and can't from a browser. Some editions connect to no processor. */
export const isOutOfReach = ({ properties: { model } }: RegisteredDevice, state: RootState) =>
  (modelIsZorvikMFD(model) && platform().listenTcp === undefined) ||
  (deviceModelIsLorvex(model) && !mayFollowLorvex(state));
/** Whether such a device takes its software over the network. */
export const canTransferTo = (device: RegisteredDevice, state: RootState) =>
  !isDeviceTrollingMotor(device) && !isOutOfReach(device, state);

/** Until the user cancels it. */
const isPreparing = (state: RootState, { id }: SoftwareUpdate) =>
  getSoftwareUpdateById(state, id)?.status === SoftwareUpdateStatus.processing;

/** Ends the transfer unless the file is still the one that was downloaded. */
const checkFile =
  (update: SoftwareUpdate): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Set before the first await, since isPreparing takes any other status for a cancelled
    // transfer.
    dispatch(updateState(update.id, SoftwareUpdateStatus.processing));
    const isWhole = await dispatch(hasFile(update));
    // The status is read afresh because the user may have cancelled during the check; a cancelled
    // update must not be refused on top. Callers learn the outcome from the status, as nothing is
    // returned.
    if (!isWhole && isPreparing(getState(), update)) dispatch(refuseFile(update.id));
  };

const toMemoryCard =
  (update: SoftwareUpdate, address: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A failed query becomes an object holding the error, so three outcomes remain apart: true,
    // another plain answer, and an object for a lost connection.
    const hasCard = await hasExternalMediaDriveInserted(address).catch((error: unknown) => ({ error }));
    if (!isPreparing(getState(), update)) {
      return;
    }
    if (hasCard === true) {
      dispatch(updateState(update.id, SoftwareUpdateStatus.transferring));
      await inBackground(dispatch(startMfdUpdateUpload(update, address)));
      return;
    }
    // Back to briefcased before either message, because that is the one status from which a new
    // attempt may start.
    dispatch(updateState(update.id, SoftwareUpdateStatus.briefcased));
    if (typeof hasCard === 'object') {
      dispatch(tellTransferFailure(t('you_have_been_disconnected')));
    } else {
      // The space asked for is worked out from the size of the update, not the size itself.
      const size = `${spaceRequiredToFitSoftware(update.size)} MB`;
      dispatch(
        tell({
          title: 'mfd_software_update_insert_sd_card_title',
          priorityDescription: t('mfd_software_update_insert_sd_card_body', { size }),
        }),
      );
    }
  };

/** Older units are likely to fail with it. Their users may try all the same. */
const overTheAir =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const start = () => dispatch(startTransferToMfd(device));
    // A version that normalizes to nothing counts as '0', so a unit of unknown version is compared
    // as a very old one.
    const installed = normalizeVersionNumber(device.device_software_version) || '0';
    // Only a result of 1 starts at once. With any other result the warning comes first, and the
    // transfer begins only if the user picks the secondary action.
    if (compareVersion(installed, LIMIT_VERSION_SFUPDATE_WILL_FAIL) === 1) {
      await start();
      return;
    }
    dispatch(
      tell({
        title: 'legacy_version_update_impossible_title',
        priorityDescription: t('legacy_version_update_impossible_body', { webSite: generateDownloadUrl() }),
        primaryActionLabel: 'cancel',
        secondaryActionLabel: 'proceed',
        // This runs after the thunk has ended, so nobody awaits it and its errors must be caught
        // here.
        onSecondaryAction: () => void start().catch(dispatchCatchError),
      }),
    );
  };

/** Brings the update that lies on the phone to its device, in the way that this takes it. */
export const prepareAndShowSoftwareTransferToMFD =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), getUpdateId(device));
    const address = getDetectedMfdIp(device.serial_number, getState());
    // Checked before the status, so a user without a connection gets a message even when there is
    // nothing to send.
    if (!address) {
      dispatch(tellNotConnected());
      return;
    }
    // Also stops a second tap: once the first has set processing, another call ends here.
    if (!update || update.status !== SoftwareUpdateStatus.briefcased) {
      return;
    }
    const { model } = device.properties;
    // This route leaves before checkFile, so the update's status isn't set to processing here.
    if (modelIsZorvikMFD(model)) {
      await dispatch(overTheAir(device));
      return;
    }
    await dispatch(checkFile(update));
    const isProcessor = deviceModelIsLorvex(model);
    // A processor gets the token that lets the phone in.
    if (isProcessor && isPreparing(getState(), update) && !(await dispatch(mayGiveTo(device)))) {
      // Refused, so the file stays on the phone and the transfer can be tried again later.
      dispatch(updateState(update.id, SoftwareUpdateStatus.briefcased));
      return;
    }
    // Reached after one or two awaits; a cancel in either has changed the status, and then nothing
    // is sent.
    if (isPreparing(getState(), update)) {
      await (isProcessor
        ? inBackground(dispatch(sendToProcessor(update, address)))
        : dispatch(toMemoryCard(update, address)));
    }
  };

/** Ends what is on its way to a device. Its update stays on the phone. */
export const cancelUpdateUpload =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), id);
    const device = getConnectedDeviceForUpdate(id, getState());
    if (modelIsZorvikMFD(device?.properties.model)) {
      await dispatch(cancelZorvikUpdateTransfer());
    } else {
      // A task id on the update marks a transfer to a processor; without one, or without an
      // update, the upload to a memory card is cancelled.
      await dispatch(update?.taskId ? cancelSendingToProcessor(update) : cancelMfdUpdateUpload(id));
    }
  };
