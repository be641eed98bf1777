import { URLS } from '@/core/config';
import type { OutboxKind } from '@/core/outbox/outboxKinds';
import type { OfflineEffect, QueuedChange } from '@/core/outbox/queuedChange';
import { fetchOpts, HTTP_METHODS, type HttpMethod, type RequestError } from '@/core/rest';
import { pathSegment } from '@/core/rest/pathSegment';
import { freshAccountToken } from '@/core/session/accountToken';
import { store } from '@/core/store/holder';
import { HTTP_FORBIDDEN } from '../../device/vocabulary';
import {
  PairDeviceActionTypes,
  pairDeviceRequest,
  pairDeviceRollback,
  pairDeviceSuccess,
  unPairDeviceRequest,
  unPairDeviceRollback,
  unPairDeviceSuccess,
} from './pairingState';

const { POST, DELETE } = HTTP_METHODS;

const effectOf =
  (method: HttpMethod) =>
  (quarnId: string, deviceId: string, token: string): OfflineEffect => ({
    url: `${URLS.DEVICE_PAIRING}/devices/v1/${pathSegment(deviceId)}/users/${pathSegment(quarnId)}`,
    opts: fetchOpts({ method, token, bearer: true }),
  });
const pairDeviceEffect = effectOf(POST);
const unPairDeviceEffect = effectOf(DELETE);

export const pairDeviceAction = (quarn_id: string, deviceId: string, token: string) => {
  const ids = { quarn_id, deviceId };
  return pairDeviceRequest(ids, {
    effect: pairDeviceEffect(quarn_id, deviceId, token),
    commit: pairDeviceSuccess(ids),
    rollback: pairDeviceRollback(ids),
  });
};
export const unPairDeviceAction = (quarn_id: string, deviceId: string, token: string) => {
  const ids = { quarn_id, deviceId };
  return unPairDeviceRequest(ids, {
    effect: unPairDeviceEffect(quarn_id, deviceId, token),
    commit: unPairDeviceSuccess(ids),
    rollback: unPairDeviceRollback(ids),
  });
};

/** The account token lives for an hour, and a boat may be without the internet for weeks. While it can't be had, the change waits. */
const withFreshToken = async ({ meta }: QueuedChange): Promise<OfflineEffect> => {
  const token = await store().dispatch(freshAccountToken());
  if (!token) {
    const refusal: RequestError = { httpStatus: HTTP_FORBIDDEN, message: 'Nobody is signed in there' };
    throw refusal;
  }
  const { url, opts } = meta.offline.effect;
  return { url, opts: fetchOpts({ method: opts.method, token, bearer: true }) };
};

export const outboxPairing: OutboxKind = {
  changes: {
    [PairDeviceActionTypes.PAIR_DEVICE_REQUEST]: { prepare: withFreshToken },
    [PairDeviceActionTypes.UNPAIR_DEVICE_REQUEST]: { prepare: withFreshToken, mustExist: true },
  },
};
