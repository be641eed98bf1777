import { isClientId, localGuid } from '@/core/ids';
import type { OfflineEffect } from '@/core/outbox/queuedChange';
import type { HttpMethod } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk, RootState } from '@/core/store/types';
import { isLostNetwork } from '@/platform/http/lostNetwork';
import { isRecord } from '@/platform/isRecord';
import { tell } from '@/ui/modals/tell';
import { changed, refreshed } from '../device/changeTimes';
import { isSameProcessor } from '../device/lorvexCode';
import type { RegisteredDevice } from '../device/registeredDevice';
import {
  ConnectedDevicesActionTypes,
  deleteDeviceRequest,
  deleteDeviceRollback,
  deleteDeviceSuccess,
  postDeviceFailure,
  postDeviceRequest,
  postDeviceRollback,
  postDeviceSuccess,
} from './deviceActions';
import { deleteDeviceEffect, deleteDeviceOwner, postDeviceEffect, postDeviceOwner } from './devicesCloud';
import { getAllDeviceAuthentications, getAllDevices, getDeviceById } from './registrySelectors';

const { POST_DEVICE_REQUEST, POST_DEVICE_SUCCESS, DELETE_DEVICE_REQUEST } = ConnectedDevicesActionTypes;

/** A unit that was reset has another code, and is the same device to the cloud. */
const isOther =
  ({ _id, local_id }: RegisteredDevice) =>
  (device: RegisteredDevice) =>
    device.local_id !== local_id && device._id !== _id;

/** What is sent is made when its turn has come. */
const withoutBody = ({ url, opts: { body, ...opts } }: OfflineEffect): OfflineEffect => ({ url, opts });

const queued = (device: RegisteredDevice, devices: RegisteredDevice[], state: RootState, sent = device) =>
  postDeviceRequest(devices, device, {
    offline: {
      effect: withoutBody(postDeviceEffect(sent, getUserToken(state))),
      commit: { type: POST_DEVICE_SUCCESS },
      rollback: postDeviceRollback(device.local_id),
    },
  });

/** Shows a device at once, and brings it to the cloud. */
export const postDevice =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    dispatch(queued(device, [device, ...getAllDevices(state).filter(isOther(device))], state));
  };

/** The same for what the user registers now, known or not: another phone may have removed it, or have registered it, too. */
export const registerDevice =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const devices = [device, ...getAllDevices(state).filter(isOther(device))];
    dispatch(queued(device, devices, state, { ...device, _id: localGuid() }));
  };

/** Brings a device to the cloud that was made here, unless it is on its way there. */
export const postMissingDevice =
  (localId: string): AppThunk =>
  (dispatch, getState) => {
    const device = getDeviceById(getState(), localId);
    if (device && isClientId(device._id) && !waitingIn(getState(), POST_DEVICE_REQUEST).has(localId)) {
      dispatch(postDevice(device));
    }
  };

const withLast = (state: RootState, device: RegisteredDevice) => [
  ...getAllDevices(state).filter(isOther(device)),
  device,
];

/** Changes a device here and in the cloud. One that the cloud doesn't know yet goes there as it is by then. */
export const putDevice =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const devices = withLast(state, device);
    dispatch(isClientId(device._id) ? postDeviceSuccess(devices) : queued(device, devices, state));
  };

/** Changes a device on this phone alone. */
export const upsertDevice =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    dispatch(postDeviceSuccess(withLast(getState(), device)));
  };

const keepAs =
  (stamp: (device: RegisteredDevice) => RegisteredDevice) =>
  (device: RegisteredDevice): AppThunk =>
  (dispatch) => {
    try {
      dispatch(upsertDevice(stamp(device)));
    } catch (error) {
      dispatch(postDeviceFailure(error));
    }
  };

/** Changes a device here, as its user has wished. */
export const updateDevice = keepAs(changed);

/** The same for what the phone has found out by itself. */
export const refreshDevice = keepAs(refreshed);

/** The devices whose change of this kind, and by this method, still waits for the cloud. */
export const waitingIn = ({ offline }: RootState, type: string, method?: HttpMethod) =>
  new Set(
    offline.outbox
      .filter((change) => change.type === type)
      .filter(({ meta }) => !method || meta.offline.effect.opts.method === method)
      .map(({ payload }) => payload?.local_id),
  );

const deletion = (device: RegisteredDevice, state: RootState, commit = deleteDeviceSuccess(device)) =>
  deleteDeviceRequest(
    getAllDevices(state).filter(isOther(device)),
    getAllDeviceAuthentications(state).filter(
      ({ registeredDeviceID }) =>
        registeredDeviceID !== device.local_id &&
        !isSameProcessor(registeredDeviceID, device.serial_number ?? ''),
    ),
    device,
    {
      offline: {
        effect: deleteDeviceEffect(device, getUserToken(state)),
        commit,
        rollback: deleteDeviceRollback(device),
      },
    },
  );

/** Takes a device away. What only this phone has of it needs no request; what waits for the cloud isn't due any more. */
export const deleteDevice =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    dispatch(
      isClientId(device._id) ? deleteDeviceSuccess(undefined, device.local_id) : deletion(device, getState()),
    );
  };

/** Takes a device out of the cloud that isn't here any more, and was never paired. */
export const deleteFromCloud =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // What waits may be about an earlier record of it, which another phone has removed.
    const isLeaving = state.offline.outbox.some(
      ({ type, payload }) => type === DELETE_DEVICE_REQUEST && payload?._id === device._id,
    );
    if (!isLeaving) {
      dispatch(deletion(device, state, deleteDeviceSuccess()));
    }
  };

/** Registers the user as the owner of a product, or no longer. */
export const setDeviceOwner =
  (device: RegisteredDevice, remove = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    try {
      await (remove ? deleteDeviceOwner : postDeviceOwner)(device.local_id, getUserToken(getState()));
      // It may have got another name meanwhile, or have gone.
      const listed = getDeviceById(getState(), device.local_id);
      if (listed && isSameUser()) {
        dispatch(upsertDevice({ ...listed, has_owner: !remove, current_user_is_owner: !remove }));
      }
    } catch (error) {
      const message = isRecord(error) && typeof error.message === 'string' ? error.message : '';
      const title = 'something_went_wrong';
      dispatch(
        tell(
          // Nobody has said anything then: the message isn't in the user's words.
          isLostNetwork(error)
            ? { title, description: 'something_went_wrong_advanced' }
            : { title, priorityDescription: message || 'No error description trying to set device owner.' },
        ),
      );
    }
  };
