import { isClientId } from '@/core/ids';
import { HTTP_METHODS } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk, RootState } from '@/core/store/types';
import type { RegisteredDevice } from '../device/registeredDevice';
import {
  ConnectedDevicesActionTypes,
  getDevicesFailure,
  getDevicesRequest,
  getDevicesSuccess,
} from './deviceActions';
import { postDevice, putDevice, waitingIn } from './deviceOperations';
import { callGetDevices, forgetGiven } from './devicesCloud';
import { isSameDevice, joined } from './knownUnit';
import { getAllDevices } from './registrySelectors';
import { getBLEAddressMappedPhoneId } from './trollingMotors';

const { POST_DEVICE_REQUEST, DELETE_DEVICE_REQUEST } = ConnectedDevicesActionTypes;

const nameOf = ({ device_name = '' }: RegisteredDevice) => device_name.toLowerCase();

/** Both copies of the user's devices in one list, and what the cloud lacks. */
const merged = (
  state: RootState,
  before: readonly RegisteredDevice[],
  /** Whose deletion waited when the cloud was asked. */
  leaving: ReadonlySet<unknown>,
  cloud: readonly RegisteredDevice[],
  phoneId: string,
) => {
  const ours = getAllDevices(state);
  const sameIn = (list: readonly RegisteredDevice[], device: RegisteredDevice) =>
    list.find((other) => isSameDevice(device, other));
  const [posting, deleting] = [POST_DEVICE_REQUEST, DELETE_DEVICE_REQUEST].map((type) =>
    waitingIn(state, type),
  );
  const isDeleted = (device: RegisteredDevice) =>
    deleting?.has(device.local_id) ||
    // The registration of a deleted one may still be under way, and so may a list from before its deletion.
    ((posting?.has(device.local_id) ||
      leaving.has(device.local_id) ||
      sameIn(before, device) !== undefined) &&
      !sameIn(ours, device));
  /** What waits goes out as the device is by then. */
  const isDue = ({ local_id }: RegisteredDevice) => !posting?.has(local_id);
  const theirs = cloud.filter((device) => !isDeleted(device));

  const onlyHere = ours.filter(
    (device, index) =>
      !sameIn(theirs, device) && ours.findIndex(({ local_id }) => local_id === device.local_id) === index,
  );
  const created = onlyHere.filter(({ _id }) => isClientId(_id));
  const registering = waitingIn(state, POST_DEVICE_REQUEST, HTTP_METHODS.POST);
  // The cloud has it since it was asked. What it knew before, another device has deleted, unless it is registered anew.
  const arrived = onlyHere.filter(
    ({ _id, local_id }) =>
      !isClientId(_id) && (registering.has(local_id) || !before.some((device) => device._id === _id)),
  );
  const shared = ours.flatMap((device) => {
    const copy = sameIn(theirs, device);
    return copy ? joined(device, copy, phoneId) : [];
  });
  const news = theirs.filter((device) => !sameIn(ours, device));
  const newer = shared.filter(({ isNews }) => isNews).map(({ device }) => device);
  const older = shared.filter(({ isNews }) => !isNews).map(({ device }) => device);
  return {
    devices: [...newer, ...older, ...news, ...created, ...arrived]
      // Until its first fetch, a phone with an earlier version kept a reset unit under both codes.
      .filter(({ _id }, place, all) => all.findIndex((device) => device._id === _id) === place)
      .sort((one, other) => nameOf(one).localeCompare(nameOf(other))),
    toPost: created.filter(isDue),
    toPut: newer.filter(isDue),
  };
};

/** Brings the cloud's list, lays the newer of both copies over the other, and sends what the cloud lacks. */
export const getDevices = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isSameUser = rememberUser(getState);
  const before = getAllDevices(getState());
  const leaving = waitingIn(getState(), DELETE_DEVICE_REQUEST);
  dispatch(getDevicesRequest());
  try {
    const cloud = await callGetDevices(getUserToken(getState()));
    const phoneId = await getBLEAddressMappedPhoneId();
    if (isSameUser()) {
      const { devices, toPost, toPut } = merged(getState(), before, leaving, cloud, phoneId);
      const known = new Set([...cloud, ...devices].map(({ _id }) => _id));
      for (const device of getAllDevices(getState())) {
        if (!known.has(device._id)) dispatch(forgetGiven(device));
      }
      for (const device of toPost) {
        dispatch(postDevice(device));
      }
      for (const device of toPut) {
        dispatch(putDevice(device));
      }
      dispatch(getDevicesSuccess(devices));
    }
  } catch (error) {
    if (isSameUser()) {
      dispatch(getDevicesFailure(error));
    }
  }
};
