import { type Action, isAction, type UnknownAction } from '@reduxjs/toolkit';
import { isToldByCloud } from '@/content/items/download';
import { timeOfItemChange } from '@/content/items/itemLists';
import { resetPlaces } from '@/content/places/placesState';
import { resetRoutes } from '@/content/routes/routesState';
import { resetTracks } from '@/content/tracks/tracksActions';
import type { Item } from '@/core/items/item';
import { RuROFlag } from '@/core/items/itemVisibility';
import { keyOf } from '@/core/outbox/itemEdits';
import { itemLists, itemsIn } from '@/core/outbox/outboxKinds';
import { getUserId } from '@/core/session/accountSelectors';
import { logoutSuccess } from '@/core/session/authActions';
import { SESSION_STARTS } from '@/core/session/sessionStarts';
import type { AppMiddleware, RootState } from '@/core/store/types';
import { asNew, KEPT_PLACES, KEPT_ROUTES, KEPT_TRACKS, type KeptKind } from './keptItems';
import { getUntold, noteGone, noteUntold, rememberFor } from './unitMemoryState';

// An item leaves its list for good when somebody has deleted it so, here or on another phone. Chartplotters may have it still,
// and must not bring it back.

/** These empty lists, and delete nothing. */
const FORGETTING: string[] = [resetPlaces, resetRoutes, resetTracks, logoutSuccess].map(({ type }) => type);

const goneNow = (item: Item): Item => {
  const { _id, client_id, sync_id } = item;
  return { _id, client_id, sync_id, updated_at: timeOfItemChange(item) };
};

/** What is due after an action that may have taken items out of a list. */
const followUps =
  <Kind extends Item>({ name, listOf, adopt }: KeptKind<Kind>) =>
  (before: RootState, after: RootState, { type }: Action): UnknownAction[] => {
    const [earlier, now] = [itemsIn(before, name), itemsIn(after, name)];
    const isDownload = itemLists().some((list) => list.name === name && list.downloaded === type);
    if (!isDownload && now.length >= earlier.length) {
      return [];
    }
    const keys = new Set(now.map(keyOf));
    const byId = new Map(now.map((item) => [item._id, item]));
    const left = listOf(before).filter((item) => !keys.has(keyOf(item)) && !byId.has(item._id));
    const untold = new Set(getUntold(before, name));
    // The cloud has had its say: what it doesn't know was never in this account's list.
    const isForeign = ({ _id = '' }: Item) => isDownload && untold.has(_id);
    const isPlace = ({ flags }: Item) => flags !== RuROFlag.HideRoutePoint;
    // Another phone may have brought it to the cloud already.
    const foreign = left
      .filter((item) => isForeign(item) && isPlace(item))
      .map(asNew)
      .filter((item) => !keys.has(keyOf(item)));
    const gone = left.filter((item) => !isForeign(item));
    const leaving = new Map(left.map((item) => [item._id, item]));
    const stillUntold = [...untold].filter((id) => {
      // What leaves now goes with the next download: the application may end while the disk has the list of before.
      const item = byId.get(id) ?? leaving.get(id);
      return item && !isToldByCloud(item);
    });
    return [
      ...(gone.length > 0 ? [noteGone(name, gone.map(goneNow))] : []),
      ...(stillUntold.length < untold.size ? [noteUntold(name, stillUntold)] : []),
      ...(foreign.length > 0 ? [adopt(foreign)] : []),
    ];
  };

const LISTS = [followUps(KEPT_PLACES), followUps(KEPT_ROUTES), followUps(KEPT_TRACKS)];

export const lostItemsMiddleware: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    const before = getState();
    const result = next(action);
    if (isAction(action) && SESSION_STARTS.includes(action.type)) {
      const user = getUserId(getState());
      if (user) dispatch(rememberFor(user));
    } else if (isAction(action) && !FORGETTING.includes(action.type)) {
      const after = getState();
      for (const due of LISTS.flatMap((followUpsOf) => followUpsOf(before, after, action))) {
        dispatch(due);
      }
    }
    return result;
  };
