import { select } from 'typed-redux-saga';
import { answered } from '@/core/items/listReducer';
import type { Commit } from '@/core/outbox/queuedChange';
import { store } from '@/core/store/holder';
import { takeEvery } from '@/core/tasks/guarded';
import { ConnectedDevicesActionTypes } from './deviceActions';
import { deleteFromCloud } from './deviceOperations';
import { isSameDevice } from './knownUnit';
import { isDevice } from './registeredDevicesState';
import { getAllDevices } from './registrySelectors';

/** What the user has deleted while its registration was under way has come to the cloud all the same. */
function* endRegistration({ payload, meta }: Commit<unknown>) {
  const devices = yield* select(getAllDevices);
  if (meta?.success && isDevice(payload) && !devices.some((device) => isSameDevice(device, payload))) {
    store().dispatch(deleteFromCloud(payload));
  }
}

export function* deletedMeanwhileSaga() {
  yield* takeEvery(answered<unknown>(ConnectedDevicesActionTypes.POST_DEVICE_SUCCESS).match, endRegistration);
}
