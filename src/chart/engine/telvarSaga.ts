import { call, select, take } from 'typed-redux-saga';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { setConnection } from '@/core/deviceState/connectivity';
import { onBackgroundStateChange } from '@/core/location/locationState';
import { persistence } from '@/core/persistence/holder';
import { refreshUserQuarnTokenSuccess, saveUserTokens } from '@/core/rest/userTokens';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { logoutSuccess } from '@/core/session/authActions';
import { loginComplete } from '@/core/session/loginComplete';
import { SESSION_STARTS } from '@/core/session/sessionStarts';
import { perRun, store } from '@/core/store/holder';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { reStartTelvar, setJWTToken, stopTelvar, tellReachability } from './engineControl';
import { removeAllNativeEventListeners } from './engineEvents';
import { destroyMapManager } from './mapManager';
import { initializeTelvar } from './start/initializeTelvar';
import {
  getIsUpgradingPacks,
  getOfflinePackMode,
  OfflinePackMode,
  setStopTelvar,
  setUpgradeOfflinePacks,
} from './telvarState';

/** A start was put off, because there was nobody to start for. */
const delayed = perRun(() => ({ isStart: false }));
export const isTelvarInitDelayed = () => delayed().isStart;

function* startNow() {
  delayed().isStart = false;
  yield* call(initializeTelvar);
}

/** Starts the engine once the tokens of a new session are there. */
function* telvarStartedWorker() {
  yield* take(saveUserTokens.match);
  if (yield* select(getIsLoggedIn)) {
    yield* call(startNow);
  } else {
    delayed().isStart = true;
  }
}

/** The map's chart comes from this device, with a network or without. iOS knows that by itself. */
export const configureMapboxForTelvar = () => {
  if (platform().device.os === 'android') {
    platform().mapRenderer.assumeConnected();
  }
};

/** Readies the map for a session, and catches up on a start that was put off. */
export function* initializeMap() {
  yield* call(loginComplete);
  configureMapboxForTelvar();
  if (isTelvarInitDelayed()) {
    yield* call(startNow);
  }
}

/** Stops the engine. The next start makes everything around it anew. */
export const killTelvar = async (restart = false) => {
  removeAllNativeEventListeners();
  stopTelvar();
  store().dispatch(setStopTelvar());
  destroyMapManager();
  delayed().isStart = true;
  if (restart) {
    await platform().scriptUpdater.restart();
  }
};

function* handleLogout() {
  yield* call(killTelvar);
}

/** Written at once: a restart must not find the token that this one has replaced. */
function* handleRefreshQuarnJWTToken({ payload }: ReturnType<typeof refreshUserQuarnTokenSuccess>) {
  if (IS_TEST_BUILD) {
    return;
  }
  yield* call(() => persistence().writeNow('auth').catch(dispatchCatchError));
  if (payload.quarnAccessToken) {
    setJWTToken(payload.quarnAccessToken);
  }
}

function* handleNetwork({ payload }: ReturnType<typeof setConnection>) {
  yield* call(tellReachability, Boolean(payload.isInternetReachable));
}

/** The areas move into the newer storage while the application starts. It has to know of that then. */
function* upgradePacks() {
  if (yield* select(getIsUpgradingPacks)) {
    yield* call(() => persistence().writeNow('telvar').catch(dispatchCatchError));
    yield* call(killTelvar, true);
  }
}

/** iOS leaves the relay listening but deaf when the application was in the background. */
function* reInitTelvarAfterIosBackground({ payload }: ReturnType<typeof onBackgroundStateChange>) {
  const { chartEngine, device } = platform();
  if (device.os !== 'ios' || payload.isBackground) {
    return;
  }
  const isListening = yield* call(chartEngine.TelvarUtils.isListening);
  if (isListening && (yield* select(getOfflinePackMode)) === OfflinePackMode.READY) {
    yield* call(reStartTelvar);
  }
}

/** The life of the chart engine: when it starts, stops, starts anew, and what it is told meanwhile. */
export function* telvarSaga() {
  yield* takeLatest(SESSION_STARTS, telvarStartedWorker);
  yield* takeEvery(refreshUserQuarnTokenSuccess.match, handleRefreshQuarnJWTToken);
  yield* takeEvery(logoutSuccess.match, handleLogout);
  yield* takeLatest(setConnection.match, handleNetwork);
  yield* takeLatest(setUpgradeOfflinePacks.match, upgradePacks);
  yield* takeLatest(onBackgroundStateChange.match, reInitTelvarAfterIosBackground);
}
