import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import isEqual from 'fast-deep-equal';
import { AppState } from 'react-native';
import { wayTo } from '../wifi/ways';
import type { Network, NetworkReport } from './network';
import { noteUsualWay } from './usualWay';
import { wifiOf } from './wifiOf';

const SECOND = 1000;
/** An answer that takes longer is none. */
const TIMEOUT = 15 * SECOND;
/** Between two questions whether the internet is still there, or there again. */
const PAUSES = { reachable: 60 * SECOND, unreachable: 5 * SECOND };

let address = '';
let connection: NetInfoState | undefined;
let isReachable = false;
/** The newest one. What earlier ones find out counts no more. */
let question: object | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<(report: NetworkReport) => void>();

const report = (): NetworkReport => ({
  type: connection?.type ?? 'none',
  isConnected: Boolean(connection?.isConnected),
  isInternetReachable: isReachable,
  isConnectionExpensive: Boolean(connection?.details?.isConnectionExpensive),
  wifi: wifiOf(connection),
});
const tell = () => {
  for (const listener of [...listeners]) listener(report());
};

/** By HEAD: an iPhone heeds no wish about its cache, but it keeps no answer to that. */
const answers = async () => {
  const opened = await wayTo(address);
  const abort = new AbortController();
  const limit = setTimeout(() => abort.abort(), TIMEOUT);
  try {
    return (await fetch(address, { method: 'HEAD', cache: 'no-store', signal: abort.signal })).status === 200;
  } catch {
    return false;
  } finally {
    clearTimeout(limit);
    opened();
  }
};

const ask = async () => {
  const own = {};
  question = own;
  clearTimeout(timer);
  const hasAnswered = Boolean(connection?.isConnected) && (await answers());
  if (question !== own) {
    return;
  }
  if (hasAnswered !== isReachable) {
    isReachable = hasAnswered;
    tell();
  }
  const isInFront = AppState.currentState === 'active';
  // With the screen off nobody looks at the answer, and a request that fails tells of a lost internet. That it is back
  // has to be found out, for what waits to be sent.
  if (connection?.isConnected && (isInFront || !isReachable)) {
    timer = setTimeout(ask, isInFront && !isReachable ? PAUSES.unreachable : PAUSES.reachable);
  }
};

const follow = (state: NetInfoState) => {
  const isFirst = !connection;
  const before = report();
  connection = state;
  noteUsualWay(state.type);
  isReachable &&= Boolean(state.isConnected);
  const now = report();
  if (isFirst || !isEqual(before, now)) {
    tell();
  }
  // It tells of every change of the signal's strength, too.
  if (before.type !== now.type || before.isConnected !== now.isConnected) {
    ask();
  }
};

export const network: Network = {
  configure(reachabilityAddress) {
    address = reachabilityAddress;
    NetInfo.configure({
      // The package would ask all night.
      reachabilityShouldRun: () => false,
      useNativeReachability: false,
      // The name of the joined network, which an iPhone isn't asked for otherwise.
      shouldFetchWiFiSSID: true,
    });
    NetInfo.addEventListener(follow);
  },
  subscribe(listener) {
    listeners.add(listener);
    if (connection) listener(report());
    return () => {
      listeners.delete(listener);
    };
  },
  async check() {
    follow(await NetInfo.refresh());
    await ask();
    return report();
  },
};
