import { call, delay, put, race, select, take } from 'typed-redux-saga';
import {
  getIsInBackground,
  getIsLocationOfThisRun,
  getLocation,
  onBackgroundStateChange,
  onLocation,
  positionLost,
} from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { store } from '@/core/store/holder';
import { takeLatest } from '@/core/tasks/guarded';
import { transformAndValidateGeoLocation } from '@/measures/validators';
import { platform } from '@/platform';
import { processNewLocation } from './ownPosition';

/** Milliseconds without a position after which the phone is asked for one: of a boat that lies still it tells none. */
const LONGEST_SILENCE = 3 * 60_000;
/** Milliseconds that it has to answer. */
const LONGEST_ANSWER = 30_000;

const ask = async () => {
  // A browser would ask for the permission, at a moment when the user wants something else.
  if (!(await hasLocationPermission())) {
    return undefined;
  }
  const position = await platform()
    .location.current()
    .catch(() => undefined);
  return position && transformAndValidateGeoLocation(position);
};

/** Somebody may tell the rescuers where the boat is: that has to be where it is now, also when it hasn't moved for hours. */
function* keepAsking() {
  while (true) {
    yield* delay(LONGEST_SILENCE);
    while (yield* select(getIsInBackground)) {
      yield* take(onBackgroundStateChange.match);
    }
    const { position } = yield* race({ position: call(ask), isLate: delay(LONGEST_ANSWER) });
    if (position && position.time !== (yield* select(getLocation))?.time) {
      yield* call(() => store().dispatch(processNewLocation(position)));
    } else if (yield* select(getIsLocationOfThisRun)) {
      yield* put(positionLost());
    }
  }
}

export function* lostPositionSaga() {
  yield* takeLatest(onLocation.match, keepAsking);
}
