import { createAction } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { isSameSerialNumber, keyOfUnit } from '../device/detectedUnit';

/** Ids of items on a unit, by the `client_id` that they have here. */
type UnitItems = Readonly<Record<string, string>>;

/**
 * Which item of which unit is which of ours. Some units tell an item by no id but their own, and an item takes the id of one
 * unit at the most. By serial numbers.
 */
type UnitItemsState = Readonly<Record<string, UnitItems>>;

export const noteUnitItems = createAction('UNIT_ITEMS/NOTE', (unit: string, items: UnitItems) => ({
  payload: { unit, items },
}));

const initialState: UnitItemsState = {};

export const unitItemsReducer = createListReducer(initialState, (on) => {
  on(noteUnitItems, (state, { payload: { unit, items } }) => {
    const key = keyOfUnit(state, unit);
    return { ...state, [key]: { ...state[key], ...items } };
  });
  on(logoutSuccess, () => initialState);
});

export const getItemsOnUnit = ({ unitItems }: RootState, unit: string): UnitItems =>
  unitItems[keyOfUnit(unitItems, unit)] ?? {};

/** Whether another unit knows the item already, and by the id that it has now. */
export const isOnOtherUnit = ({ unitItems }: RootState, unit: string, clientId: string) =>
  Object.entries(unitItems).some(([other, items]) => !isSameSerialNumber(other, unit) && clientId in items);
