/*
 * Opens item menus in a started run with the application's modals drawn, and reads the outcome
 * from the buttons on the screen and from the store. The cases cover which entries an item gets,
 * what pressing one changes, and that a menu without entries doesn't open at all. Each test has a
 * run of its own, so no selection or open sheet carries over.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppModals } from '@/app/navigation/modals';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getPlacesSuccess } from '@/content/places/placesState';
import { restored } from '@/core/persistence/restoreAction';
import { genericActions, openMoreActions, openMoreItemActions } from './itemMenus';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // The modals are drawn for this run, so it has to be started first.
  drawOnPhone(run, <AppModals />);
});
afterEach(() => run.end());

/**
 * Hands the thunk's promise to `act`, so callers must await it before they look at the buttons.
 */
const open = (action: ReturnType<typeof openMoreActions>) => act(() => run.store.dispatch(action));
/**
 * `queryAllByRole` gives an empty list where `getAllByRole` would throw, so a menu that stays shut
 * can be compared with `[]`.
 */
const entries = () => screen.queryAllByRole('button').map(({ textContent }) => textContent);
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

// With `flags: 0` the entry is "Show", while a place without flags gets "Hide in map". The last
// row expects not even "Close", which is added only when there is another entry.
it.each([
  ['PLACE', {}, ['Hide in map', 'Share', 'Delete', 'Close']],
  ['TRACK', { flags: 0 }, ['Show', 'Share', 'Delete', 'Close']],
  ['HOME_HARBOR', {}, ['Share', 'Edit', 'Delete', 'Close']],
  ['PLACE', { deleted: true }, ['Restore', 'Delete permanently', 'Close']],
  ['SAVED_SHARE_ROUTE', { share_id: 's', user_settings: { flags: 0 } }, ['Show', 'Delete', 'Close']],
  ['SHARED_ROUTE', {}, []],
])('a %s with %j has the menu %j', async (item_type, fields, expected) => {
  await open(openMoreItemActions({ _id: 'i', item_type, ...fields }));
  expect(entries()).toEqual(expected);
});

it('offers to remove a bookmark that lies in the bin too', async () => {
  const bookmarks = [{ id: 'b', object_id: 'marina', deleted: true }];
  run.store.dispatch(restored({ bookmarks: { bookmarks } }));
  await open(openMoreItemActions({ _id: 'marina', item_type: 'PUBLIC_BOOKMARK', deleted: true }));
  expect(entries()).toEqual(['Share', 'Remove bookmark', 'Close']);
});

it('works on what is selected, unless the user closes it', async () => {
  await open(openMoreActions());
  expect(entries()).toEqual([]);
  const place = { _id: 'cove', item_type: 'PLACE', flags: 1 };
  run.store.dispatch(getPlacesSuccess([place]));
  // `void` makes the callback return nothing, so `act` finishes at once and needn't be awaited.
  act(() => void run.store.dispatch(selectItemSuccess(place)));
  // A function, because the state has to be read anew after each press.
  const isDeleted = () => Boolean(run.state.places.places[0]?.deleted);
  await open(openMoreActions());
  press('Close');
  expect([entries(), isDeleted()]).toEqual([[], false]);
  await open(openMoreActions());
  press('Delete');
  expect([entries(), isDeleted()]).toEqual([[], true]);
});

it('gives whoever is chosen the store', async () => {
  const choose = vi.fn();
  // `undefined` keeps the default cancel index, here 2 - 1 = 1, which is "Later", and still lets a
  // title follow.
  await open(genericActions([['Update', choose], ['Later']], undefined, 'A new version'));
  expect(screen.getByRole('heading').textContent).toBe('A new version');
  press('Later');
  expect(choose).not.toHaveBeenCalled();
  await open(genericActions([['Update', choose], ['Later']]));
  press('Update');
  expect(choose).toHaveBeenCalledOnce();
});
