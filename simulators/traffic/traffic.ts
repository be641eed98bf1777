/*
 * Passes reports of vessels to the sockets that want them, from two sources: a simulated fleet,
 * heard by a timer that ticks each second, and the users who send their own position. A frame
 * enters through connect, becomes a Request, and reaches answer only if the given handle runs its
 * callback; answer then chooses register or move. Both sources end in tell, which needs the place,
 * radius and features stored by an accepted register, so a socket must register before it hears of
 * vessels. The timer starts in the constructor and runs until close.
 */
import type { WebSocket } from 'ws';
import { toWorld } from '../chart/geometry/world';
import type { Cloud } from '../cloud/cloud';
import { metresFrom } from '../cloud/publicPlaces/area';
import type { User } from '../cloud/users';
import { isRecord, isText, type JsonRecord, recordBody } from '../http/record';
import { post, type Route } from '../http/routes';
import type { SocketHandler } from '../http/sockets';
import { fleetOf, reportOf, type VesselReport } from './fleet';
import { holderOf, trafficKeysOf } from './keys';

/** Seconds after which a vessel is heard again. */
const UNDER_WAY = 10;
const MOORED = 60;

interface Client {
  user: User;
  loc: VesselReport['loc'];
  radius: number;
  features: unknown[];
  /** Others don't see the boat. */
  isHidden: boolean;
}

/** Each frame is handled as a request, so that orders and the log of requests know it. */
export type HandleFrame = (
  request: Request,
  path: string,
  handle: () => Response,
) => Promise<Response | undefined>;

/**
 * Broken JSON and values that are no record both become an empty record. Its type is then
 * undefined, which answer refuses, so a bad frame gets a reply instead of an exception.
 */
const parsed = (text: string): JsonRecord => {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
};

const placeOf = (loc: unknown): VesselReport['loc'] | undefined => {
  const { lat, lon } = isRecord(loc) ? loc : {};
  return typeof lat === 'number' && typeof lon === 'number' ? { lat, lon } : undefined;
};

/**
 * The limit is in kilometres but compared in metres, so 5 allows up to and including 5000. Points
 * are handed over with the longitude first.
 */
export const isWithin = (kilometres: number, from: VesselReport['loc'], to: VesselReport['loc']) =>
  metresFrom(toWorld([from.lon, from.lat]))([to.lon, to.lat]) <= 1000 * kilometres;

const ACCEPTED = { code: '0' };
const REFUSED = { code: '1' };

/** The other vessels in the fjord: those with a transponder, and other users who let themselves be seen. */
export class Traffic {
  fleet = fleetOf(300);
  /**
   * A socket with the value undefined is connected but not registered: send reaches it and the
   * count of connections includes it, while tell passes it over.
   */
  private readonly clients = new Map<WebSocket, Client | undefined>();
  private readonly timer: NodeJS.Timeout;
  private seconds = 0;

  constructor(private readonly cloud: Cloud) {
    this.timer = setInterval(() => this.tick(), 1000);
  }

  /** To all who are connected, as it is, also what no service should send. */
  send(text: string) {
    for (const socket of this.clients.keys()) {
      socket.send(text);
    }
  }

  readonly controls: Route[] = [
    post('/traffic', async ({ request }) => {
      const { vessels, send } = await recordBody(request);
      if (typeof vessels === 'number') {
        // The whole fleet is replaced, not added to; the next tick goes on with the new one.
        this.fleet = fleetOf(vessels);
      }
      if (send !== undefined) {
        this.send(isText(send) ? send : JSON.stringify(send));
      }
      return Response.json({ vessels: this.fleet.length, connections: this.clients.size });
    }),
  ];

  private tick() {
    this.seconds++;
    if (this.clients.size === 0) {
      return;
    }
    // Five neighbours together, so that each second has vessels of all kinds.
    const heard = this.fleet.filter(
      ({ isMoored }, index) => (Math.floor(index / 5) + this.seconds) % (isMoored ? MOORED : UNDER_WAY) === 0,
    );
    // At second 7 the vessels 15 to 19 give 3 + 7 = 10, so those under way are heard; the moored
    // among them wait for a sum divisible by 60, at second 57.
    for (const vessel of heard) {
      this.tell(reportOf(vessel, Date.now()));
    }
  }

  private tell(report: VesselReport, sender?: WebSocket) {
    for (const [socket, client] of this.clients) {
      const isWanted =
        client?.features.includes(report.type) && isWithin(client.radius, client.loc, report.loc);
      if (isWanted && socket !== sender) {
        socket.send(JSON.stringify({ type: 'vessel', data: report }));
      }
    }
  }

  private register(socket: WebSocket, data: JsonRecord, admin: JsonRecord) {
    const user = holderOf(this.cloud, data.tracking_id, data.auth_key);
    const loc = placeOf(data.loc);
    // A refused register also overwrites what was stored, so a client that was registered before
    // hears no more vessels. A radius that is missing or no number becomes 0.
    this.clients.set(
      socket,
      user &&
        loc && {
          user,
          loc,
          radius: Number(admin.receive_radius_km) || 0,
          features: Array.isArray(admin.features) ? admin.features : [],
          isHidden: admin.disable_broadcast === true,
        },
    );
    return user && loc ? ACCEPTED : REFUSED;
  }

  private move(socket: WebSocket, data: JsonRecord) {
    const client = this.clients.get(socket);
    const loc = placeOf(data.loc);
    if (!client || !loc) {
      return REFUSED;
    }
    // The place is stored before the check for hidden boats, since a hidden boat must still hear
    // the vessels around its new position.
    client.loc = loc;
    if (!client.isHidden) {
      // The user is looked up again on each move, with the one stored at registration as the
      // fallback if the id is no longer found.
      const { boat_info: boat } = this.cloud.users.byId(client.user._id) ?? client.user;
      const report: VesselReport = {
        tracking_id: trafficKeysOf(this.cloud, client.user).tracking_id,
        loc,
        timestamp: new Date().toISOString(),
        heading: Number(data.heading) || 0,
        speed: Number(data.speed) || 0,
        at_sea: data.at_sea === true,
        boat_name: isRecord(boat) && isText(boat.name) ? boat.name : '',
        type: 'radar',
      };
      this.tell(report, socket);
    }
    return ACCEPTED;
  }

  private answer(socket: WebSocket, { type, data, admin_data: admin }: JsonRecord) {
    const body = isRecord(data) ? data : {};
    switch (type) {
      case 'register':
        return this.register(socket, body, isRecord(admin) ? admin : {});
      case 'location':
        return this.move(socket, body);
      default:
        return REFUSED;
    }
  }

  readonly connect =
    (handle: HandleFrame): SocketHandler =>
    (socket, { origin, pathname }) => {
      this.clients.set(socket, undefined);
      socket.on('close', () => this.clients.delete(socket));
      socket.on('message', async (message) => {
        const text = String(message);
        const frame = parsed(text);
        // The type comes from the client and becomes part of a path, so it is encoded. A frame
        // without one is handled as 'undefined'.
        const type = encodeURIComponent(String(frame.type));
        const request = new Request(`${origin}${pathname}/${type}`, { method: 'POST', body: text });
        const answer = await handle(request, `/traffic/v1/ws/${type}`, () =>
          Response.json(this.answer(socket, frame)),
        );
        // No response from handle means that the connection is cut at once, without a reply or a
        // closing handshake.
        if (!answer) {
          socket.terminate();
          return;
        }
        // A response that is not ok is told by its status, so 503 becomes the code '503'. A
        // refusal by answer is an ok response with the code '1'.
        const data: unknown = answer.ok ? await answer.json() : { code: String(answer.status) };
        socket.send(JSON.stringify({ type: `${type}Reply`, correlation_id: frame.correlation_id, data }));
      });
    };

  close() {
    clearInterval(this.timer);
  }
}
