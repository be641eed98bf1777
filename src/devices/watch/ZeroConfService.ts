import { devLog } from '@/core/liveLog/developmentLog';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import type { NearbyService } from '@/platform/nearbyServices/nearbyServices';

type ZeroConfEvent =
  | { action: 'found' | 'remove'; name: string }
  | { action: 'add'; service: NearbyService }
  | { action: 'error'; error: Error };
type Listener = (event: ZeroConfEvent) => void;

/** Looks for the service by which the hubs of the displays tell their settings. What it has found stays when it has stopped. */
export class ZeroConfService {
  /** Nothing for those whose address isn't known yet. */
  private readonly found = new Map<string, NearbyService | undefined>();
  private stopBrowsing?: () => void;

  start(listener: Listener = () => {}) {
    if (this.stopBrowsing) {
      return;
    }
    const tell = (event: ZeroConfEvent) => {
      devLog('Zeroconf', event);
      listener(event);
    };
    this.stopBrowsing = platform().nearbyServices.browse('skarvelsettingsrestapi', {
      onFound: (name) => {
        if (!this.found.has(name)) this.found.set(name, undefined);
        tell({ action: 'found', name });
      },
      onResolved: (service) => {
        this.found.set(service.name, service);
        tell({ action: 'add', service });
      },
      onRemoved: (name) => {
        this.found.delete(name);
        tell({ action: 'remove', name });
      },
      onError: (error) => tell({ action: 'error', error }),
    });
  }

  stop() {
    this.stopBrowsing?.();
    this.stopBrowsing = undefined;
  }

  get services() {
    return [...this.found.values()].filter((service) => service !== undefined);
  }
  get unresolvedServiceNames() {
    return [...this.found].flatMap(([name, service]) => (service ? [] : [name]));
  }
  get hasUnresolvedService() {
    return this.unresolvedServiceNames.length > 0;
  }

  /** Takes one step, and further ones for as long as an address is missing. Both in seconds. */
  async scanService(maxWait = 10, step = 2) {
    this.start();
    await delay(step * 1000);
    for (let left = maxWait; this.hasUnresolvedService && left > 0; left -= step) {
      await delay(step * 1000);
    }
    this.stop();
    return { services: this.services, unresolvedServiceNames: this.unresolvedServiceNames };
  }
}
