import { delay as pause, put, select } from 'typed-redux-saga';
import { callGetNauticalMapFeatureForPoint } from '@/chart/depthAtPoint/mapMetadata';
import { getConnectivity } from '@/core/deviceState/connectivity';
import {
  getIsAtSeaCheck,
  getIsInBackground,
  getLocation,
  type LocationRecord,
  onBackgroundStateChange,
  onIsLocationAtSeaCheck,
  onLocation,
  positionLost,
  resetSpeed,
} from '@/core/location/locationState';
import { changesFirst } from '@/core/outbox/changesFirst';
import { getIsMockRemoteDepthEnabled } from '@/core/remoteFlags/remoteFlags';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { takeLatest } from '@/core/tasks/guarded';
import { retryTimeoutGenerator } from '@/core/tasks/taskUtils';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { LOCATION_SPEED_VALIDITY_DURATION, TIME } from '@/measures/constants';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { ageOf, delay } from '@/measures/time';
import { platform } from '@/platform';
import { getImportedGPXFile } from '../items/exchange/importedFile';

/** What a chart calls an area of land. */
const LAND_FEATURE_NAME = 'LNDARE';
/** Milliseconds, and kilometres, for which an answer holds. */
const IS_AT_SEA_CHECK_TIME_THRESHOLD = 10 * TIME.MIN * TIME.MS;
const IS_AT_SEA_CHECK_DISTANCE_THRESHOLD = 1;

const atSeaCheck = perRun(() => ({ isAsking: false, waits: retryTimeoutGenerator() }));

/** Asks the chart now and then whether the boat is at sea. */
const checkIsLocationAtSea =
  ({ longitude, latitude }: LocationRecord): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const position: Position = [longitude, latitude];
    const { lastCheckTimestamp, lastCheckCoordinates } = getIsAtSeaCheck(state);
    const isKnown =
      lastCheckTimestamp !== null &&
      lastCheckCoordinates !== null &&
      ageOf(lastCheckTimestamp) <= IS_AT_SEA_CHECK_TIME_THRESHOLD &&
      getDistanceToCoordinates(lastCheckCoordinates, position) <= IS_AT_SEA_CHECK_DISTANCE_THRESHOLD;
    const own = atSeaCheck();
    // Positions come every second, also where nobody answers.
    if (isKnown || own.isAsking || !getConnectivity(state).isInternetReachable) {
      return;
    }
    own.isAsking = true;
    await changesFirst();
    try {
      const { features } = await callGetNauticalMapFeatureForPoint(
        position,
        getIsMockRemoteDepthEnabled(state),
      );
      dispatch(
        onIsLocationAtSeaCheck({
          isAtSea: !features.some(({ properties }) => properties?.type === LAND_FEATURE_NAME),
          lastCheckTimestamp: Date.now(),
          lastCheckCoordinates: position,
        }),
      );
      own.waits = retryTimeoutGenerator();
    } catch (error) {
      dispatchCatchError(error);
      await delay(own.waits.next().value);
    } finally {
      own.isAsking = false;
    }
  };

/** As many positions as the speed of the boat is averaged over. */
const KEPT = 10;
const newest = perRun(() => ({
  location: undefined as LocationRecord | undefined,
  /** By the phone's clock: the satellites have another. */
  cameAt: 0,
  /** Those that came while nobody looked. */
  unseen: [] as LocationRecord[],
}));

/**
 * Milliseconds for which a position tells where the boat is: somebody may tell the rescuers. By then a phone that has told
 * nothing of a boat that lies still was asked, see `longestSilence`, and has had half a minute to answer.
 */
const HOLDS = 3.5 * TIME.MIN * TIME.MS;

/** While nobody looks, a position may grow old. Whoever comes back is told at once that it has. */
function* followPosition(action: ReturnType<typeof onLocation | typeof onBackgroundStateChange>) {
  if (yield* select(getIsInBackground)) {
    return;
  }
  const own = newest();
  if (onLocation.match(action)) {
    own.cameAt = Date.now();
  }
  const left = HOLDS - ageOf(own.cameAt);
  if (left > 0) {
    yield* pause(left);
  }
  if (yield* select(getLocation)) {
    yield* put(positionLost());
  }
}
export function* ownPositionSaga() {
  yield* takeLatest([onLocation.match, onBackgroundStateChange.match], followPosition);
}

const show =
  (location: LocationRecord): AppThunk =>
  (dispatch) => {
    dispatch(onLocation(location));
    dispatch(checkIsLocationAtSea(location));
  };

/**
 * Takes a position as the boat's own. Several uses may bring the same one. While nobody looks, neither the chart nor the
 * disk has to follow the boat: they catch up when the user is back.
 */
export const processNewLocation =
  (location: LocationRecord): AppThunk =>
  (dispatch, getState) => {
    const own = newest();
    if (location === own.location) {
      return;
    }
    own.location = location;
    own.cameAt = Date.now();
    if (getIsInBackground(getState())) {
      own.unseen = [...own.unseen.slice(1 - KEPT), location];
    } else {
      dispatch(show(location));
    }
  };

/** The user has something else in front, or is back. */
export const processStateChange =
  (isBackground: boolean): AppThunk =>
  (dispatch) => {
    // First, for they are as old as they are.
    for (const location of isBackground ? [] : newest().unseen.splice(0)) {
      dispatch(show(location));
    }
    dispatch(onBackgroundStateChange(isBackground));
    if (isBackground) {
      return;
    }
    if (platform().device.os === 'android') {
      dispatch(getImportedGPXFile());
    }
    if (ageOf(newest().cameAt) > LOCATION_SPEED_VALIDITY_DURATION) {
      dispatch(resetSpeed());
    }
  };
