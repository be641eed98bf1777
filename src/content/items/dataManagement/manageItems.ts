import { createAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';

/** What can be done with items of a list. Analytics know each by its name. */
export const ItemsControlsActionsKeys = {
  Share: 'Share',
  Delete: 'Delete',
  RemoveBookmark: 'RemoveBookmark',
  HideInMap: 'HideInMap',
  ShowInMap: 'ShowInMap',
  ExportAsGPX: 'ExportAsGPX',
  RestoreDeleted: 'RestoreDeleted',
  DeletePermanently: 'DeletePermanently',
  Sort: 'Sort',
  Filter: 'Filter',
} as const;
export type ItemsControlsActionsKey = keyof typeof ItemsControlsActionsKeys;

export const DATA_MANAGEMENT_ACTION_TYPES = { MANAGE_ITEMS: 'DATA_MANAGEMENT/MANAGE_ITEMS' } as const;

export interface ManageParams {
  /** The items bring their new `flags`: some are to be hidden, others shown. */
  batchUpdate?: boolean;
  /** How many are hidden then, to be told. */
  hiddenItemsCount?: number;
}

/** Asks for one thing to be done with items of one type. */
export const manageItems = createAction(
  DATA_MANAGEMENT_ACTION_TYPES.MANAGE_ITEMS,
  (actionKey: ItemsControlsActionsKey, items: readonly Item[], params: ManageParams = {}) => ({
    payload: { actionKey, items, params },
  }),
);
