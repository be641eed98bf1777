import type { UnknownAction } from '@reduxjs/toolkit';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { redact } from '@/core/telemetry/redact';
import { decodeDeviceCode } from '@/devices/device/deviceCode';
import {
  DEVICE_CONNECTION_TYPE_BLE,
  DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
  DEVICE_TYPE_PELLAR,
} from '@/devices/device/vocabulary';
import { findingTrollingMotor } from '@/devices/link/motors/trollingMotorSelectors';
import { getCancelReason, getConnectionFlowId, getDeviceType } from '@/devices/registry/addingState';
import { getConnectedDeviceForUpdate } from '@/devices/updates/softwareUpdates';
import { isRecord } from '@/platform/isRecord';
import { EVENTS } from './eventNames';
import { type EventMapEntry, type EventParams, getPayload } from './eventRow';
import { copied, errorAs, row, screenParams, screenRow } from './rows';
import { REDUX_ACTIONS, REDUX_VALUES } from './vocabulary';

const recordOf = (value: unknown): EventParams => (isRecord(value) ? value : {});

const addConnectedDeviceParams = (_action: UnknownAction, state: RootState): EventParams => ({
  add_connected_device_flow: getConnectionFlowId(state),
  add_connected_device_type: getDeviceType(state),
});

/** Nothing of a device that has been removed meanwhile. */
const deviceDetailsForId = (state: RootState, id: unknown): EventParams => {
  const device = typeof id === 'string' ? getConnectedDeviceForUpdate(id, state) : undefined;
  return device
    ? {
        model: device.properties.model,
        brand: device.properties.brand,
        device_software_version: device.device_software_version,
      }
    : {};
};

const deviceParams = (action: UnknownAction, state: RootState) =>
  deviceDetailsForId(state, getPayload(action).id);

const vyxSoftwareUpdateActionParams = (action: UnknownAction, state: RootState): EventParams => ({
  ...deviceParams(action, state),
  ...getPayload(action),
});

const serialNumberOf = ({ serial_number, device_id }: EventParams) => {
  const code = typeof device_id === 'string' ? decodeDeviceCode(device_id) : undefined;
  return serial_number || code?.serialNumber.toString();
};

/** The screen may know how to enter the unit's network. That is nobody else's business. */
const registeredDeviceParams = (action: UnknownAction, state: RootState): EventParams => {
  const params = screenParams(action);
  return {
    add_connected_device_type: addConnectedDeviceParams(action, state).add_connected_device_type,
    ...recordOf(redact(params)),
    serial_number: serialNumberOf(params),
  };
};

const addTMDeviceRegisterSuccessedParams = (_action: UnknownAction, state: RootState): EventParams => {
  const { serialNumber, firmwareVersion } = findingTrollingMotor(state) ?? {};
  return {
    type: DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
    serial_number: serialNumber,
    device_software_version: firmwareVersion,
    connection_type: DEVICE_CONNECTION_TYPE_BLE,
    device_type_id: DEVICE_TYPE_PELLAR,
  };
};

/** Everything on board that the application connects to. */
export const DEVICE_ROWS: readonly EventMapEntry[] = [
  row(REDUX_ACTIONS.ADD_DEVICE_START, EVENTS.ADD_DEVICE_FUNNEL.STEP0, addConnectedDeviceParams),
  row(REDUX_ACTIONS.ADD_DEVICE_SET_DETAILS, EVENTS.ADD_DEVICE_FUNNEL.STEP2, addConnectedDeviceParams),
  row(REDUX_ACTIONS.ADD_DEVICE_SET_GIVEN_NAME, EVENTS.ADD_DEVICE_FUNNEL.STEP3, addConnectedDeviceParams),
  row(REDUX_ACTIONS.ADD_DEVICE_CANCEL, EVENTS.ADD_DEVICE_FUNNEL.STEP2_FAIL, (action, state) => ({
    ...addConnectedDeviceParams(action, state),
    add_connected_device_cancel_reason: getCancelReason(state),
  })),
  row(REDUX_ACTIONS.ADD_DEVICE_SUCCESS, EVENTS.ADD_DEVICE_FUNNEL.STEP4, addConnectedDeviceParams),
  row(REDUX_ACTIONS.ADD_DEVICE_FAILED, EVENTS.ADD_DEVICE_FUNNEL.STEP4_FAIL, addConnectedDeviceParams),

  screenRow(
    REDUX_VALUES.ADD_MFD_DEVICE_FIND_QR_CODE_SCREEN,
    EVENTS.ADD_DEVICE_FUNNEL.STEP1,
    addConnectedDeviceParams,
  ),
  screenRow(
    REDUX_VALUES.ADD_MFD_BY_DEEP_LINK_SCREEN,
    EVENTS.ADD_MFD_DEVICE.VIEWED_REGISTRATION_DEEP_LINK_CONTAINER,
    (_action, state) => ({ link_context: getIsLoggedIn(state) ? 'Deep link' : 'Deferred link' }),
  ),
  screenRow(
    REDUX_VALUES.ADD_MFD_REGISTRATION_SUCCESS_SCREEN,
    EVENTS.ADD_MFD_DEVICE.VIEWED_REGISTRATION_SUCCESS,
    registeredDeviceParams,
  ),
  screenRow(
    REDUX_VALUES.ADD_MFD_WIFI_CONNECTION_FAILED_SCREEN,
    EVENTS.ADD_MFD_DEVICE.VIEWED_REGISTER_MFD_WIFI_CONNECTION_FAILED_SCREEN,
    addConnectedDeviceParams,
  ),
  screenRow(
    REDUX_VALUES.ADD_MFD_WIFI_CONNECTING_SCREEN,
    EVENTS.ADD_MFD_DEVICE.VIEWED_REGISTER_MFD_WIFI_CONNECTING_SCREEN,
    addConnectedDeviceParams,
  ),

  row(REDUX_ACTIONS.VYX_OFFLINE_MFD_WRNT_SYNC_START, EVENTS.VYX_OFFLINE_MFD_WRNT_SYNC.START, deviceParams),
  row(
    REDUX_ACTIONS.VYX_OFFLINE_MFD_WRNT_SYNC_COMPLETED,
    EVENTS.VYX_OFFLINE_MFD_WRNT_SYNC.COMPLETED,
    deviceParams,
  ),
  row(REDUX_ACTIONS.VYX_OFFLINE_MFD_WRNT_SYNC_ERROR, EVENTS.VYX_OFFLINE_MFD_WRNT_SYNC.ERROR, deviceParams),
  row(
    REDUX_ACTIONS.VYX_OFFLINE_MFD_WRNT_SYNC_ADD_RECORD,
    EVENTS.VYX_OFFLINE_MFD_WRNT_SYNC.ADD_RECORD,
    (action, state) => deviceDetailsForId(state, recordOf(getPayload(action).record).mfdId),
  ),

  row(
    REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_START,
    EVENTS.VYX_SOFTWARE_UPDATE.START,
    vyxSoftwareUpdateActionParams,
  ),
  row(
    REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_DOWNLOAD_START,
    EVENTS.VYX_SOFTWARE_UPDATE.DOWNLOAD_START,
    vyxSoftwareUpdateActionParams,
  ),
  row(
    REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_DOWNLOAD_SUCCEEDED,
    EVENTS.VYX_SOFTWARE_UPDATE.DOWNLOAD_SUCCEEDED,
    vyxSoftwareUpdateActionParams,
  ),
  row(
    REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_DOWNLOAD_FAILED,
    EVENTS.VYX_SOFTWARE_UPDATE.DOWNLOAD_FAILED,
    vyxSoftwareUpdateActionParams,
  ),
  row(REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_TRANSFER_START, EVENTS.VYX_SOFTWARE_UPDATE.TRANSFER_STARTED),
  row(REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_TRANSFER_SUCCEEDED, EVENTS.VYX_SOFTWARE_UPDATE.TRANSFER_SUCCEEDED),
  row(REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_TRANSFER_FAILED, EVENTS.VYX_SOFTWARE_UPDATE.TRANSFER_FAILED),
  row(REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_COMPLETED, EVENTS.VYX_SOFTWARE_UPDATE.COMPLETED),
  row(REDUX_ACTIONS.VYX_SOFTWARE_UPDATE_CANCELLED, EVENTS.VYX_SOFTWARE_UPDATE.CANCEL, (action, state) => ({
    ...deviceParams(action, state),
    ...copied({ reason: 'reason' })(action),
  })),
  screenRow(REDUX_VALUES.VYX_SOFTARE_UPDATE_INSERT_SD_CARD_SCREEN, EVENTS.VYX_SOFTWARE_UPDATE.NO_SD_CARD),

  row(
    REDUX_ACTIONS.OTA_UPDATE_NOTIFICATION_NOTIFIED,
    EVENTS.OTA_UPDATE_NOTIFICATION_FUNNEL.UPDATE_NOTIFIED,
    getPayload,
  ),
  row(
    REDUX_ACTIONS.OTA_UPDATE_NOTIFICATION_CLICKED,
    EVENTS.OTA_UPDATE_NOTIFICATION_FUNNEL.UPDATE_NOTIFICATION_CLICKED,
    getPayload,
  ),
  row(
    REDUX_ACTIONS.OTA_UPDATE_NOTIFICATION_DOWNLOAD_INITIATED,
    EVENTS.OTA_UPDATE_NOTIFICATION_FUNNEL.UPDATE_DOWNLOAD_INITIATED,
    getPayload,
  ),

  screenRow(REDUX_VALUES.TROLLING_MOTOR_ADDING_START_SCREEN, EVENTS.FUNNEL_TM_ADDING.STARTED),
  screenRow(
    REDUX_VALUES.TROLLING_MOTOR_ADDING_INSTRUCTION1_SCREEN,
    EVENTS.FUNNEL_TM_ADDING.INSTRUCTION1_VIEWED,
  ),
  screenRow(
    REDUX_VALUES.TROLLING_MOTOR_ADDING_INSTRUCTION2_SCREEN,
    EVENTS.FUNNEL_TM_ADDING.INSTRUCTION2_VIEWED,
  ),
  screenRow(REDUX_VALUES.TROLLING_MOTOR_ADDING_SCANNING_SCREEN, EVENTS.FUNNEL_TM_ADDING.SCAN_START),
  row(REDUX_ACTIONS.TM_SCAN_FAILURE, EVENTS.FUNNEL_TM_ADDING.SCAN_FAILURE, errorAs('scanError')),
  row(
    REDUX_ACTIONS.TM_SCAN_SUCCEEDED,
    EVENTS.FUNNEL_TM_ADDING.SCANNED,
    copied({ newTrollingMotor: 'newTrollingMotor' }),
  ),
  // Every device that is added passes here, not motors alone.
  row(REDUX_ACTIONS.DEVICE_POST_REQUEST, EVENTS.FUNNEL_TM_ADDING.NAME_SET),
  row(REDUX_ACTIONS.DEVICE_POST_FAILURE, EVENTS.FUNNEL_TM_ADDING.POST_FAILURE, errorAs('postError')),
  screenRow(
    REDUX_VALUES.TROLLING_MOTOR_ADDING_SUCCESS_SCREEN,
    EVENTS.FUNNEL_TM_ADDING.SUCCESS,
    addTMDeviceRegisterSuccessedParams,
  ),

  screenRow(REDUX_VALUES.TROLLING_MOTOR_UPDATE_START_SCREEN, EVENTS.FUNNEL_TM_UPDATE_FW.STARTED),
  row(REDUX_ACTIONS.TM_FW_DOWNLOAD_START, EVENTS.FUNNEL_TM_UPDATE_FW.DOWNLOAD_START),
  row(REDUX_ACTIONS.TM_FW_DOWNLOAD, EVENTS.FUNNEL_TM_UPDATE_FW.DOWNLOADED),
  row(
    REDUX_ACTIONS.TM_FW_DOWNLOAD_FAILURE,
    EVENTS.FUNNEL_TM_UPDATE_FW.DOWNLOAD_FAILURE,
    errorAs('downloadError'),
  ),
  row(REDUX_ACTIONS.TM_FW_TRANSFER_START, EVENTS.FUNNEL_TM_UPDATE_FW.TRANSFER_STARTED),
  row(REDUX_ACTIONS.TM_FW_TRANSFER_CANCEL, EVENTS.FUNNEL_TM_UPDATE_FW.TRANSFER_CANCELLED),
  row(
    REDUX_ACTIONS.TM_FW_TRANSFER_FINISH,
    EVENTS.FUNNEL_TM_UPDATE_FW.TRANSFER_FINISH,
    copied({ transferResult: 'result' }),
  ),
  row(
    REDUX_ACTIONS.TM_FW_TRANSFER_FAILURE,
    EVENTS.FUNNEL_TM_UPDATE_FW.TRANSFER_FAILURE,
    errorAs('transferError'),
  ),
  row(
    REDUX_ACTIONS.TM_FW_RECEIVE_VERIFICATION,
    EVENTS.FUNNEL_TM_UPDATE_FW.TRANSFER_VERIFIED,
    copied({ verifyResult: 'result' }),
  ),
  screenRow(REDUX_VALUES.TROLLING_MOTOR_UPDATE_SUCCESS_SCREEN, EVENTS.FUNNEL_TM_UPDATE_FW.SUCCESS),

  row(REDUX_ACTIONS.MFD_MIRRORING_START, EVENTS.MFD_MIRRORING.START, copied({ sessionId: 'sessionId' })),
  row(REDUX_ACTIONS.MFD_MIRRORING_STOP, EVENTS.MFD_MIRRORING.STOP, copied({ sessionId: 'sessionId' })),
];
