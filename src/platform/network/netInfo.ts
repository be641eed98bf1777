import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Network, NetworkReport } from './network';

const reportOf = ({ type, isConnected, isInternetReachable, details }: NetInfoState): NetworkReport => ({
  type,
  isConnected: Boolean(isConnected),
  isInternetReachable: Boolean(isInternetReachable),
  isConnectionExpensive: Boolean(details?.isConnectionExpensive),
});

const TIMEOUT = 10_000;
let address = '';

/**
 * The package remembers an answer for a minute; whoever asks for a check wants to know now. By HEAD, as the package
 * asks: an iPhone heeds no wish about its cache, but it keeps no answer to that.
 */
const answers = async () => {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), TIMEOUT);
  try {
    return (await fetch(address, { method: 'HEAD', cache: 'no-store', signal: abort.signal })).status === 200;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
};

export const network: Network = {
  configure(reachabilityAddress) {
    address = reachabilityAddress;
    NetInfo.configure({
      reachabilityUrl: address,
      reachabilityTest: async (answer) => answer.status === 200,
      useNativeReachability: false,
      // The name of the joined network, which an iPhone isn't asked for otherwise.
      shouldFetchWiFiSSID: true,
    });
  },
  subscribe: (listener) => NetInfo.addEventListener((state) => listener(reportOf(state))),
  async check() {
    const report = reportOf(await NetInfo.refresh());
    return { ...report, isInternetReachable: report.isConnected && (await answers()) };
  },
};
