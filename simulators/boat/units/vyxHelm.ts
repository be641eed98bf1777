import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { isRecord, type JsonRecord } from '../../http/record';
import type { Commands } from './commandPort';
import type { Helm, HelmKind } from './helm';

/** The numbers by which a unit and its phones speak of one kind: all of them, one that is saved, and one that is deleted. */
const KINDS = {
  waypoints: { list: 29, saved: 6, deleted: 26, id: 'wpId', inBin: 'deletedWaypoints' },
  routes: { list: 33, saved: 34, deleted: 35, id: 'routeId', inBin: 'deletedRoutes' },
  tracks: { list: 30, saved: 27, deleted: 28, id: 'trackId', inBin: 'deletedTracks' },
} as const satisfies Record<HelmKind, unknown>;
const kinds = Object.entries(KINDS) as [HelmKind, (typeof KINDS)[HelmKind]][];

const now = () => new Date().toISOString();

/** The waypoints, routes and tracks of a chartplotter of the operating-system family. */
export class VyxHelm implements Helm {
  private readonly items = { waypoints: new Map(), routes: new Map(), tracks: new Map() } satisfies Record<
    HelmKind,
    Map<string, JsonRecord>
  >;
  /** Phones that want to hear what is done here, and of what. */
  private readonly listeners = new Map<WebSocket, unknown[]>();

  /** `details`: some units forget by which `sync_id` a phone has sent an item. */
  constructor(private readonly details: { keepsSyncIds: boolean }) {}

  list(kind: HelmKind) {
    return [...this.items[kind].values()];
  }

  save(kind: HelmKind, record: JsonRecord) {
    const time = now();
    const id = this.put(kind, { creationTime: time, lastModificationTime: time, ...record });
    this.tell({ id: KINDS[kind].saved, ...this.items[kind].get(id) });
    return id;
  }

  remove(kind: HelmKind, id: string) {
    this.bin(kind, id);
    this.tell({ id: KINDS[kind].deleted, [KINDS[kind].id]: id });
  }

  commandsFor(socket: WebSocket): Commands {
    socket.on('close', () => this.listeners.delete(socket));
    return {
      EventReg: (events) => {
        this.listeners.set(socket, Array.isArray(events) ? events : []);
      },
      EventSet: (events) => {
        const answers = (Array.isArray(events) ? events : [])
          .filter(isRecord)
          .flatMap((event) => this.take(event));
        return answers.length > 0 ? { EventSet: answers } : undefined;
      },
    };
  }

  /** Those at the helm do it, and all phones that listen hear of it. */
  private tell(event: JsonRecord) {
    for (const [socket, events] of this.listeners) {
      if (events.includes(event.id)) socket.send(JSON.stringify({ EventSet: [event] }));
    }
  }

  private take({ id, ...event }: JsonRecord): JsonRecord[] {
    for (const [kind, { list, saved, deleted, id: idField, inBin }] of kinds) {
      if (id === list) {
        const all = this.list(kind);
        const alive = all.filter((item) => !item.deleted);
        const dead = all.filter((item) => item.deleted).map(({ deleted: _deleted, ...item }) => item);
        return [{ id, [kind]: alive, [inBin]: dead }];
      }
      if (id === saved) return [{ id, [idField]: this.put(kind, event) }];
      if (id === deleted) this.bin(kind, String(event[idField]));
    }
    return [];
  }

  private put(kind: HelmKind, { notify: _notify, flags, routeWaypoints, ...record }: JsonRecord) {
    const idField = KINDS[kind].id;
    const id = String(record[idField] ?? `{${randomUUID().toUpperCase()}}`);
    const { deleted: _deleted, ...known } = this.items[kind].get(id) ?? {};
    const item: JsonRecord = {
      ...known,
      ...record,
      [idField]: id,
      ...(flags !== undefined && { flag: flags }),
      // Phones name them with braces, and hear of them without.
      ...(Array.isArray(routeWaypoints) && {
        routeWaypoints: routeWaypoints.map((waypoint) => String(waypoint).replace(/[{}]/g, '')),
      }),
    };
    if (!this.details.keepsSyncIds) delete item.sync_id;
    this.items[kind].set(id, item);
    return id;
  }

  private bin(kind: HelmKind, id: string) {
    const known = this.items[kind].get(id);
    if (known) this.items[kind].set(id, { ...known, deleted: true, lastModificationTime: now() });
  }
}
