import { emptyEngine } from '@/chart/engine/testing/signedIn';
import { type RelayAnswer, relayFailure, relayRunning, relaySuccess } from '@/platform/testing/testEngine';
import type { TestPlatform } from '@/platform/testing/testPlatform';

interface KeptRegion {
  id: string;
  description: string;
  geometry: string;
  /** All of its chart is on board. */
  isComplete: boolean;
}

const CARD = '/relay/offline/sd/TVR-MOBILE-01';
/** What the chart engine of a phone keeps. It outlives the application, and does what the test says. */
export class RegionEngine {
  regions: KeptRegion[] = [];
  /** Per cent. Nothing when there is nothing to fetch. */
  download?: { loaded: number; isPaused: boolean } | undefined;
  /** How much of a download comes between two looks at it. */
  speed = 50;
  /** So many times a download ends without all of its packets. */
  losses = 0;
  /** Codes with which the next calls are refused, by their names. */
  refusals: Record<string, number[]> = {};
  /** The cards of a chartplotter, and how they are. */
  cards: object[] = [];
  isCopying = false;
  private made = 0;

  /** To be called when a phone is prepared for a start. */
  readonly install = (phone: TestPlatform) => {
    emptyEngine(phone);
    const others = phone.engine.scripted.relay;
    phone.engine.scripted.relay = (asked) => {
      const [call = ''] = asked.call.split('?');
      const code = this.refusals[call]?.shift();
      const body = typeof asked.body === 'string' ? JSON.parse(asked.body) : undefined;
      return code ? relayFailure(code, 'The engine says no') : (this.answer(call, body) ?? others(asked));
    };
  };

  /** Everything that the user would find on the chart without a network. */
  get onBoard() {
    return this.regions.filter(({ isComplete }) => isComplete).map(({ description }) => description);
  }

  private look(): RelayAnswer {
    const { download } = this;
    if (download && !download.isPaused) {
      download.loaded += this.speed;
    }
    if (download && download.loaded > 100) {
      const hasLosses = this.losses > 0;
      if (hasLosses) this.losses--;
      else this.regions = this.regions.map((region) => ({ ...region, isComplete: true }));
      this.download = undefined;
      return this.state(0, 0, hasLosses ? 3 : 0);
    }
    return this.state(download ? 100 : 0, download?.loaded ?? 0, 0);
  }
  private state = (total_packets: number, packets_loaded: number, packets_failed: number) =>
    relaySuccess({ update_state: { total_packets, packets_loaded, packets_failed } });

  private answer(call: string, body: Record<string, unknown> = {}): RelayAnswer | undefined {
    const [, id = ''] =
      /^(?:GET|DELETE) \/relay\/(?:result\/regions\/delete|regions)\/(\w+)$/.exec(call) ?? [];
    const isMissing = this.regions.some(({ isComplete }) => !isComplete);
    switch (call) {
      case 'GET /relay/regions':
        return relaySuccess(...this.regions);
      case 'POST /relay/regions': {
        this.made++;
        const region = { id: `r${this.made}`, description: String(body.description), isComplete: false };
        this.regions = [...this.regions, { ...region, geometry: String(body.geometry) }];
        return relaySuccess(region.id);
      }
      case 'POST /relay/regions/rename':
        this.regions = this.regions.map((region) =>
          region.id === body.id ? { ...region, description: String(body.description) } : region,
        );
        return relaySuccess({});
      case `DELETE /relay/regions/${id}`:
        // Nothing goes while it downloads.
        if (this.download && !this.download.isPaused) return relayFailure(409);
        this.regions = this.regions.filter((region) => region.id !== id);
        return relaySuccess({ id });
      case `GET /relay/result/regions/delete/${id}`:
        return relaySuccess({ id });
      case 'GET /relay/checkfornewcontent':
        return relaySuccess({ new_content_available: [] });
      case `GET ${CARD}/newcontentinfo`:
        return relaySuccess(isMissing ? { update: [{ id: 'a', disk_storage_size: 7 }] } : { update: null });
      case 'GET /relay/result/offline/sd/newcontentinfo/TVR-MOBILE-01':
        return relaySuccess({});
      case `POST ${CARD}/update`:
        if (body.command === 'pause') {
          if (this.download) this.download.isPaused = true;
        } else if (this.download || isMissing || Array.isArray(body.update)) {
          this.download = { loaded: this.download?.loaded ?? 0, isPaused: false };
        }
        return relaySuccess();
      case `GET ${CARD}/update_state`:
        return this.look();
      case 'GET /relay/networks/summary':
        return relaySuccess();
      case 'GET /relay/chartsynchronization/checkregionsstate':
        return relaySuccess({
          region_states: this.regions.map((region) => ({ region_id: region.id, intersections: [{}] })),
        });
      case 'GET /relay/chartsynchronization/start':
        this.isCopying = true;
        return relaySuccess({});
      case 'DELETE /relay/chartsynchronization':
        this.isCopying = false;
        return relaySuccess({});
      case 'GET /relay/result/chartsynchronization':
        return this.isCopying ? relayRunning(...this.cards) : relayFailure(404);
      default:
        return undefined;
    }
  }
}
