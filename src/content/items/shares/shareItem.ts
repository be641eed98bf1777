import { isDataManagementRootModeStack, onClose } from '@/chart/modes/listModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError, segmentTrack } from '@/core/telemetry/reports';
import { type TextKey, t } from '@/i18n/texts';
import { platform } from '@/platform';
import { PINNED_LOCATION_KEY } from '../../places/placeDefaults';
import { getShareUrl, type ShareOptions } from './invitation';
import type { Share } from './share';

/** Where the user has asked for it, for analytics. */
export const NAVIGATION_REFERRER = {
  LIST_ITEM: 'list_item_screen',
  SELECTION_ITEM: 'selection_item_screen',
} as const;

type Shared = Pick<SelectedItem, '_id' | 'item_type' | 'title' | 'name'> & { shares_count?: number };

/** The user's own items, which others get by an invitation. */
const INVITATIONS: Partial<Record<string, [objectType: Share['object_type'], title: TextKey]>> = {
  [PLACE_TYPES.PLACE]: ['place', 'share_place_title'],
  [TRACK_TYPES.TRACK]: ['track', 'share_track_title'],
  [ROUTE_TYPES.ROUTE]: ['route', 'share_route_title'],
};

/** Offers a link to an item to the user's other applications. A failure is told to the makers alone. */
export const shareItem =
  (
    item: Shared,
    referrer: string,
    closeOnShared = false,
    picture?: string,
    options?: ShareOptions,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { item_type = '', title, name, shares_count } = item;
    segmentTrack('Share Item shared', {
      referrer,
      type: item_type || null,
      name: title === t(PINNED_LOCATION_KEY) ? PINNED_LOCATION_KEY : (title ?? null),
      shares_count: shares_count || null,
    });
    const [objectType, text] = INVITATIONS[item_type] ?? [];
    if (!objectType || !text) {
      return;
    }
    try {
      const message = await dispatch(getShareUrl(item, objectType, picture, options));
      const isShared = await platform().shareSheet.shareText({
        title: t(text, { title: title ?? name }),
        message,
      });
      if (isShared && closeOnShared && isDataManagementRootModeStack()) {
        onClose();
      }
    } catch (error) {
      dispatchCatchError(error);
    }
  };
