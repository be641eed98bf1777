import { call, delay, select } from 'typed-redux-saga';
import { SERVICE_KEYS } from '@/core/config/buildSettings';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getIsMapsFromDevEnabled } from '@/core/remoteFlags/remoteFlags';
import { getUserQuarnData } from '@/core/rest/userTokens';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';
import { setJWTToken, startTelvar as startEngine } from '../engineControl';
import { connectTelvarNotifications } from '../engineEvents';
import { initializeMapManager, mountSdCardForResources } from '../mapManager';
import { rememberReachability } from '../reachability';
import { embedTelvarResources, styleFileExists } from './embeddedResources';

const PAUSE_BEFORE = 500;

/** Brings the engine itself up, with its resources and with a manager for its charts. */
export function* startTelvar(userId: string, isNewApi: boolean, prefix: string) {
  yield* delay(PAUSE_BEFORE);
  const { chartEngine, device, files } = platform();
  const isMapsFromDev = yield* select(getIsMapsFromDevEnabled);
  const isReachable = Boolean(yield* select(getIsInternetReachable));
  rememberReachability(isReachable);

  const accountTokens = yield* select(getUserQuarnData);
  if (accountTokens?.quarnAccessToken) {
    setJWTToken(accountTokens.quarnAccessToken);
  }
  yield* call(embedTelvarResources, prefix);
  yield* call(startEngine, userId, isMapsFromDev, isReachable, isNewApi);
  initializeMapManager(isNewApi, chartEngine.TelvarUtils.getChallenge);

  if (!(yield* call(styleFileExists, prefix))) {
    const resources = device.os === 'ios' ? files.mainBundle : files.documents + prefix;
    yield* call(mountSdCardForResources, resources, SERVICE_KEYS.chartResources);
  }
  store().dispatch(connectTelvarNotifications());
}
