import type { Action } from '@reduxjs/toolkit';
import { call, put, take } from 'typed-redux-saga';
import { isDataManagementRootModeStack, onClose } from '@/chart/modes/listModes';
import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { popMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import type { Item } from '@/core/items/item';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { isRoutePoint, MapItemStatus, setVisibilityFlag } from '@/core/items/itemVisibility';
import { answered } from '@/core/items/listReducer';
import { endOfChange } from '@/core/outbox/queuedChange';
import { logoutSuccess } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';
import { type TextKey, t } from '@/i18n/texts';
import { setShowSnackbar } from '@/ui/popups/popupsState';
import { PLACES } from '../../places/placeOperations';
import { deletePlacesSuccess, getPlacesArray } from '../../places/placesState';
import { type Bookmarkable, bookmarkIdOf, isBookmarkOf } from '../../publicPlaces/bookmarks/bookmark';
import { deleteBookmarks, restoreBookmarks } from '../../publicPlaces/bookmarks/changeBookmarks';
import { ROUTES } from '../../routes/routeOperations';
import { ROUTES_ACTION_TYPES } from '../../routes/routesState';
import { checkAndDeletePlacesFromTracks, TRACKS } from '../../tracks/trackOperations';
import { among, binItems, changeItems, chosenItems, deleteItems, type Transactions } from '../bulkChanges';
import { dataExportSetLoading, getExportTypeFromItem } from '../exchange/exportRequest';
import type { ItemKind } from '../itemOperations';
import { deleteShares, putShares } from '../shares/changeShares';
import { isSavedShare } from '../shares/share';
import { NAVIGATION_REFERRER, shareItem } from '../shares/shareItem';
import { getShares } from '../shares/sharesSelectors';
import { getReadableEntityNameByItemType } from '../showDeleteConfirmationModal';
import { type ItemsControlsActionsKey, type ManageParams, manageItems } from './manageItems';
import { forgetLeftList, getIsListOpen } from './openedList';

type Items = readonly Item[];
/** The requests of a change, or whether the cloud has taken it. */
type Change = AppThunk<Transactions | Promise<boolean>>;

/** How a change reaches the items of a type. */
interface Ways {
  /** What there is of an item now. Whoever asks may have seen it before another device was at work. */
  findKept: (state: RootState) => (item: Item) => { deleted?: boolean } | undefined;
  remove: (items: Items, isForGood: boolean) => Change;
  restore: (items: Items) => Change;
  /** Absent where the chart shows them all. */
  setFlags?: (items: Items, flagsOf: (item: Item) => number | undefined) => Change;
}

const own = <Kind extends Item>(
  kind: ItemKind<Kind>,
  marksOfBin = (time: string): Partial<Item> => ({ deleted: true, deleted_at: time }),
): Ways => ({
  findKept: (state) => among(kind.itemsOf(state)),
  remove: (items, isForGood) => (isForGood ? deleteItems(kind, items) : binItems(kind, items, marksOfBin)),
  restore: (items) => changeItems(kind, items, { of: () => ({ deleted: false }), createsMissing: true }),
  setFlags: (items, flagsOf) =>
    changeItems(kind, items, { of: (_stored, item) => ({ flags: flagsOf(item) }) }),
});

const ownPlaces: Ways = {
  ...own(PLACES),
  remove: (items, isForGood) => (dispatch, getState) => {
    const places = chosenItems(getPlacesArray(getState()), items);
    checkAndDeletePlacesFromTracks(places.flatMap(({ _id }) => _id ?? []));
    return dispatch(own(PLACES).remove(items, isForGood));
  },
};

/** Of others. What this user has of them is the share. */
const saved: Ways = {
  findKept: (state) => {
    const shares = new Map(getShares(state).map((share) => [share._id, share]));
    return (item) => (isSavedShare(item) ? shares.get(item.share_id) : undefined);
  },
  remove: (items, isForGood) => (dispatch) => {
    const places = items.filter(({ item_type }) => item_type === PLACE_TYPES.SAVED_PLACE);
    checkAndDeletePlacesFromTracks(places.flatMap(({ _id }) => _id ?? []));
    const ids = items.filter(isSavedShare).map(({ share_id }) => share_id);
    return dispatch(deleteShares(ids, isForGood));
  },
  restore: (items) =>
    putShares(
      items.filter(isSavedShare).map(({ share_id }) => ({ _id: share_id, deleted: false })),
      true,
    ),
  setFlags: (items, flagsOf) =>
    putShares(
      items
        .filter(isSavedShare)
        .map((item) => ({ _id: item.share_id, user_settings: { flags: flagsOf(item) } })),
    ),
};

const bookmarks: Ways = {
  findKept:
    ({ bookmarks: { bookmarks: all } }) =>
    (item: Bookmarkable) =>
      all.find((bookmark) => bookmarkIdOf(bookmark) === item.bookmark_id) ?? all.find(isBookmarkOf(item)),
  remove: deleteBookmarks,
  restore: restoreBookmarks,
};

const WAYS: Partial<Record<string, Ways>> = {
  [PLACE_TYPES.PLACE]: ownPlaces,
  [ROUTE_TYPES.ROUTE]: own(ROUTES),
  [TRACK_TYPES.TRACK]: own(TRACKS, (time) => ({ deleted: true, deleted_at: time, updated_at: time })),
  [PLACE_TYPES.SAVED_PLACE]: saved,
  [ROUTE_TYPES.SAVED_ROUTE]: saved,
  [TRACK_TYPES.SAVED_TRACK]: saved,
  [PLACE_TYPES.PUBLIC_PLACE]: bookmarks,
  [PLACE_TYPES.NAVILY_PUBLIC_PLACE]: bookmarks,
  [PLACE_TYPES.PUBLIC_PLACE_PARTIAL]: bookmarks,
  [PLACE_TYPES.PUBLIC_BOOKMARK]: bookmarks,
  [PLACE_TYPES.NAVILY_PUBLIC_BOOKMARK]: bookmarks,
};

/** Items whose new flags are known bring them along. */
const flagsFor =
  (status: MapItemStatus, { batchUpdate }: ManageParams) =>
  (item: Item) =>
    batchUpdate ? item.flags : setVisibilityFlag(status, isRoutePoint(item));

type Whereabouts = 'list' | 'bin' | 'nowhere';

interface Deed {
  change: (ways: Ways, items: Items, params: ManageParams) => Change | undefined;
  /** What is said once the cloud has taken it. */
  message: TextKey;
  /** Where the items lie before it and after it. Absent where they stay. */
  moves?: { from: Whereabouts; to: Whereabouts };
}

const DEEDS: Partial<Record<ItemsControlsActionsKey, Deed>> = {
  Delete: {
    change: ({ remove }, items) => remove(items, false),
    message: 'data_management_add_to_bin_snackbar_message',
    moves: { from: 'list', to: 'bin' },
  },
  DeletePermanently: {
    change: ({ remove }, items) => remove(items, true),
    message: 'data_management_delete_snackbar_message',
    moves: { from: 'bin', to: 'nowhere' },
  },
  RestoreDeleted: {
    change: ({ restore }, items) => restore(items),
    message: 'data_management_restore_snackbar_message',
    moves: { from: 'bin', to: 'list' },
  },
  HideInMap: {
    change: ({ setFlags }, items, params) => setFlags?.(items, flagsFor(MapItemStatus.Hidden, params)),
    message: 'data_management_hide_in_map_snackbar_message',
  },
  ShowInMap: {
    change: ({ setFlags }, items, params) => setFlags?.(items, flagsFor(MapItemStatus.Visible, params)),
    message: 'data_management_show_in_map_snackbar_message',
  },
};

const isEnd = (action: Action) => endOfChange(action) !== undefined;

/** Waits until the cloud has taken a change. Offline that may take days. */
function* hasSucceeded(change: Transactions | Promise<boolean>) {
  if (!Array.isArray(change)) {
    return yield* call(() => change);
  }
  const left = new Set(change);
  while (left.size > 0) {
    const end = endOfChange(yield* take(isEnd));
    if (end && left.delete(end.transaction) && !end.success) {
      return false;
    }
  }
  return true;
}

/** Back to the list. On the chart, the inspector of what has gone closes; what has come back it shows anew. */
const closeStep = (isGone: boolean) => {
  if (isDataManagementRootModeStack()) {
    onClose();
  } else if (isGone) {
    store().dispatch(clearSelectionAndResetBottomSheet());
  }
};

const findWhereabouts = ({ findKept }: Ways, state: RootState) => {
  const find = findKept(state);
  return (item: Item): Whereabouts => {
    const kept = find(item);
    return kept ? (kept.deleted ? 'bin' : 'list') : 'nowhere';
  };
};

/** Those that lie where the deed takes them from. */
const toMove = (chosen: Items, moves: Deed['moves'], ways: Ways | undefined): Items => {
  if (!moves || !ways) {
    return chosen;
  }
  const whereabouts = findWhereabouts(ways, store().getState());
  return chosen.filter((item) => (whereabouts(item) === 'bin') === (moves.from === 'bin'));
};

/** Another device may have had the last word on some: they aren't where the deed was to bring them. */
const countMoved = (items: Items, moves: Deed['moves'], ways: Ways): number => {
  const whereabouts = findWhereabouts(ways, store().getState());
  return moves ? items.filter((item) => whereabouts(item) === moves.to).length : items.length;
};

function* manageItemsWorker(action: Action) {
  if (!manageItems.match(action)) {
    // Whoever signs in next hears nothing of what the last user did.
    return;
  }
  const { actionKey, items: chosen, params } = action.payload;
  const { dispatch } = store();
  const deed = DEEDS[actionKey];
  const ways = WAYS[chosen[0]?.item_type ?? ''];
  const items = toMove(chosen, deed?.moves, ways);
  const [first] = items;
  if (first && actionKey === 'Share') {
    dispatch(shareItem(first, NAVIGATION_REFERRER.LIST_ITEM, true));
  }
  if (first && actionKey === 'ExportAsGPX') {
    yield* put(dataExportSetLoading(getExportTypeFromItem(first), [...items]));
  }
  const change = first && ways && deed?.change(ways, items, params);
  if (!deed || !change) {
    return;
  }
  const sent = dispatch(change);
  if (deed.moves) {
    closeStep(actionKey !== 'RestoreDeleted');
  }
  if (!(yield* hasSucceeded(sent))) {
    return;
  }
  const count = params.batchUpdate ? (params.hiddenItemsCount ?? 0) : countMoved(items, deed.moves, ways);
  if (count > 0) {
    const text = t(deed.message, { entity: getReadableEntityNameByItemType(first?.item_type, count) });
    yield* put(setShowSnackbar({ text: count > 1 ? `${count} ${text}` : text }));
  }
}

/** With routes, the cloud deletes the points that no other route passes. Its answer may come days after the deletion. */
function* deleteRoutePlacesLocally({ payload }: { payload: { deletedPlaceIds?: string[] } }) {
  const gone = new Set(payload.deletedPlaceIds);
  if (gone.size > 0) {
    const places = getPlacesArray(store().getState()).filter(({ _id }) => !_id || !gone.has(_id));
    yield* put(deletePlacesSuccess(places));
  }
}

/** What the user does with ticked items. Only of the last thing is it said when it has reached the cloud. */
export function* dataManagementSaga() {
  const routesDeleted = answered<{ deletedPlaceIds?: string[] }>(ROUTES_ACTION_TYPES.DELETE_ROUTES_SUCCESS);
  yield* takeEvery(routesDeleted.match, deleteRoutePlacesLocally);
  let isOpen = false;
  yield* takeEvery([setMapOverlayRootMode.match, popMapOverlayRootMode.match, logoutSuccess.match], () => {
    const wasOpen = isOpen;
    isOpen = getIsListOpen(store().getState());
    store().dispatch(forgetLeftList(wasOpen));
  });
  yield* takeLatest([manageItems.match, logoutSuccess.match], manageItemsWorker);
}
