/*
 * Keeps waypoints, routes and tracks in memory by their ids, and exchanges the first two with
 * phones. The owner's changes and those from phones land in the same maps. A removed item stays
 * there with the time of its removal, so that phones learn of it in the next exchange.
 */
import { randomUUID } from 'node:crypto';
import { type JsonRecord, recordListBody } from '../../http/record';
import { type Handler, post, type Route } from '../../http/routes';
import type { Helm, HelmKind } from './helm';

/**
 * The later of change and removal: 100 and 250 give 250. A time that is missing or no number
 * counts as 0.
 */
const timeOf = (record: JsonRecord) =>
  Math.max(Number(record.updated_at) || 0, Number(record.deleted_at) || 0);

/** The waypoints and routes of a chartplotter of the newer platform. Phones bring all that they have, and get all that it has. */
export class NewerHelm implements Helm {
  private readonly items = { waypoints: new Map(), routes: new Map(), tracks: new Map() } satisfies Record<
    HelmKind,
    Map<string, JsonRecord>
  >;

  list(kind: HelmKind) {
    return [...this.items[kind].values()].map((item) => ({ ...item, deleted: Boolean(item.deleted_at) }));
  }

  /**
   * `deleted` is dropped because `list` derives it from `deleted_at`; stored, it could contradict
   * that.
   */
  save(kind: HelmKind, { deleted: _deleted, ...record }: JsonRecord) {
    const id = String(record.id ?? randomUUID());
    const time = Date.now();
    const known = this.items[kind].get(id);
    this.items[kind].set(id, { created_at: time, updated_at: time, deleted_at: 0, ...known, ...record, id });
    return id;
  }

  /**
   * An unknown id is ignored.
   */
  remove(kind: HelmKind, id: string) {
    const time = Date.now();
    const known = this.items[kind].get(id);
    if (known) this.items[kind].set(id, { ...known, updated_at: time, deleted_at: time });
  }

  /** `asOwner` refuses phones of other accounts. */
  routes(asOwner: (handler: Handler) => Handler): Route[] {
    const exchange = (kind: 'waypoints' | 'routes') =>
      post(
        `/api/v1/sync/${kind}`,
        asOwner(async ({ request }) => {
          for (const sent of await recordListBody(request)) {
            const id = String(sent.id ?? randomUUID());
            const known = this.items[kind].get(id);
            // On equal times the unit's record stays. A newer one is laid over it, so fields that
            // the phone left out survive.
            if (!known || timeOf(sent) > timeOf(known)) this.items[kind].set(id, { ...known, ...sent, id });
          }
          // The answer holds everything of the kind, removed items included.
          return Response.json([...this.items[kind].values()]);
        }),
      );
    return [exchange('waypoints'), exchange('routes')];
  }
}
