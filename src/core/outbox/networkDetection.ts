import { type NetworkReport, platform } from '@/platform';
import type { OutboxNetwork } from './outboxActions';

/** Tells the outbox whether to send. The developers' update screen puts its own in this one's place. */
interface NetworkDetection {
  /** A request found nobody: report offline until the internet has answered again. */
  doubt(): void;
  stop(): void;
}
export type DetectNetwork = (report: (network: OutboxNetwork) => void) => NetworkDetection;

const SECOND = 1000;
/** The pauses between tests of a doubtful connection; the last one stays. */
const PAUSES = [5 * SECOND, 15 * SECOND, 30 * SECOND, 60 * SECOND];

/**
 * Online means that the reachability address answers. A phone on a boat's own Wi-Fi is connected, and has
 * no internet.
 */
export const detectNetwork: DetectNetwork = (report) => {
  const { network } = platform();
  let isDoubted = false;
  let isStopped = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const tell = ({ type, isInternetReachable, isConnectionExpensive }: NetworkReport) =>
    report({ online: isInternetReachable && !isDoubted, netInfo: { reach: type, isConnectionExpensive } });

  const test = async (attempt = 0) => {
    const found = await network.check().catch(() => undefined);
    if (isStopped) {
      return;
    }
    if (found?.isInternetReachable) {
      isDoubted = false;
      tell(found);
    } else {
      timer = setTimeout(() => test(attempt + 1), PAUSES[attempt] ?? PAUSES.at(-1));
    }
  };

  const unsubscribe = network.subscribe(tell);
  return {
    doubt() {
      if (!isDoubted) {
        isDoubted = true;
        report({ online: false, netInfo: { reach: 'unknown' } });
        test();
      }
    },
    stop() {
      isStopped = true;
      clearTimeout(timer);
      unsubscribe();
    },
  };
};
