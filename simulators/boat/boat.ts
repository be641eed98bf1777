import type { WebSocket } from 'ws';
import { Passage, SMALL_FAIRWAYS } from '../fairways/passage';
import { recordBody } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, post, type Route } from '../http/routes';
import type { SocketHandler } from '../http/sockets';

const KNOT = 1852 / 3600;

/** As a browser tells a position. */
interface BoatPosition {
  latitude: number;
  longitude: number;
  accuracy: number;
  heading: number;
  /** Metres per second. */
  speed: number;
}

/** A stretch that is sailed at one speed, from one moment to another. */
interface Stretch {
  passage: Passage;
  /** Seconds since the boat has left. */
  from: number;
  until: number;
}

type Waypoint = [longitude: number, latitude: number, seconds?: number];

const isWaypoint = (value: unknown): value is Waypoint =>
  Array.isArray(value) && (value.length === 2 || value.length === 3) && value.every(Number.isFinite);

/** With a time at each position the boat is there then, else it keeps its speed. */
const stretchesOf = (waypoints: Waypoint[], speed: number): Stretch[] => {
  let until = waypoints[0]?.[2] ?? 0;
  return waypoints.slice(1).map(([longitude, latitude, seconds], index) => {
    const [fromX, fromY] = waypoints[index] ?? [longitude, latitude];
    const passage = new Passage([
      [fromX, fromY],
      [longitude, latitude],
    ]);
    const from = until;
    until = Math.max(from, seconds ?? from + passage.length / speed);
    return { passage, from, until };
  });
};

/** The boat with the user on board. A page of the application that is being developed is where it is. */
export class Boat {
  private stretches: Stretch[] = [];
  private left = 0;
  private readonly pages = new Set<WebSocket>();
  private readonly timer = setInterval(() => this.tell(), 1000);

  sail(waypoints: Waypoint[], knots = 6) {
    this.stretches = stretchesOf(waypoints, knots * KNOT);
    this.left = Date.now();
    this.tell();
  }

  /** Nothing before it has left, and the last position ever after. */
  position(time = Date.now()): BoatPosition | undefined {
    const seconds = (time - this.left) / 1000;
    const stretch = this.stretches.find(({ until }) => seconds < until) ?? this.stretches.at(-1);
    if (!stretch) {
      return undefined;
    }
    const { passage, from, until } = stretch;
    const part = until > from ? Math.min(1, Math.max(0, (seconds - from) / (until - from))) : 1;
    const { position, heading } = passage.at(part * passage.length);
    const isUnderWay = part > 0 && part < 1;
    const speed = isUnderWay ? passage.length / (until - from) : 0;
    return { latitude: position[1], longitude: position[0], accuracy: 4, heading, speed };
  }

  readonly connect: SocketHandler = (socket) => {
    this.pages.add(socket);
    socket.on('close', () => this.pages.delete(socket));
    this.tell();
  };

  private tell() {
    const position = this.position();
    for (const page of position ? this.pages : []) {
      page.send(JSON.stringify(position));
    }
  }

  private moor() {
    this.stretches = [];
    for (const page of this.pages) {
      page.send('null');
    }
  }

  readonly controls: Route[] = [
    get('/boat', () => Response.json(this.position() ?? null)),
    post('/boat', async ({ request }) => {
      const { positions = SMALL_FAIRWAYS[0]?.points, knots = 6 } = await recordBody(request);
      const isWay = Array.isArray(positions) && positions.length > 1 && positions.every(isWaypoint);
      this.sail(
        isWay ? positions : refuse('VALIDATION'),
        Number(knots) > 0 ? Number(knots) : refuse('VALIDATION'),
      );
      return Response.json(this.position());
    }),
    del('/boat', () => {
      this.moor();
      return Response.json({});
    }),
  ];

  close() {
    clearInterval(this.timer);
  }
}
