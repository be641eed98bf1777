import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { inTime } from '@/platform/http/impatient';
import { isRecord } from '@/platform/isRecord';
import { randomUuid } from '@/platform/randomUuid';
import type { WatchFact } from '@/platform/watchLink/watchLink';
import type { RovaneData } from './hubs';

/** What is known of the watch: bits, and sums of them. */
export const WatchStatus = {
  Unknown: 0,
  isPaired: 1,
  isWatchAppInstalled: 2,
  isReadySendBackgroundMsg: 3,
  isReachable: 4,
  isReadySendForegroundMsg: 7,
} as const;

const FACTS: readonly [fact: WatchFact, bit: number][] = [
  ['paired', WatchStatus.isPaired],
  ['installed', WatchStatus.isWatchAppInstalled],
  ['reachability', WatchStatus.isReachable],
];

type SardelEvent = { action: 'statusChange'; status: number } | { action: 'error'; error: unknown };
type Listener = (event: SardelEvent) => void;

/** Milliseconds. */
const LONGEST_REPLY = 10_000;
const HANDING_OVER = 2000;

/** The displays in the words of the application on the watch. */
const toWatchPayload = (hubs: readonly RovaneData[]) => ({
  messageId: randomUuid(),
  rovanes: hubs.map(({ address: { name, ip, port }, display, instruments, device }) => ({
    serial_number: device.values.serial_number,
    name,
    ip,
    port,
    backlight: display.settings.backlight,
    night_mode: display.settings.night_mode,
    current_dashboard: instruments.settings.current_dashboard,
    number_of_dashboards: instruments.values.number_of_dashboards,
    switch_dashboard_available: instruments.values.switch_dashboard_available,
    enumerate_dashboards: instruments.values.enumerate_dashboards,
  })),
});

const send = async (message: object) => {
  const { watchLink } = platform();
  if (await watchLink.ask('reachability')) {
    const reply = await inTime(watchLink.send(message), LONGEST_REPLY, t('watch_does_not_answer'));
    const status = isRecord(reply) ? reply.status : undefined;
    if (status !== 'OK') {
      throw new Error(`sendMessage replay ${status}`);
    }
  } else {
    await watchLink.setContext(message);
    await delay(HANDING_OVER);
  }
};

/** Follows whether the watch is there, and hands it the displays. */
export class SardelService {
  private status: number = WatchStatus.Unknown;
  private listener?: Listener;
  private readonly stops: (() => void)[] = [];

  async start(listener?: Listener) {
    this.listener = listener;
    const { watchLink } = platform();
    for (const [fact, bit] of FACTS) {
      this.updateStatus(await watchLink.ask(fact), bit);
      this.stops.push(watchLink.hear(fact, (isSo) => this.updateStatus(isSo, bit)));
    }
  }

  stop() {
    for (const stop of this.stops.splice(0)) stop();
  }

  updateStatus(isSo: boolean, bit: number) {
    this.status = isSo ? this.status | bit : this.status & ~bit;
    this.listener?.({ action: 'statusChange', status: this.status });
  }

  /** A watch that is reached has the application, whatever else is known. */
  get isReadyToCommunicate() {
    return this.status >= WatchStatus.isReadySendBackgroundMsg;
  }

  /** The watch forgets those that it had before. Whoever listens hears of a failure; otherwise this fails. */
  async updateRovaneAddressList(hubs: readonly RovaneData[]) {
    if (!this.isReadyToCommunicate) {
      throw new Error('Apple watch is not ready to communicate');
    }
    try {
      await send(toWatchPayload(hubs));
    } catch (error) {
      if (!this.listener) throw error;
      this.listener({ action: 'error', error });
    }
  }
}
