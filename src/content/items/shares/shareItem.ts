import { isDataManagementRootModeStack, onClose } from '@/chart/modes/listModes';
import { nameOf } from '@/chart/selection/itemName';
import {
  CHART_OBJECT_TYPES,
  positionOf,
  SEARCH_TYPES,
  type SelectedItem,
  toSelectedItem,
  VESSEL_TYPES,
} from '@/chart/selection/selectedItem';
import { getIsOnline } from '@/core/deviceState/connectivity';
import { dialog, dialogWithMessage } from '@/core/dialogs/dialog';
import type { Item } from '@/core/items/item';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError, segmentTrack } from '@/core/telemetry/reports';
import { type TextKey, t } from '@/i18n/texts';
import { platform, type SharedText } from '@/platform';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { PINNED_LOCATION_KEY } from '../../places/placeDefaults';
import { currentId, isServerId } from '../itemLists';
import { getShareUrl, type ShareOptions } from './invitation';
import type { Share } from './share';
import { computeNewPlaceShareUrl, computePublicPlaceShareUrl, computeRadarShareUrl } from './shareLinks';

/** Where the user has asked for it, for analytics. */
export const NAVIGATION_REFERRER = {
  LIST_ITEM: 'list_item_screen',
  SELECTION_ITEM: 'selection_item_screen',
  SNACKBAR: 'snackbar',
} as const;

type Shared = Pick<SelectedItem, '_id' | 'client_id' | 'item_type' | 'title' | 'name'> & {
  geometry?: { coordinates: unknown };
  shares_count?: number;
};

/** The user's own items, which others get by an invitation. */
const INVITATIONS: Partial<
  Record<
    string,
    [objectType: Share['object_type'], title: TextKey, listIn: (state: RootState) => readonly Item[]]
  >
> = {
  [PLACE_TYPES.PLACE]: ['place', 'share_place_title', ({ places }) => places.places],
  [TRACK_TYPES.TRACK]: ['track', 'share_track_title', ({ tracks }) => tracks.tracks],
  [ROUTE_TYPES.ROUTE]: ['route', 'share_route_title', ({ routes }) => routes.routes],
};

const spot = (item: Shared): SharedText | undefined => {
  const position = positionOf(toSelectedItem(item));
  return position && { title: t('share_new_place_title'), message: computeNewPlaceShareUrl(position) };
};
const vessel = (item: Shared): SharedText => ({
  title: t('share_radar_title'),
  message: computeRadarShareUrl(item),
});
const publicPlace = ({ _id, name, title }: Shared): SharedText => {
  const url = computePublicPlaceShareUrl(_id);
  return {
    title: t('share_public_place_title', { name: name ?? title }),
    message: t('share_public_place_message', { url }),
    url,
  };
};

/** What everybody may see anyway. */
const OPEN_LINKS: Partial<Record<string, (item: Shared) => SharedText | undefined>> = {
  [PLACE_TYPES.NEW_PLACE]: spot,
  [SEARCH_TYPES.SEARCH_RESULT]: spot,
  [SEARCH_TYPES.LOCAL_SEARCH_RESULT]: spot,
  [CHART_OBJECT_TYPES.CHART_OBJECT]: spot,
  [VESSEL_TYPES.VESSEL]: vessel,
  [PLACE_TYPES.PUBLIC_PLACE]: publicPlace,
  [PLACE_TYPES.PUBLIC_BOOKMARK]: publicPlace,
  [PLACE_TYPES.HOME_HARBOR]: publicPlace,
};

/** What others are to read; nothing of an item that can't be shared, or not now. */
const textFor =
  (item: Shared, picture?: string, options?: ShareOptions): AppThunk<Promise<SharedText | undefined>> =>
  async (dispatch, getState) => {
    const { item_type = '' } = item;
    const [objectType, text, listIn] = INVITATIONS[item_type] ?? [];
    if (!objectType || !text || !listIn) {
      return OPEN_LINKS[item_type]?.(item);
    }
    const state = getState();
    const _id = currentId(item, listIn(state));
    if (!getIsOnline(state) || !isServerId(_id)) {
      dialog(t('go_online_to_share'));
      return undefined;
    }
    const message = await dispatch(getShareUrl({ _id }, objectType, picture, options));
    return { title: t(text, { title: nameOf(state, item) }), message };
  };

export const tellFailure = (error: unknown) => {
  dispatchCatchError(error);
  dialog(t('something_went_wrong'));
};

const tellCopied = () => void store().dispatch(showMiniToast({ message: t('copied') }));

/** Shows a text that nothing else has taken. The browser may let a press copy it, or a finger mark it. */
const showToCopy = (text: SharedText) => {
  const copy = () =>
    platform()
      .copyText(text.message)
      .then(tellCopied, () => showToCopy(text));
  dialogWithMessage(text.title, text.message, [
    { text: t('close'), style: 'cancel' },
    { text: t('copy_to_clipboard'), onPress: copy },
  ]);
};

/** Offers a text to the user's other applications, and tells whether it was taken. */
export const offerText = async (text: SharedText): Promise<boolean> => {
  const answer = await platform().shareSheet.shareText(text);
  if (answer === 'copied') {
    tellCopied();
  } else if (answer === 'refused') {
    showToCopy(text);
  }
  return answer !== 'dismissed';
};

/** Makes a link to an item, and opens the application that is to send it. Whoever gets no link is told why. */
export const sendShareLink =
  (
    item: Shared,
    picture: string,
    options: ShareOptions,
    open: (link: string) => Promise<void>,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const text = await dispatch(textFor(item, picture, options));
      // The phone may lack that application.
      await (text && open(text.message).catch(() => showToCopy(text)));
    } catch (error) {
      tellFailure(error);
    }
  };

/** Offers a link to an item to the user's other applications. */
export const shareItem =
  (
    item: Shared,
    referrer: string,
    closeOnShared = false,
    picture?: string,
    options?: ShareOptions,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { item_type, title, shares_count } = item;
    segmentTrack('Share Item shared', {
      referrer,
      type: item_type || null,
      name: title === t(PINNED_LOCATION_KEY) ? PINNED_LOCATION_KEY : (title ?? null),
      shares_count: shares_count || null,
    });
    try {
      const text = await dispatch(textFor(item, picture, options));
      const isShared = text && (await offerText(text));
      if (isShared && closeOnShared && isDataManagementRootModeStack()) {
        onClose();
      }
    } catch (error) {
      tellFailure(error);
    }
  };
