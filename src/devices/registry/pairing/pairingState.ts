import { type Action, createAction, type UnknownAction } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import type { OfflineDescription } from '@/core/outbox/queuedChange';
import { httpStatusOf } from '@/core/rest';
import { getUserQuarnData } from '@/core/rest/userTokens';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { HTTP_BAD_REQUEST } from '../../device/vocabulary';

/** A sailing processor belongs to one account at most. Both ids are those of the maker's services. */
export interface PairedIds {
  /** Of the user's account. */
  quarn_id: string;
  /** The device code. */
  deviceId: string;
}

export interface Pairing {
  /** What is under way. It stays when the pairing has failed. */
  loading?: 'Pairing' | 'Unpairing';
  /** By the phone's clock. */
  pairedAt?: string;
  error?: unknown;
}
export type Pairings = Readonly<Record<string, Pairing>>;

export const getDevicePairKey = ({ quarn_id, deviceId }: PairedIds) => `${quarn_id}/${deviceId}`;

export const withPairing = (pairings: Pairings, ids: PairedIds, pairing: Pairing): Pairings => ({
  ...pairings,
  [getDevicePairKey(ids)]: pairing,
});
export const withoutPairing = (pairings: Pairings, ids: PairedIds): Pairings => {
  const { [getDevicePairKey(ids)]: _ended, ...others } = pairings;
  return others;
};

export const PairDeviceActionTypes = {
  PAIR_DEVICE_REQUEST: 'PAIR_DEVICE/PAIR_DEVICE_REQUEST',
  PAIR_DEVICE_SUCCESS: 'PAIR_DEVICE/PAIR_DEVICE_SUCCESS',
  PAIR_DEVICE_FAILED: 'PAIR_DEVICE/PAIR_DEVICE_FAILED',
  UNPAIR_DEVICE_REQUEST: 'PAIR_DEVICE/UNPAIR_DEVICE_REQUEST',
  UNPAIR_DEVICE_SUCCESS: 'PAIR_DEVICE/UNPAIR_DEVICE_SUCCESS',
  UNPAIR_DEVICE_FAILED: 'PAIR_DEVICE/UNPAIR_DEVICE_FAILED',
} as const;
const TYPES = PairDeviceActionTypes;

const request = (type: string) =>
  createAction(type, ({ quarn_id, deviceId }: PairedIds, offline: OfflineDescription) => ({
    payload: { quarn_id, deviceId },
    meta: { offline },
  }));
export const pairDeviceRequest = request(TYPES.PAIR_DEVICE_REQUEST);
export const unPairDeviceRequest = request(TYPES.UNPAIR_DEVICE_REQUEST);

/** The outbox adds the answer, or the error, as the payload. */
interface End extends UnknownAction {
  payload?: unknown;
  meta: PairedIds;
}
const end = (type: string) =>
  Object.assign((meta: PairedIds): End => ({ type, meta }), {
    type,
    match: (action: Action): action is End => action.type === type,
  });
export const pairDeviceSuccess = end(TYPES.PAIR_DEVICE_SUCCESS);
export const pairDeviceRollback = end(TYPES.PAIR_DEVICE_FAILED);
export const unPairDeviceSuccess = end(TYPES.UNPAIR_DEVICE_SUCCESS);
export const unPairDeviceRollback = end(TYPES.UNPAIR_DEVICE_FAILED);

const initialState: Pairings = {};

export const pairDeviceReducer = createListReducer(initialState, (on) => {
  on(logoutSuccess, () => initialState);
  on(pairDeviceRequest, (state, { payload }) => withPairing(state, payload, { loading: 'Pairing' }));
  on(pairDeviceSuccess, (state, { meta }) =>
    withPairing(state, meta, { pairedAt: new Date().toISOString() }),
  );
  on(pairDeviceRollback, (state, { payload, meta }) =>
    withPairing(state, meta, { loading: 'Pairing', error: payload }),
  );
  on(unPairDeviceRequest, (state, { payload }) =>
    withPairing(state, payload, { ...state[getDevicePairKey(payload)], loading: 'Unpairing' }),
  );
  for (const ended of [unPairDeviceSuccess, unPairDeviceRollback]) {
    on(ended, (state, { meta }) => withoutPairing(state, meta));
  }
});

const getPairing = (state: RootState, deviceId: string): Pairing | undefined => {
  const quarn_id = getUserQuarnData(state)?.sub;
  return quarn_id ? state.pairDevice[getDevicePairKey({ quarn_id, deviceId })] : undefined;
};

/** The devices' service has said so. */
export const getIsPairedToOther = (state: RootState, deviceId: string) =>
  httpStatusOf(getPairing(state, deviceId)?.error) === HTTP_BAD_REQUEST;

export const getDeviceIsPaired = (state: RootState, deviceId: string) => {
  const pairing = getPairing(state, deviceId);
  return Boolean(pairing?.pairedAt && !pairing.error);
};

/** For the user. */
export const getDeviceStatus = (state: RootState, deviceId: string): string => {
  const { error, loading, pairedAt } = getPairing(state, deviceId) ?? {};
  if (error) {
    return t(
      getIsPairedToOther(state, deviceId) ? 'already_paired_pairing_problem' : 'generic_pairing_problem',
    );
  }
  return loading ?? t(pairedAt ? 'paired_success' : 'not_paired_yet');
};
