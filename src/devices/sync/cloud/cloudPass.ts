import type { UnknownAction } from '@reduxjs/toolkit';
import { isServerId } from '@/content/items/itemLists';
import { downloadPlaces } from '@/content/places/placesCloud';
import {
  endPlacesSync,
  getIsPlacesLoading,
  setPlacesLastSyncTime,
  startPlacesSync,
} from '@/content/places/placesState';
import { downloadRoutes } from '@/content/routes/routesCloud';
import {
  endRoutesSync,
  getIsRoutesLoading,
  setRoutesLastSyncTime,
  startRoutesSync,
} from '@/content/routes/routesState';
import { endTracksSync, setTracksLastSyncTime, startTracksSync } from '@/content/tracks/tracksActions';
import { downloadTracks } from '@/content/tracks/tracksCloud';
import { getIsTracksLoading } from '@/content/tracks/tracksState';
import type { Item } from '@/core/items/item';
import { changingIn } from '@/core/outbox/itemChanges';
import { keyOf } from '@/core/outbox/itemEdits';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { KEPT_PLACES, KEPT_ROUTES, KEPT_TRACKS, type KeptKind } from '../keptItems';
import { type OwnStore, ownStore } from '../ownStore';
import { tracksSwitch } from '../tracksSwitch';
import { joinDoublePlaces, joinDoubleRoutes, joinDoubleTracks } from './doubles';

// The outbox brings every change to the cloud. A pass brings the cloud's list, and queues what is left then: items that only
// this phone has, and items that two phones have taken from the same unit.

/** Kinds that a pass is at work on: a save ends the list's own sign of that. */
const underWay = perRun(() => new Set<string>());

interface Pass<Kind extends Item> {
  kind: KeptKind<Kind>;
  download(): AppThunk<Promise<void>>;
  isLoading(state: RootState): boolean;
  started(): UnknownAction;
  ended(): UnknownAction;
  endedAt(time: string): UnknownAction;
  join?(store: OwnStore): void;
}

/** Nobody else has them, and nothing waits that would bring them. */
const queueOwn = <Kind extends Item>(store: OwnStore, { name, listOf, adopt }: KeptKind<Kind>) => {
  const state = store.state();
  const changing = changingIn(state, name);
  const own = listOf(state).filter((item) => !isServerId(item._id) && !changing.has(keyOf(item)));
  if (own.length > 0) {
    store.change(adopt(own));
  }
};

const pass =
  <Kind extends Item>({ kind, isLoading, ...does }: Pass<Kind>) =>
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (isLoading(getState()) || underWay().has(kind.name)) {
      return;
    }
    const store = ownStore(dispatch, getState);
    const running = underWay();
    running.add(kind.name);
    dispatch(does.started());
    try {
      await dispatch(does.download());
      if (store.isOwnerThere()) {
        does.join?.(store);
        queueOwn(store, kind);
      }
    } finally {
      running.delete(kind.name);
      if (store.isOwnerThere()) {
        dispatch(does.endedAt(new Date().toISOString()));
        dispatch(does.ended());
      }
    }
  };

export const syncPlacesWithCloud = pass({
  kind: KEPT_PLACES,
  download: downloadPlaces,
  isLoading: getIsPlacesLoading,
  started: startPlacesSync,
  ended: endPlacesSync,
  endedAt: setPlacesLastSyncTime,
  join: joinDoublePlaces,
});

export const syncRoutesWithCloud = pass({
  kind: KEPT_ROUTES,
  download: downloadRoutes,
  isLoading: getIsRoutesLoading,
  started: startRoutesSync,
  ended: endRoutesSync,
  endedAt: setRoutesLastSyncTime,
  join: joinDoubleRoutes,
});

export const syncTracksWithCloud = pass({
  kind: KEPT_TRACKS,
  download: downloadTracks,
  isLoading: getIsTracksLoading,
  started: startTracksSync,
  ended: endTracksSync,
  endedAt: setTracksLastSyncTime,
  join(store) {
    // They come from units, or not at all.
    if (tracksSwitch().isOn) joinDoubleTracks(store);
  },
});

/** Starts all three, and waits for none. */
export const syncWRnTWithCloud = (): AppThunk => (dispatch) => {
  for (const sync of [syncPlacesWithCloud, syncRoutesWithCloud, syncTracksWithCloud]) {
    dispatch(sync());
  }
};
