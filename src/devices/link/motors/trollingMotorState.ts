/*
 * Holds what the app knows of its link to a trolling motor, as plain actions and one reducer.
 * Nothing here talks to Bluetooth or the network: the actions tell what was asked for and what
 * came of it. The state follows the phone's adapter, the search for a new motor, the connection to
 * the motor whose pages are open, the pairing, and the firmware from download through transfer and
 * verdict to installation. A request for a search, a connection, a download or a transfer clears
 * the outcome of the one before, and a later action fills it in. Only the phone's id outlives a
 * reset.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { BluetoothState } from '@/platform/bluetooth/bluetooth';

/** A motor as it tells of itself once it is connected. */
export interface FoundMotor {
  /** Its Bluetooth address, as this phone sees it. */
  deviceId: string;
  /** Also its `local_id` among the user's devices. */
  serialNumber: string;
  firmwareVersion: string;
}

/** What a motor thinks of the firmware that it got. */
export interface Verdict {
  /**
   * `isGood` wants this flag and the next one before the firmware counts as taken.
   */
  isChecksumOK: boolean;
  isFirmwareValid: boolean;
  /** What it has worked out itself. */
  checksum: number;
}

/** Bytes that were sent, and the milliseconds that it took. */
export interface Transfer {
  size: number;
  time: number;
}

/**
 * `success` tells which of the two it is, so that a device can be read only after a success and an
 * error only after a failure.
 */
type Search = { success: true; device: FoundMotor } | { success: false; error: unknown };
/**
 * `disconnectedTime` is null only in the initial state, where no connection has ended yet.
 * `manageTrollingMotorDisconnected` always fills it in.
 */
type Connection =
  | { isConnected: true; device: FoundMotor }
  | { isConnected: false; disconnectedTime: Date | null; disconnectedReason?: unknown };

/** The link to the older trolling motor, which the phone speaks to itself. */
export interface TrollingMotorState {
  /** By which the motors' records know this phone. */
  phoneId: string | null;
  /**
   * Only `resetTrollingMotor` ends this, by putting the initial state back.
   */
  isResetting: boolean;
  /**
   * True from the request on, before any state of the adapter has come. A failure and the end of
   * the subscription make it false.
   */
  isListeningAdapterState: boolean;
  /** Nothing while it is asked for. */
  bluetoothAdapterState: BluetoothState | null;
  /**
   * The next request to subscribe clears it.
   */
  adapterStateError: unknown;
  /** The `local_id` of a registered motor that this phone is being paired with. */
  pellarLocalIdNeedToPaired: string | null;
  /** How the last search has ended. */
  newTrollingMotor: Search | null;
  /** The `local_id` of the motor whose pages are open. */
  manageDeviceLocalId: string | null;
  /**
   * Every way in which an attempt can end turns this off: connected, disconnected or failed. So
   * does opening the pages of a motor.
   */
  isConnectingManagedDevice: boolean;
  /** Nothing while it is connected, and when that has failed. */
  manageDeviceState: Connection | null;
  /**
   * Why an attempt failed. A connection that ends has its reason in `manageDeviceState` instead.
   */
  manageDeviceError: unknown;
  /**
   * Stays through a transfer and its failure, so the same file is still known for another try. A
   * new download, a cancel and a reset clear it.
   */
  firmwarePath: string | null;
  isDownloadingFirmware: boolean;
  downloadingFirmwareError: unknown;
  /**
   * Kept as it is reported, without a check of its range. Success sets it to 100.
   */
  transferFirmwarePercentage: number;
  /** There once every byte was sent. */
  transferFirmwareResult: Transfer | null;
  transferFirmwareError: unknown;
  /** Milliseconds. There once the motor is ready for the first byte. */
  transferFirmwareCalculateCheckSumTime: number | null;
  /**
   * Comes by an action of its own, apart from `transferFirmwareResult`: that all was sent doesn't
   * mean that the motor accepts it.
   */
  transferFirmwareVerifyResult: Verdict | null;
  /** The address of a motor that installs new firmware. */
  updatingDeviceId: string | null;
  /**
   * Written in the same step that clears `updatingDeviceId`.
   */
  updatingDeviceNewVersion: string | null;
}

/**
 * The fields of a download, cleared as one. Where it is spread it has to come after `...state`, or
 * the old values would win.
 */
const download = { firmwarePath: null, isDownloadingFirmware: false, downloadingFirmwareError: null };
/**
 * The fields of a transfer, cleared as one by a new download, a new transfer, a cancel and the
 * wait for the installation. A field that is added here is cleared in all of these.
 */
const transfer = {
  transferFirmwarePercentage: 0,
  transferFirmwareResult: null,
  transferFirmwareError: null,
  transferFirmwareCalculateCheckSumTime: null,
  transferFirmwareVerifyResult: null,
};
/**
 * The adapter starts as `Unknown` and not as null, because null means that its state is being
 * asked for.
 */
const initialState: TrollingMotorState = {
  phoneId: null,
  isResetting: false,
  isListeningAdapterState: false,
  bluetoothAdapterState: BluetoothState.Unknown,
  adapterStateError: null,
  pellarLocalIdNeedToPaired: null,
  newTrollingMotor: null,
  manageDeviceLocalId: null,
  isConnectingManagedDevice: false,
  manageDeviceState: { isConnected: false, disconnectedTime: null, disconnectedReason: null },
  manageDeviceError: null,
  ...download,
  ...transfer,
  updatingDeviceId: null,
  updatingDeviceNewVersion: null,
};

/**
 * Makes the creator of a failure action. The error goes into the store as it was given, of
 * whatever type, so that readers have to narrow it themselves.
 */
const failure = (type: string) => createAction(type, (error: unknown) => ({ payload: { error } }));

/**
 * Only marks that a reset is under way; all other fields stay until `resetTrollingMotor`.
 */
export const resetTrollingMotorRequest = createAction('TROLLING/RESET_TROLLING_MOTOR_REQUEST');
/**
 * Puts everything back to the start except `phoneId`, which belongs to the phone and not to a
 * motor.
 */
export const resetTrollingMotor = createAction('TROLLING/RESET_TROLLING_MOTOR');

export const subscribeAdapterStateRequest = createAction('TROLLING/SUBSCRIBE_BLUETOOTH_STATE_REQUEST');
export const subscribeAdapterStateFailure = failure('TROLLING/SUBSCRIBE_BLUETOOTH_STATE_FAILURE');
/**
 * The reducer spreads this payload into the state, so its key must be the very name of the state's
 * field. Any further key would end up in the state too.
 */
export const updateAdapterState = createAction(
  'TROLLING/UPDATE_BLUETOOTH_STATE',
  (bluetoothAdapterState: BluetoothState) => ({ payload: { bluetoothAdapterState } }),
);
/**
 * Leaves the last known state of the adapter in place, which may grow old from then on.
 */
export const unSubscribeAdapterState = createAction('TROLLING/UNSUBSCRIBE_BLUETOOTH_STATE');

export const findNewTrollingMotorRequest = createAction('TROLLING/FIND_NEW_TOLLING_MOTOR_REQUEST');
export const findNewTrollingMotorSuccess = createAction(
  'TROLLING/FIND_NEW_TOLLING_MOTOR_SUCCESS',
  (newTrollingMotor: FoundMotor) => ({ payload: { newTrollingMotor } }),
);
export const findNewTrollingMotorFailure = failure('TROLLING/FIND_NEW_TOLLING_MOTOR_FAILURE');
/**
 * Also drops a result that has already come. Afterwards the state looks just as it does while a
 * search runs: `newTrollingMotor` is null in both cases.
 */
export const findNewTrollingMotorStop = createAction('TROLLING/FIND_NEW_TOLLING_MOTOR_STOP');

/**
 * Chooses the motor and forgets how the connection to the one before stood. It doesn't mark the
 * new one as connecting: that takes `manageTrollingMotorConnectRequest`.
 */
export const manageTrollingMotorRequest = createAction(
  'TROLLING/MANAGE_TROLLING_MOTOR_REQUEST',
  (local_id: string) => ({ payload: { local_id } }),
);
/**
 * Names no motor, since `manageDeviceLocalId` keeps the one that `manageTrollingMotorRequest` has
 * set.
 */
export const manageTrollingMotorConnectRequest = createAction(
  'TROLLING/MANAGED_TROLLING_MOTOR_CONNECT_REQUEST',
);
/**
 * Leaves `manageDeviceState` null, not disconnected: there was no connection whose end could have
 * a time.
 */
export const manageTrollingMotorFailure = failure('TROLLING/MANAGED_TROLLING_MOTOR_FAILURE');
export const manageTrollingMotorConnected = createAction(
  'TROLLING/MANAGED_TROLLING_MOTOR_CONNECTED',
  (device: FoundMotor) => ({ payload: { device } }),
);
/** Its first value is the motor's address, whatever the name says. */
export const manageTrollingMotorDisconnected = createAction(
  'TROLLING/MANAGED_TROLLING_MOTOR_DISCONNECTED',
  (local_id: string, error?: unknown) => ({ payload: { local_id, error } }),
);

/**
 * The payload's `phone_id` becomes `phoneId` in the state.
 */
export const setPhoneId = createAction('TROLLING/SET_PHONE_ID', (phone_id: string) => ({
  payload: { phone_id },
}));
/**
 * Null takes the wish to pair back, and leaves the same state as `pairPhoneSuccess`.
 */
export const pairPhone = createAction('TROLLING/PAIR_PHONE_REQUEST', (local_id: string | null) => ({
  payload: { local_id },
}));
export const pairPhoneSuccess = createAction('TROLLING/PAIR_PHONE_SUCCESS');

/**
 * Forgets the path of an earlier file at once, so that `firmwarePath` is null until the new one is
 * there, and stays null if the download fails.
 */
export const downloadFirmwareRequest = createAction('TROLLING/DOWNLOAD_FIRMWARE_REQUEST');
export const downloadFirmwareSuccess = createAction(
  'TROLLING/DOWNLOAD_FIRMWARE_SUCCESS',
  (filePath: string) => ({
    payload: { filePath },
  }),
);
export const downloadFirmwareFailure = failure('TROLLING/DOWNLOAD_FIRMWARE_FAILURE');

/**
 * Clears the last transfer alone; the downloaded file stays known.
 */
export const transferFirmwareRequest = createAction('TROLLING/TRANSFER_FIRMWARE_REQUEST');
/**
 * Sets the percentage to 100 itself, so that it ends full even if the last report said 97. It
 * means sent, not accepted: `hasTakenFirmware` needs a good verdict as well.
 */
export const transferFirmwareSuccess = createAction(
  'TROLLING/TRANSFER_FIRMWARE_SUCCESS',
  (result: Transfer) => ({
    payload: { result },
  }),
);
/**
 * The percentage stays where the transfer broke off, until the next request puts it back to 0.
 */
export const transferFirmwareFailure = failure('TROLLING/TRANSFER_FIRMWARE_FAILURE');
export const transferFirmwarePercentage = createAction(
  'TROLLING/TRANSFER_FIRMWARE_PERCENTAGE',
  (percentage: number) => ({ payload: { percentage } }),
);
/**
 * Drops the path of the downloaded file along with the transfer, so that another try begins with a
 * download.
 */
export const transferFirmwareCancel = createAction('TROLLING/TRANSFER_FIRMWARE_CANCEL');
/**
 * Sets the time that `isFirmwareChecksumCalculated` looks for; until then it is null.
 */
export const transferFirmwareEndCalculateCheckSum = createAction(
  'TROLLING/TRANSFER_FIRMWARE_END_CALCULATE_CHECKSUM',
  (time: number) => ({ payload: { time } }),
);
/**
 * This creator and `transferFirmwarePercentage` have the same names as the fields that they fill.
 * An import from here gives the action, not the value.
 */
export const transferFirmwareVerifyResult = createAction(
  'TROLLING/TRANSFER_FIRMWARE_VERIFY_RESULT',
  (result: Verdict) => ({ payload: { result } }),
);
/** The motor installs what it has got, and restarts. */
export const waitingFirmwareUpdatingRequest = createAction(
  'TROLLING/WAITING_FIRMWARE_UPDATING_REQUEST',
  (deviceId: string) => ({ payload: { deviceId } }),
);
/** With the version that it has now. */
export const waitingFirmwareUpdatingSuccess = createAction(
  'TROLLING/WAITING_FIRMWARE_UPDATING_SUCCESS',
  (result: string) => ({ payload: { result } }),
);

/**
 * Each case returns a new object instead of changing the draft that it gets. Within one, later
 * spreads and fields win: `downloadFirmwareRequest` has to set `isDownloadingFirmware` after
 * `...download`, which would make it false again.
 */
export const trollingMotorReducer = createReducer(initialState, (builder) => {
  // Every case has an action type of its own, so their order doesn't matter. Any other action
  // leaves the state as it is.
  builder
    .addCase(resetTrollingMotorRequest, (state) => ({ ...state, isResetting: true }))
    .addCase(resetTrollingMotor, ({ phoneId }) => ({ ...initialState, phoneId }))

    .addCase(subscribeAdapterStateRequest, (state) => ({
      ...state,
      isListeningAdapterState: true,
      bluetoothAdapterState: null,
      adapterStateError: null,
    }))
    .addCase(subscribeAdapterStateFailure, (state, { payload }) => ({
      ...state,
      isListeningAdapterState: false,
      adapterStateError: payload.error,
    }))
    .addCase(updateAdapterState, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(unSubscribeAdapterState, (state) => ({ ...state, isListeningAdapterState: false }))

    .addCase(findNewTrollingMotorRequest, (state) => ({ ...state, newTrollingMotor: null }))
    .addCase(findNewTrollingMotorSuccess, (state, { payload }) => ({
      ...state,
      newTrollingMotor: { success: true, device: payload.newTrollingMotor },
    }))
    .addCase(findNewTrollingMotorFailure, (state, { payload }) => ({
      ...state,
      newTrollingMotor: { success: false, error: payload.error },
    }))
    .addCase(findNewTrollingMotorStop, (state) => ({ ...state, newTrollingMotor: null }))

    .addCase(manageTrollingMotorRequest, (state, { payload }) => ({
      ...state,
      manageDeviceLocalId: payload.local_id,
      isConnectingManagedDevice: false,
      manageDeviceState: null,
      manageDeviceError: null,
    }))
    .addCase(manageTrollingMotorConnectRequest, (state) => ({
      ...state,
      isConnectingManagedDevice: true,
      manageDeviceState: null,
      manageDeviceError: null,
    }))
    .addCase(manageTrollingMotorFailure, (state, { payload }) => ({
      ...state,
      manageDeviceError: payload.error,
      isConnectingManagedDevice: false,
      manageDeviceState: null,
    }))
    .addCase(manageTrollingMotorConnected, (state, { payload }) => ({
      ...state,
      isConnectingManagedDevice: false,
      manageDeviceState: { isConnected: true, device: payload.device },
    }))
    .addCase(manageTrollingMotorDisconnected, (state, { payload }) => ({
      ...state,
      isConnectingManagedDevice: false,
      manageDeviceState: {
        isConnected: false,
        disconnectedTime: new Date(),
        disconnectedReason: payload.error,
      },
    }))

    .addCase(downloadFirmwareRequest, (state) => ({
      ...state,
      ...download,
      // Else the failure of the last one would be shown meanwhile.
      ...transfer,
      isDownloadingFirmware: true,
    }))
    .addCase(downloadFirmwareSuccess, (state, { payload }) => ({
      ...state,
      isDownloadingFirmware: false,
      firmwarePath: payload.filePath,
    }))
    .addCase(downloadFirmwareFailure, (state, { payload }) => ({
      ...state,
      isDownloadingFirmware: false,
      downloadingFirmwareError: payload.error,
    }))
    .addCase(transferFirmwareRequest, (state) => ({ ...state, ...transfer }))
    .addCase(transferFirmwareSuccess, (state, { payload }) => ({
      ...state,
      transferFirmwarePercentage: 100,
      transferFirmwareResult: payload.result,
    }))
    .addCase(transferFirmwareFailure, (state, { payload }) => ({
      ...state,
      transferFirmwareError: payload.error,
    }))
    .addCase(transferFirmwarePercentage, (state, { payload }) => ({
      ...state,
      transferFirmwarePercentage: payload.percentage,
    }))
    .addCase(transferFirmwareCancel, (state) => ({ ...state, ...download, ...transfer }))
    .addCase(transferFirmwareEndCalculateCheckSum, (state, { payload }) => ({
      ...state,
      transferFirmwareCalculateCheckSumTime: payload.time,
    }))
    .addCase(transferFirmwareVerifyResult, (state, { payload }) => ({
      ...state,
      transferFirmwareVerifyResult: payload.result,
    }))
    .addCase(waitingFirmwareUpdatingRequest, (state, { payload }) => ({
      ...state,
      ...transfer,
      updatingDeviceId: payload.deviceId,
    }))
    .addCase(waitingFirmwareUpdatingSuccess, (state, { payload }) => ({
      ...state,
      updatingDeviceId: null,
      updatingDeviceNewVersion: payload.result,
    }))

    .addCase(setPhoneId, (state, { payload }) => ({ ...state, phoneId: payload.phone_id }))
    .addCase(pairPhone, (state, { payload }) => ({ ...state, pellarLocalIdNeedToPaired: payload.local_id }))
    .addCase(pairPhoneSuccess, (state) => ({ ...state, pellarLocalIdNeedToPaired: null }));
});
