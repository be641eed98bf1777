import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { devError } from '@/core/liveLog/developmentLog';
import {
  getIsInBackground,
  getIsLocationOfThisRun,
  getLocation,
  type LocationRecord,
  onBackgroundStateChange,
  onLocation,
  positionLost,
} from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { store } from '@/core/store/holder';
import { takeLatest } from '@/core/tasks/guarded';
import { retryWithBackoff } from '@/measures/time';
import { transformAndValidateGeoLocation } from '@/measures/validators';
import { platform } from '@/platform';
import { processNewLocation } from './ownPosition';

/** Milliseconds without a position after which the phone is asked for one: of a boat that lies still it tells none. */
const LONGEST_SILENCE = 3 * 60_000;
/** Milliseconds that it has to answer. */
const LONGEST_ANSWER = 30_000;
/** After the first failure, within 16 seconds. */
const TRIES = 5;

/** Takes in where the phone is, also when that takes it longer, unless something newer has come meanwhile. */
const ask = async () => {
  const { dispatch, getState } = store();
  const known = getLocation(getState());
  // A browser would ask for the permission, at a moment when the user wants something else.
  if (await hasLocationPermission()) {
    const found = await retryWithBackoff(TRIES, platform().location.current);
    const position: LocationRecord = transformAndValidateGeoLocation(found);
    if (position.time !== known?.time && getLocation(getState()) === known) {
      dispatch(processNewLocation(position));
    }
  }
};
const askQuietly = () => ask().catch((error) => devError('Nobody knows where the phone is', error));

/** Somebody may tell the rescuers where the boat is: that has to be where it is now, also when it hasn't moved for hours. */
function* keepAsking() {
  while (true) {
    yield* delay(LONGEST_SILENCE);
    while (yield* select(getIsInBackground)) {
      yield* take(onBackgroundStateChange.match);
    }
    // With an answer, all this begins anew.
    yield* race({ isAnswered: call(askQuietly), isLate: delay(LONGEST_ANSWER) });
    if ((yield* select(getIsLocationOfThisRun)) && !(yield* select(getIsInBackground))) {
      yield* put(positionLost());
    }
  }
}

export function* lostPositionSaga() {
  yield* takeLatest(onLocation.match, keepAsking);
}
