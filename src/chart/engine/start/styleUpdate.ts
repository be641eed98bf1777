import { call, delay, put, select } from 'typed-redux-saga';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getIsMapsFromDevEnabled } from '@/core/remoteFlags/remoteFlags';
import { platform } from '@/platform';
import { getStyles, updateStyles } from '../mapManager';
import { error as logError } from '../telvarLog';
import { getIsTelvarReady } from '../telvarSelectors';
import { setTelvarStyles } from '../telvarState';

/** The first report of a network comes late on iOS. */
const PAUSE_FOR_NETWORK = 5000;

function* updateTelvarStyles() {
  if (!(yield* select(getIsInternetReachable))) {
    return false;
  }
  return yield* call(updateStyles, !(yield* select(getIsMapsFromDevEnabled)));
}

function* updateAndGetStylesDo() {
  const hasNewStyles = yield* call(updateTelvarStyles);
  if (!hasNewStyles && (yield* select(getIsTelvarReady))) {
    return;
  }
  try {
    yield* put(setTelvarStyles(yield* call(getStyles)));
  } catch (failure) {
    logError('Impossible to download the styles', failure);
  }
}

/** Fetches newer chart styles over the internet, and the list of all when it has changed. */
export function* updateAndGetStyles() {
  if (!(yield* select(getIsInternetReachable)) && platform().device.os === 'ios') {
    yield* delay(PAUSE_FOR_NETWORK);
  }
  if (yield* select(getIsInternetReachable)) {
    yield* call(updateAndGetStylesDo);
  }
}
