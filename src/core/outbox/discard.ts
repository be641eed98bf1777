import { isRecord } from '@/platform/isRecord';
import { httpStatusOf } from '../rest';
import { redact } from '../telemetry/redact';
import { analyticsException } from '../telemetry/reports';
import type { QueuedChange } from './queuedChange';

const MOST_RETRIES = 5;

/** Kinds that a refusal ends at once: sent again, they would be refused again. */
const ENDED_BY_REFUSAL = new Set([
  'PLACES/POST_PLACE_REQUEST',
  'PLACES/POST_PLACES_REQUEST',
  'PLACES/PUT_PLACES_REQUEST',
  'PLACES/DELETE_PLACE_REQUEST',
  'PLACES/DELETE_PLACES_REQUEST',
  'PLACES/DELETE_PLACE_PHOTO_REQUEST',
  'ROUTES/POST_ROUTE_REQUEST',
  'ROUTES/POST_ROUTES_REQUEST',
  'ROUTES/PUT_ROUTES_REQUEST',
  'ROUTES/DELETE_ROUTE_REQUEST',
  'ROUTES/DELETE_ROUTES_REQUEST',
  'ROUTES/RESTORE_ROUTES_REQUEST',
  'TRACKS/POST_TRACK_REQUEST',
  'TRACKS/UPDATE_TRACK_REQUEST',
  'TRACKS/PUT_TRACKS_REQUEST',
  'TRACKS/DELETE_TRACK_REQUEST',
  'TRACKS/DELETE_TRACKS_REQUEST',
  'TRACKS/RESTORE_TRACKS_REQUEST',
  'TRACKS/UPLOAD_TRACK_IMAGE_REQUEST',
  'TRACKS/DELETE_TRACK_IMAGE_REQUEST',
  'SHARES/PUT_SHARE_REQUEST',
  'SHARES/DELETE_SHARE_REQUEST',
  'HOME_HARBOR/DELETE_HOME_HARBOR_REQUEST',
  'CONNECTED_DEVICES/POST_DEVICE_REQUEST',
  'CONNECTED_DEVICES/DELETE_DEVICE_REQUEST',
  'PAIR_DEVICE/PAIR_DEVICE_REQUEST',
  'PAIR_DEVICE/UNPAIR_DEVICE_REQUEST',
  'AUTH/PUT_USER_REQUEST',
  'HINTS/SET_HINT_VIEWED_REQUEST',
]);

/** Who asks is unknown, it took too long, it was too much at once: the same change may well be taken later. */
const PASSING_REFUSALS = [401, 408, 429];

const textOf = (value: unknown) => JSON.stringify(redact(value));

/** Whether to give up on a change whose request failed. */
export const discardRequest = (error: unknown, change: QueuedChange, retryCount: number): boolean => {
  if (retryCount > MOST_RETRIES) {
    analyticsException(new Error(`Discarded API Request: ${textOf(error)}, ${textOf(change)}`));
    return true;
  }
  const status = httpStatusOf(error) ?? 0;
  const isRefused = status >= 400 && status < 500 && !PASSING_REFUSALS.includes(status);
  const isGone =
    change.type === 'PLACES/DELETE_PLACE_PHOTO_REQUEST' &&
    ((error instanceof Error && error.message === 'Gone') || (isRecord(error) && error.message === 'Gone'));
  return ENDED_BY_REFUSAL.has(change.type) && (isRefused || isGone);
};
