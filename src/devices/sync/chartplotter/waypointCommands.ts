import isEqual from 'fast-deep-equal';
import { isRecord } from '@/platform/isRecord';
import { sendCommandAcrossWebsocket, type UnitSocket } from '../../link/unitSocket';
import { ALLOW_VYX_NOTIFICATIONS, create, EVENTS, eventSet, fetchList, tell } from './events';
import type { UnitKind } from './liveItems';
import type { UnitWaypoint } from './waypoint';

type NewWaypoint = Omit<UnitWaypoint, 'wpId'>;

const isWaypoint = (value: unknown): value is UnitWaypoint =>
  isRecord(value) &&
  typeof value.wpId === 'string' &&
  [value.latitude, value.longitude].every((coordinate) => typeof coordinate === 'number');

export const WAYPOINTS: UnitKind<UnitWaypoint> = {
  saved: EVENTS.waypoint,
  deleted: EVENTS.waypointDeleted,
  idField: 'wpId',
  isItem: isWaypoint,
};

/** All that the unit has, those in its bin included. */
export const fetchWaypointsFromMfd = (socket: UnitSocket) =>
  fetchList(
    socket,
    {
      id: EVENTS.waypoints,
      includeDeleted: 'includeDeletedWaypoints',
      list: 'waypoints',
      deletedList: 'deletedWaypoints',
      asker: 'fetchWaypointsFromMfd',
    },
    isWaypoint,
  );

const eventOf = (waypoint: NewWaypoint & { wpId?: string }, creationTime?: string) => ({
  _id: waypoint._id ?? null,
  ...(waypoint.wpId && { wpId: waypoint.wpId }),
  colorId: waypoint.colorId,
  iconId: waypoint.iconId,
  id: EVENTS.waypoint,
  latitude: waypoint.latitude,
  longitude: waypoint.longitude,
  wpName: waypoint.wpName,
  ...(creationTime && { creationTime }),
  lastModificationTime: waypoint.lastModificationTime,
  sync_id: waypoint.sync_id,
  notify: ALLOW_VYX_NOTIFICATIONS,
  flags: waypoint.flag,
  alarmRadius: waypoint.alarmRadius,
  depth: waypoint.depth,
  zoomLevel: waypoint.zoomLevel,
});

/** Whether the unit would hear of anything new but a time. */
export const saysMore = (waypoint: UnitWaypoint, known: UnitWaypoint) => {
  const { lastModificationTime } = known;
  return !isEqual(eventOf({ ...waypoint, lastModificationTime }), eventOf(known));
};

/** Makes them one by one, and tells the id that the unit gives to each. One that it doesn't make is left out. */
export const createWaypoints = async (
  waypoints: readonly NewWaypoint[],
  socket: UnitSocket,
  onMade: (index: number, id: string, fractionDone: number) => void,
) => {
  let made = 0;
  for (const [index, waypoint] of waypoints.entries()) {
    const id = await create(socket, eventOf(waypoint, waypoint.creationTime), 'wpId');
    if (id) {
      made += 1;
      onMade(index, id, made / waypoints.length);
    }
  }
};

/** Milliseconds. */
const LONGEST_CHANGE = 1000;

/** Changes them one by one. One that lay in the bin is out of it again. */
export const updateWaypoints = async (waypoints: readonly UnitWaypoint[], socket: UnitSocket) => {
  for (const waypoint of waypoints) {
    const command = eventSet(eventOf(waypoint));
    await sendCommandAcrossWebsocket(command, socket, true, LONGEST_CHANGE).catch(() => {});
  }
};

export const deleteWaypoints = async (waypoints: readonly UnitWaypoint[], socket: UnitSocket) => {
  for (const { wpId } of waypoints) {
    await tell(socket, { id: EVENTS.waypointDeleted, wpId }).catch(() => {});
  }
};
