import { isRecord } from '@/platform/isRecord';
import {
  sendCommandAcrossWebsocket,
  sendCommandAndWait,
  type UnitCommand,
  type UnitSocket,
} from '../../link/unitSocket';

// Chartplotters of the operating-system family speak in events, whoever tells of one: the phone of what it wants done, the unit
// of what it has done, and of what is done at the helm. Nothing says which is the answer to what.

export const EVENTS = {
  waypoint: 6,
  waypointDeleted: 26,
  waypoints: 29,
  notice: 31,
  routes: 33,
  route: 34,
  routeDeleted: 35,
  tracks: 30,
  track: 27,
  trackDeleted: 28,
} as const;

/** The first words of a sync. From then on the unit also tells what is done at the helm. */
export const registration = { EventReg: Object.values(EVENTS) };

/** The unit needn't tell those aboard of each single item. */
export const ALLOW_VYX_NOTIFICATIONS = false;

export type UnitEvent = Record<string, unknown>;

export const eventSet = (event: UnitEvent): UnitCommand => ({ EventSet: [event] });

const parsed = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

export const eventsIn = (text: string): UnitEvent[] => {
  const frame = parsed(text);
  return isRecord(frame) && Array.isArray(frame.EventSet) ? frame.EventSet.filter(isRecord) : [];
};

/** Milliseconds. A unit that is switched off ends no connection, and thousands of items take their time. */
const LONGEST_SILENCE = 180_000;

/** One that has fallen silent gets no further commands: each would wait as long. */
const ask = (socket: UnitSocket, event: UnitEvent, isReply: (text: string) => boolean) =>
  sendCommandAndWait(eventSet(event), socket, isReply, LONGEST_SILENCE).catch((error: unknown) => {
    socket.close();
    throw error;
  });

interface List {
  id: number;
  includeDeleted: string;
  list: string;
  deletedList: string;
  /** Who asks, for whoever reads an error. */
  asker: string;
}

/** Asks for all items of a kind, those in the bin included. Whatever else the unit has to say meanwhile is no answer. */
export const fetchList = async <Kind extends object>(
  socket: UnitSocket,
  { id, includeDeleted, list, deletedList, asker }: List,
  isItem: (value: unknown) => value is Kind,
): Promise<Kind[]> => {
  const listIn = (text: string) => eventsIn(text).find((event) => event.id === id);
  const text = await ask(socket, { id, [includeDeleted]: true }, (frame) => listIn(frame) !== undefined);
  const event = listIn(text);
  const items = event?.[list];
  if (!Array.isArray(items)) {
    throw new Error(`${asker}: Malformed response: ${JSON.stringify(parsed(text), null, 2)}`);
  }
  const inBin = event?.[deletedList];
  return [
    ...items.filter(isItem),
    ...(Array.isArray(inBin) ? inBin.filter(isItem).map((item) => ({ ...item, deleted: true })) : []),
  ];
};

/** Degrees: some ten metres. A unit may round them. */
const SAME_POSITION = 0.0001;
const isElsewhere = (sent: UnitEvent, answer: UnitEvent) =>
  ['latitude', 'longitude'].some(
    (field) =>
      answer[field] !== undefined && Math.abs(Number(answer[field]) - Number(sent[field])) > SAME_POSITION,
  );

/**
 * Whether an answer is about the item that was sent: somebody may make another one at the helm at that very moment. Our id of it
 * tells, else where it is and what it is called; a unit may shorten a name, and gives one to what has none.
 */
const isAbout = (sent: UnitEvent, answer: UnitEvent) => {
  if (answer.id !== undefined && answer.id !== sent.id) {
    return false;
  }
  if (answer.sync_id && sent.sync_id) {
    return answer.sync_id === sent.sync_id;
  }
  const names = Object.keys(sent).filter((field) => field.endsWith('Name') && sent[field]);
  return (
    !isElsewhere(sent, answer) &&
    names.every((field) => String(sent[field]).startsWith(String(answer[field] ?? '')))
  );
};

/** Has the unit make an item, and gives the id that it has there. Nothing where that fails. */
export const create = async (
  socket: UnitSocket,
  event: UnitEvent,
  idField: string,
): Promise<string | undefined> => {
  const text = await ask(socket, event, (frame) => {
    const [answer] = eventsIn(frame);
    return !answer || isAbout(event, answer);
  }).catch(() => '');
  const id = eventsIn(text)[0]?.[idField];
  return typeof id === 'string' && id ? id : undefined;
};

/** Nobody waits for what comes of it. */
export const tell = (socket: UnitSocket, event: UnitEvent) =>
  sendCommandAcrossWebsocket(eventSet(event), socket, false);
