import { dialogWithMessage } from '@/core/dialogs/dialog';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { setShowSnackbar } from '@/ui/popups/popupsState';
import { openWebsocket, sendCommandAcrossWebsocket, type UnitSocket } from '../../link/unitSocket';
import { updateLastWRntSyncTimeStamp } from '../../registry/registration';
import { syncWRnTWithCloud } from '../cloud/cloudPass';
import { marshalItem } from '../comparing/marshalled';
import { KEPT_PLACES, KEPT_ROUTES } from '../keptItems';
import { ownStore } from '../ownStore';
import { placesFinder } from '../routePoints';
import { addSyncRecord, end, recordOf, setError, start } from '../syncState';
import { tracksSwitch } from '../tracksSwitch';
import { getItemsOnUnit } from '../unitItemsState';
import { registration } from './events';
import {
  sendSyncBeganNotificationToMfdOverSocket,
  sendSyncCompleteNotificationToMfdOverSocket,
} from './notices';
import { syncRoutesWithMfd } from './routeSync';
import { syncTracksWithMfd } from './trackSync';
import { marshalWaypoint } from './waypoint';
import { fetchWaypointsFromMfd } from './waypointCommands';
import { applyIncomingPlaceChanges, syncWaypointsWithMfd, type UnitSync } from './waypointSync';

const RETRIES = 3;
/** Milliseconds between two attempts, and before the cloud's turn. */
const MOMENT = 1000;
/** Milliseconds until the unit has said all that it has to say of its waypoints. */
const LATE_ANSWERS = 2000;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

const open = async (address: string, retries = RETRIES): Promise<UnitSocket> => {
  try {
    return await openWebsocket(address);
  } catch (error) {
    if (retries === 0) {
      throw error;
    }
    await wait(MOMENT);
    return open(address, retries - 1);
  }
};

const marshalledWaypoints = async (socket: UnitSocket) =>
  (await fetchWaypointsFromMfd(socket)).map(marshalWaypoint);

const exchange = async (sync: UnitSync) => {
  const { unit, socket, store } = sync;
  await sendCommandAcrossWebsocket(registration, socket, false);
  sendSyncBeganNotificationToMfdOverSocket(socket);

  const places = KEPT_PLACES.listOf(store.state());
  const points = placesFinder(places);
  for (const route of KEPT_ROUTES.listOf(store.state())) {
    if (!route.deleted) points.placesOf(route);
  }
  const lent = points.lent();
  const onUnit = getItemsOnUnit(store.state(), unit);
  const earlierWaypoints = await marshalledWaypoints(socket);
  const marshalled = [...places, ...lent].map((place) => marshalItem(place, onUnit[place.client_id ?? '']));
  const incoming = await syncWaypointsWithMfd(sync, earlierWaypoints, marshalled);
  await applyIncomingPlaceChanges(sync, incoming, lent, true);

  await wait(LATE_ANSWERS);
  const waypoints = await marshalledWaypoints(socket);
  const placesNow = KEPT_PLACES.listOf(store.state());
  const { placesOf } = placesFinder(placesNow);
  await syncRoutesWithMfd(sync, KEPT_ROUTES.listOf(store.state()), {
    places: placesNow,
    placesOf,
    waypoints,
    earlierWaypoints,
  });
  if (tracksSwitch().isOn) {
    await syncTracksWithMfd(sync);
  }
};

/** Brings places and routes in line with a chartplotter of the operating-system family, then with the cloud. Never fails. */
export const syncWithMfd =
  (serialNumber: string, address: string, model: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = ownStore(dispatch, getState);
    dispatch(start(serialNumber));
    try {
      const socket = await open(address);
      const began = Date.now();
      try {
        await exchange({ unit: serialNumber, socket, store });
        sendSyncCompleteNotificationToMfdOverSocket(socket);
      } finally {
        socket.close();
      }
      store.change(addSyncRecord(recordOf(serialNumber, began)));
      store.change(updateLastWRntSyncTimeStamp(serialNumber));
      store.change(setShowSnackbar({ text: t('sync_complete_with_mfd', { mfd: model }) }));
      await wait(MOMENT);
      store.change(syncWRnTWithCloud());
    } catch (error) {
      if (store.isOwnerThere()) {
        dialogWithMessage(t('sync_failed'), t('sync_failed_details'));
        dispatch(setError(serialNumber, error));
      }
    } finally {
      dispatch(end(serialNumber));
    }
  };
