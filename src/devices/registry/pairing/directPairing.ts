import { createAction } from '@reduxjs/toolkit';
import { URLS } from '@/core/config';
import { errorMessageOf } from '@/core/errorMessage';
import { createListReducer } from '@/core/items/listReducer';
import { devWarn } from '@/core/liveLog/developmentLog';
import { HTTP_METHODS, type HttpMethod } from '@/core/rest';
import { pathSegment } from '@/core/rest/pathSegment';
import type { AppThunk, RootState } from '@/core/store/types';
import { platform } from '@/platform';
import {
  getDevicePairKey,
  type PairedIds,
  type Pairing,
  type Pairings,
  withoutPairing,
  withPairing,
} from './pairingState';

// Developers pair any device with any account, at once and without the outbox.

/** The token stays out of the actions: reports take them along. */
const withIds = (prefix: string) => {
  const phase = (name: string) =>
    createAction(`${prefix}/${name}`, ({ quarn_id, deviceId }: PairedIds, error?: string) => ({
      payload: undefined,
      meta: { arg: { quarn_id, deviceId } },
      error: error === undefined ? undefined : { message: error },
    }));
  return { pending: phase('pending'), fulfilled: phase('fulfilled'), rejected: phase('rejected') };
};
const pairing = withIds('DevicePair/pairDevice');
const unpairing = withIds('DevicePair/unpairDevice');

const initialState: Pairings = {};

const DevicePair = createListReducer(initialState, (on) => {
  on(pairing.pending, (state, { meta }) => withPairing(state, meta.arg, { loading: 'Pairing' }));
  on(pairing.fulfilled, (state, { meta }) =>
    withPairing(state, meta.arg, { pairedAt: new Date().toISOString() }),
  );
  on(pairing.rejected, (state, { meta, error }) =>
    withPairing(state, meta.arg, { loading: 'Pairing', error: error?.message }),
  );

  /** Only what was paired can be unpaired. */
  const unpaired = (state: Pairings, ids: PairedIds, change: Pairing): Pairings => {
    const pairedAt = state[getDevicePairKey(ids)]?.pairedAt;
    return pairedAt ? withPairing(state, ids, { pairedAt, loading: 'Unpairing', ...change }) : state;
  };
  on(unpairing.pending, (state, { meta }) => unpaired(state, meta.arg, {}));
  on(unpairing.fulfilled, (state, { meta }) => withoutPairing(state, meta.arg));
  on(unpairing.rejected, (state, { meta, error }) => unpaired(state, meta.arg, { error: error?.message }));
});
export const devicePairReducerSlice = { DevicePair };

export const getPairDevices = (state: RootState) => state.DevicePair;
const getDirectPairing = (state: RootState, ids: PairedIds): Pairing | undefined =>
  getPairDevices(state)[getDevicePairKey(ids)];
const getIsDevicePairedWithQuarnAccount = (state: RootState, ids: PairedIds) =>
  Boolean(getDirectPairing(state, ids)?.pairedAt);
export const getDevicePairingError = (state: RootState, ids: PairedIds) =>
  getDirectPairing(state, ids)?.error;

const MEANINGS: Partial<Record<HttpMethod, Partial<Record<number, string>>>> = {
  POST: {
    403: 'Forbidden - the userId in the path does not match QUARN userId',
    404: 'Not Found - device or userId not provided or empty',
    409: 'Conflict - device is already paired to another user',
  },
  DELETE: {
    400: 'Bad Request - deviceId not provided or empty',
    403: 'Forbidden - device is not paired to this user',
    404: 'Not Found - device does not exist',
  },
};

interface Access extends PairedIds {
  /** Of the account. */
  token: string;
}

const callNetworkRequest = async (url: string, method: HttpMethod, token: string) => {
  try {
    const { status } = await platform().http(url, { method, headers: { Authorization: `Bearer ${token}` } });
    return status;
  } catch (error) {
    devWarn('callNetworkRequest:', errorMessageOf(error));
    throw error;
  }
};

const ask = async (method: HttpMethod, { quarn_id, deviceId, token }: Access) => {
  const address = `${URLS.DEVICE_PAIRING}/devices/devices/${pathSegment(deviceId)}/users/${pathSegment(quarn_id)}`;
  const status = await callNetworkRequest(address, method, token);
  if (status < 200 || status >= 300) {
    throw new Error(MEANINGS[method]?.[status] ?? `unknown error status ${status}`);
  }
};

const inPhases =
  (phases: ReturnType<typeof withIds>, method: HttpMethod, isDue: (wasPaired: boolean) => boolean) =>
  (access: Access): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const wasPaired = getIsDevicePairedWithQuarnAccount(getState(), access);
    dispatch(phases.pending(access));
    try {
      if (isDue(wasPaired)) {
        await ask(method, access);
      }
      dispatch(phases.fulfilled(access));
    } catch (error) {
      dispatch(phases.rejected(access, errorMessageOf(error)));
    }
  };

export const pairDevice = inPhases(pairing, HTTP_METHODS.POST, (wasPaired) => !wasPaired);
export const unpairDevice = inPhases(unpairing, HTTP_METHODS.DELETE, (wasPaired) => wasPaired);
