import { GET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR } from '@/core/developer/toggles';
import { devWarn } from '@/core/liveLog/developmentLog';
import type { DetectNetwork } from '@/core/outbox/networkDetection';
import { perRun } from '@/core/store/holder';

type Report = Parameters<DetectNetwork>[0];
const simulated = perRun<{ report?: Report }>(() => ({}));

/**
 * Takes the place of the outbox's network detection: the developers' update screen says what it reports. Until somebody
 * presses there, nothing is sent.
 */
export const DebugAutoUpdateNetworkCallback: DetectNetwork = (report) => {
  simulated().report = report;
  return { doubt: () => {}, stop: () => {} };
};

export const simulateNetwork = (online: boolean) => {
  const { report } = simulated();
  if (!report) {
    devWarn('onLineCallback is null');
    return;
  }
  const isConnectionExpensive = GET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR();
  report({
    online,
    netInfo: { isConnectionExpensive, reach: isConnectionExpensive ? 'cellular' : 'wifi' },
  });
};
