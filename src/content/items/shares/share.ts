import type { Item } from '@/core/items/item';
import type { Place } from '../../places/place';
import type { Route } from '../../routes/route';
import type { Track } from '../../tracks/track';

/** An item of somebody else's that this user has saved. The cloud gives its id under both names. */
export interface Share {
  _id: string;
  id: string;
  object_type: 'place' | 'route' | 'track';
  place?: Place;
  route?: Route;
  track?: Track;
  /** This user's own; `flags` tells how the item shows on the chart. */
  user_settings?: { flags?: number };
  /** In this user's bin. */
  deleted?: boolean;
}

export interface SavedSharedItem {
  share_id: string;
  user_settings?: Share['user_settings'];
}

/** What a link to somebody else's item leads to, until the user saves it. */
export type ShareDetail = (Place | Route | Track) & {
  responseId: string;
  responseSecret: string;
  object_type: string;
};

export const getShareHaveSelection = (item: Item | undefined): item is ShareDetail =>
  item !== undefined && 'responseId' in item && Boolean(item.responseId);

/** Whether somebody else has shared an item that the user has saved. */
export const isSavedShare = (item: Item): item is Item & SavedSharedItem =>
  'share_id' in item && Boolean(item.share_id) && item.item_type?.startsWith('SAVED_SHARE') === true;
