import { select, takeEvery } from 'typed-redux-saga';
import { answered } from '@/core/items/listReducer';
import type { Commit } from '@/core/outbox/queuedChange';
import { store } from '@/core/store/holder';
import { guarded } from '@/core/tasks/guarded';
import { ConnectedDevicesActionTypes } from './deviceActions';
import { deleteFromCloud } from './deviceOperations';
import { isDevice } from './registeredDevicesState';
import { getDeviceById } from './registrySelectors';

/** What the user has deleted while its registration was under way has come to the cloud all the same. */
function* endRegistration({ payload, meta }: Commit<unknown>) {
  const isDeleted = meta?.success && isDevice(payload) && !getDeviceById(yield* select(), payload.local_id);
  if (isDeleted) {
    store().dispatch(deleteFromCloud(payload));
  }
}

export function* deletedMeanwhileSaga() {
  yield* takeEvery(
    answered<unknown>(ConnectedDevicesActionTypes.POST_DEVICE_SUCCESS).match,
    guarded(endRegistration),
  );
}
