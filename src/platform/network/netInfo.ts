import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Network, NetworkReport } from './network';

const reportOf = ({ type, isConnected, isInternetReachable, details }: NetInfoState): NetworkReport => ({
  type,
  isConnected: Boolean(isConnected),
  isInternetReachable: Boolean(isInternetReachable),
  isConnectionExpensive: Boolean(details?.isConnectionExpensive),
});

export const network: Network = {
  configure: (reachabilityAddress) =>
    NetInfo.configure({
      reachabilityUrl: reachabilityAddress,
      reachabilityTest: async (answer) => answer.status === 200,
      useNativeReachability: false,
    }),
  subscribe: (listener) => NetInfo.addEventListener((state) => listener(reportOf(state))),
  check: async () => reportOf(await NetInfo.refresh()),
};
