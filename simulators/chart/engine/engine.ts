import { randomUUID } from 'node:crypto';
import { decodeJwt } from 'jose';
import { Conditions } from './conditions';
import { paused, resumed } from './download';
import { type EngineState, initialState } from './engineState';

export interface EngineEvent {
  name: 'GetJWToken' | 'TelvarNotificationCallback';
  body: { type: number; message: string } | null;
}

/** Notice 0: what is on the screen is out of date. */
const REFRESH: EngineEvent = {
  name: 'TelvarNotificationCallback',
  body: { type: 0, message: 'The chart has changed' },
};
/** Changes that follow each other faster than this are announced together. */
const GATHERING = 120;
/** A timer can't wait longer. */
const LONGEST_WAIT = 2 ** 31 - 1;

const expiryOf = (token: string): number => {
  try {
    return (decodeJwt(token).exp ?? 0) * 1000;
  } catch {
    return 0;
  }
};

/** The chart engine of one device. What it keeps on disk is `state`; the rest ends with the process. */
export class Engine {
  /** The relay's token; without one the engine doesn't run. */
  challenge?: string | undefined;
  isOnline = true;
  readonly listeners = new Set<(event: EngineEvent) => void>();
  private expiry = 0;
  private expiryTimer?: NodeJS.Timeout | undefined;
  private refreshTimer?: NodeJS.Timeout | undefined;
  /** Grows when parts of the chart have come that the map could not show before. */
  drawn = 0;
  /** The map has asked for something that is neither on board nor to be had. */
  hasGaps = false;

  constructor(
    private kept: EngineState = initialState(),
    private readonly save: (state: EngineState) => void = () => {},
    readonly conditions = new Conditions(),
  ) {}

  get state(): Readonly<EngineState> {
    return this.kept;
  }

  change(changes: Partial<EngineState>) {
    this.kept = { ...this.kept, ...changes };
    this.save(this.kept);
  }

  /** Changes what the chart looks like, and says so. */
  redraw(changes: Partial<EngineState>) {
    this.change(changes);
    this.refreshTimer ??= setTimeout(() => {
      this.refreshTimer = undefined;
      this.emit(REFRESH);
    }, GATHERING);
  }

  /** Lets the map ask again for what it could not have. */
  fillGaps() {
    if (this.hasGaps) {
      this.hasGaps = false;
      this.drawn++;
      this.redraw({});
    }
  }

  start(isOnline: boolean) {
    this.challenge = randomUUID();
    this.setOnline(isOnline);
    this.askForToken();
  }

  stop() {
    this.challenge = undefined;
    clearTimeout(this.expiryTimer);
    clearTimeout(this.refreshTimer);
    this.refreshTimer = undefined;
  }

  /** A download waits for the internet. */
  setOnline(isOnline: boolean) {
    const { download } = this.kept;
    if (download && isOnline !== this.isOnline) {
      const now = Date.now();
      this.change({
        download: isOnline ? resumed(download, now) : paused(download, now, this.conditions.speed),
      });
    }
    this.isOnline = isOnline;
    if (isOnline) {
      this.fillGaps();
    }
  }

  setToken(token: string) {
    this.expiry = expiryOf(token);
    clearTimeout(this.expiryTimer);
    const left = this.expiry - Date.now();
    if (left > 0) {
      this.expiryTimer = setTimeout(() => this.askForToken(), Math.min(left, LONGEST_WAIT));
      this.expiryTimer.unref();
    }
  }

  /** Unless it has one that is good. */
  askForToken() {
    if (this.challenge && this.expiry <= Date.now()) {
      this.emit({ name: 'GetJWToken', body: null });
    }
  }

  private emit(event: EngineEvent) {
    for (const listener of this.listeners) {
      listener(event);
    }
  }
}
