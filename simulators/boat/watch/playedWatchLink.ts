/*
 * Answers what an application asks about the watch from the state of the boat network, read anew
 * for each question. Only `look` uses the remembered facts: it compares them with fresh ones and
 * tells the listeners, so it has to be called after a change on the boat.
 */
import type { WatchFact, WatchLink } from '../../../src/platform/watchLink/watchLink';
import type { BoatNetwork } from '../network/boatNetwork';

/** Plays the system of an iPhone, which alone reaches the application on the watch. */
export class PlayedWatchLink implements WatchLink {
  private readonly listeners = new Set<{ fact: WatchFact; listener: (isSo: boolean) => void }>();
  private facts: Record<WatchFact, boolean>;

  constructor(private readonly boat: BoatNetwork) {
    this.facts = this.read();
  }

  private get unit() {
    return this.boat.units.find(({ watch }) => watch);
  }

  private read() {
    const { unit } = this;
    const paired = unit?.details?.isPaired === true;
    const installed = paired && unit?.details?.hasApp === true;
    // Each fact needs the one before: a watch with `hasApp` but without `isPaired` gives false
    // three times.
    const reachability = installed && unit !== undefined && !this.boat.stateOf(unit).isAway;
    return { paired, installed, reachability };
  }

  look() {
    const before = this.facts;
    this.facts = this.read();
    // A copy, since a listener may add or remove listeners while it is called.
    for (const { fact, listener } of [...this.listeners]) {
      if (this.facts[fact] !== before[fact]) listener(this.facts[fact]);
    }
  }

  ask = async (fact: WatchFact) => this.read()[fact];

  hear(fact: WatchFact, listener: (isSo: boolean) => void) {
    const own = { fact, listener };
    this.listeners.add(own);
    return () => {
      this.listeners.delete(own);
    };
  }

  async send(message: object) {
    const { unit } = this;
    if (!unit?.watch || !this.read().reachability) throw new Error('The watch is out of reach');
    const { isSilent, delay } = this.boat.stateOf(unit);
    // Never settles, and the watch hasn't taken the message.
    if (isSilent) return new Promise(() => {});
    const reply = unit.watch.take(message);
    if (delay > 0) await new Promise((resolve) => setTimeout(resolve, delay));
    return reply;
  }

  async setContext(message: object) {
    if (!this.read().installed) throw new Error('There is no application on the watch');
    // Needs no reachability: the watch keeps the last one left and shows it at its start.
    this.unit?.watch?.leave(message);
  }
}
