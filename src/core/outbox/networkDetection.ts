import { type NetworkReport, platform } from '@/platform';
import { DOUBTED, type OutboxNetwork } from './outboxActions';

/** Tells the outbox whether to send. The developers' update screen puts its own in this one's place. */
interface NetworkDetection {
  /** A request found nobody: report offline until the internet has answered again. */
  doubt(): void;
  stop(): void;
}
export type DetectNetwork = (report: (network: OutboxNetwork) => void) => NetworkDetection;

/**
 * Online means that the reachability address answers. A phone on a boat's own Wi-Fi is connected, and has
 * no internet.
 */
export const detectNetwork: DetectNetwork = (report) => {
  const { network } = platform();
  let last: NetworkReport | undefined;
  let isDoubted = false;
  let isStopped = false;

  const hear = (found: NetworkReport) => {
    const { type, isInternetReachable, isConnectionExpensive } = found;
    // An internet that comes back knows more than the test that is still under way.
    isDoubted &&= !isInternetReachable || last?.isInternetReachable !== false;
    last = found;
    report(
      isDoubted
        ? { online: false, netInfo: { reach: DOUBTED } }
        : { online: isInternetReachable, netInfo: { reach: type, isConnectionExpensive } },
    );
  };

  const unsubscribe = network.subscribe(hear);
  return {
    async doubt() {
      if (isDoubted) {
        return;
      }
      isDoubted = true;
      report({ online: false, netInfo: { reach: DOUBTED } });
      // Where the internet is away, the network goes on looking for it, and reports.
      const found = await network.check().catch(() => last);
      isDoubted = false;
      if (found && !isStopped) {
        hear(found);
      }
    },
    stop() {
      isStopped = true;
      unsubscribe();
    },
  };
};
