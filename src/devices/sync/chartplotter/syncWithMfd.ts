/*
 * Runs one sync with a unit over a websocket and keeps the sync's state in the store from start to
 * end. The exchange goes through waypoints, then routes, then tracks if their switch is on, and a
 * failure in one step keeps the later ones from running. Text from the socket is split into events
 * and handed to the hearers in the shared sync object, while a store subscription watches whether
 * the unit is still listed. After a successful exchange the result is recorded and the cloud pass
 * is set off.
 */
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { setShowSnackbar } from '@/ui/popups/popupsState';
import { openWebsocket, sendCommandAcrossWebsocket, type UnitSocket } from '../../link/unitSocket';
import { getDetectedMfdIp } from '../../network/devicesMonitorState';
import { fetchDeviceByIP } from '../../network/discovery/sweep';
import { updateLastWRntSyncTimeStamp } from '../../registry/registration';
import { syncWRnTWithCloud } from '../cloud/cloudPass';
import { KEPT_PLACES, KEPT_ROUTES, knowAgain } from '../keptItems';
import { ownStore } from '../ownStore';
import { placesFinder } from '../routePoints';
import { addSyncRecord, end, recordOf, setError, start } from '../syncState';
import { tracksSwitch } from '../tracksSwitch';
import { eventsIn, registration } from './events';
import { waypointFinder } from './finders';
import { followItems } from './liveItems';
import {
  sendSyncBeganNotificationToMfdOverSocket,
  sendSyncCompleteNotificationToMfdOverSocket,
} from './notices';
import { syncRoutesWithMfd } from './routeSync';
import { syncTracksWithMfd } from './trackSync';
import { marshalWaypoint, WAYPOINT_MARKS } from './waypoint';
import { fetchWaypointsFromMfd, WAYPOINTS } from './waypointCommands';
import { syncWaypointsWithMfd, type UnitSync } from './waypointSync';

/**
 * Counts only the attempts after the first: with 3, a unit gets four attempts and three pauses
 * before the error goes to the caller.
 */
const RETRIES = 3;
/** Milliseconds between two attempts, and before the cloud's turn. */
const MOMENT = 1000;

const open = async (
  address: string,
  overhear: (text: string) => void,
  retries = RETRIES,
): Promise<UnitSocket> => {
  try {
    // The `await` matters: without it a rejected promise would leave the function past the
    // `catch`, and there would be no second attempt.
    return await openWebsocket(address, overhear);
  } catch (error) {
    if (retries === 0) {
      throw error;
    }
    await delay(MOMENT);
    return open(address, overhear, retries - 1);
  }
};

/** Questions to a unit that has fallen silent, before it counts as gone: about a minute. */
const LOOKS = 30;

/**
 * A unit that is no longer listed may have been left by its user, have ended another connection, or just be busy. One that
 * doesn't answer for a while is gone, and nothing waits for it.
 */
const closeWhenLost =
  (serialNumber: string, socket: UnitSocket): AppThunk<() => void> =>
  (_dispatch, getState) => {
    // Compares addresses, so a unit that is listed again under another address counts as no longer
    // listed for this socket.
    const isListed = () => getDetectedMfdIp(serialNumber, getState()) === socket.address;
    const closeUnlessThere = async () => {
      // The loop also ends early when the socket has been closed elsewhere, for instance because
      // the sync is over.
      for (let looked = 0; looked < LOOKS && socket.isOpen(); looked += 1) {
        if (await fetchDeviceByIP(socket.address)) return;
        await delay(MOMENT);
      }
      socket.close();
    };
    let wasListed = isListed();
    return store().subscribe(() => {
      // The store calls this on each change. Only the step from listed to unlisted starts the
      // questions; otherwise each change while the unit is away would start another loop.
      if (wasListed && !isListed()) closeUnlessThere();
      wasListed = isListed();
    });
  };

const exchange = async (sync: UnitSync) => {
  const { socket, store } = sync;
  await sendCommandAcrossWebsocket(registration, socket, false);
  sendSyncBeganNotificationToMfdOverSocket(socket);

  const aboard = followItems(sync, await fetchWaypointsFromMfd(socket), WAYPOINTS);
  const earlier = aboard.all().map(marshalWaypoint);
  await knowAgain(sync, KEPT_PLACES, earlier, WAYPOINT_MARKS);
  const waypointOf = waypointFinder(sync, earlier);
  // A function, because it reads the store anew: the second call, for the routes, also sees places
  // that the waypoint sync has just taken in.
  const findPlaces = () =>
    placesFinder(KEPT_PLACES.listOf(store.state()), (place) => {
      // Compared with `undefined` and not by truthiness, so that 0 degrees stays a valid
      // coordinate.
      const { longitude, latitude } = waypointOf(place) ?? {};
      return longitude === undefined || latitude === undefined ? undefined : [longitude, latitude];
    });
  const points = findPlaces();
  for (const route of KEPT_ROUTES.listOf(store.state())) {
    if (!route.deleted) points.placesOf(route);
  }
  const waypoints = await syncWaypointsWithMfd(sync, aboard, points.lent());
  await syncRoutesWithMfd(sync, {
    placesOf: findPlaces().placesOf,
    waypoints: waypoints.map(marshalWaypoint),
    // What the sync has changed itself makes no route later.
    earlierWaypoints: aboard.all().map(marshalWaypoint),
  });
  if (tracksSwitch().isOn) {
    await syncTracksWithMfd(sync);
  }
};

/** Brings places and routes in line with a chartplotter of the operating-system family, then with the cloud. Never fails. */
export const syncWithMfd =
  (serialNumber: string, address: string, model: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const own = ownStore(dispatch, getState);
    dispatch(start(serialNumber));
    try {
      const hearers: UnitSync['hearers'] = new Set();
      const socket = await open(address, (text) => {
        for (const event of eventsIn(text)) {
          for (const hear of hearers) hear(event);
        }
      });
      // Taken once the socket is open, so failed attempts to connect don't count towards the
      // recorded sync.
      const began = Date.now();
      const stopWatching = dispatch(closeWhenLost(serialNumber, socket));
      try {
        await exchange({ unit: serialNumber, socket, store: own, hearers });
        sendSyncCompleteNotificationToMfdOverSocket(socket);
      } finally {
        // Runs after a failed exchange too, or the subscription would outlive its socket.
        stopWatching();
        socket.close();
      }
      own.change(addSyncRecord(recordOf(serialNumber, began)));
      own.change(updateLastWRntSyncTimeStamp(serialNumber));
      own.change(setShowSnackbar({ text: t('sync_complete_with_mfd', { mfd: model }) }));
      await delay(MOMENT);
      // Not awaited, so the end of this sync is dispatched without waiting for the cloud.
      own.change(syncWRnTWithCloud());
    } catch (error) {
      // The error stops here whether or not it is shown, which is why the returned promise still
      // resolves.
      if (own.isOwnerThere()) {
        dialogWithMessage(t('sync_failed'), t('sync_failed_details'));
        dispatch(setError(serialNumber, error));
      }
    } finally {
      dispatch(end(serialNumber));
    }
  };
