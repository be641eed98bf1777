/*
 * Runs the place editor on a simulated phone, from a selected item to what the form's state and
 * screen show after the user's presses. Every test starts with a fresh run, opens a place through
 * the store and draws the sheet, the bar and the modals together. Time moves only when a helper
 * advances it, so a press has to be awaited before its outcome is looked at.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppModals } from '@/app/navigation/modals';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import type { Place } from '../place';
import { editPlace } from '../placeOperations';
import { OrvanePlacesEdit as ids } from '../placeTestIds';
import { PlacesEditMapOverlayBottomBar, PlacesEditMapOverlayBottomSheet } from './PlaceEditor';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

/**
 * Inside act, so that timers due within the second have run and React has rendered before the next
 * line looks.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(1000));
const open = async (place: Omit<Place, 'geometry'>) => {
  const item: SelectedItem = { ...place, geometry: { type: 'Point', coordinates: [10, 59] } };
  // The selection goes first: editPlace is given no place and has to find it in the store.
  run.store.dispatch(selectItemSuccess(item));
  run.store.dispatch(editPlace());
  drawOnPhone(
    run,
    <>
      <PlacesEditMapOverlayBottomSheet />
      <PlacesEditMapOverlayBottomBar />
      <AppModals />
    </>,
  );
  await settle();
};
const press = async (target: HTMLElement | undefined) => {
  // An index past the last colour gives undefined, on which fireEvent throws and the test fails.
  fireEvent.click(target!);
  await settle();
};
const pressButton = (name: string) => press(screen.getByRole('button', { name }));
const pressCategory = () => press(screen.getByTestId(new RegExp(ids.PLACE_CATEGORIES_GROUP)));
const chooseColor = (at: number) => press(screen.getAllByTestId(ids.PLACE_CATEGORIES_POPUP_COLOR)[at]);
const look = () => [run.state.editPlace.categoryId, run.state.editPlace.colorId];

it('keeps the colour that one sees when another icon is chosen, and nothing when one cancels', async () => {
  await open({ _id: '1', item_type: 'PLACE', title: 'Reef', category_id: 'Warning', color_id: 0 });
  await pressCategory();
  await chooseColor(2);
  await press(screen.getByTestId(`${ids.PLACE_CATEGORIES_POPUP}_Wreck`));
  await pressButton('Cancel');
  expect(look()).toEqual(['Warning', 0]);

  await pressCategory();
  await chooseColor(2);
  await pressButton('Done');
  // Index 2 is the third colour offered, and its id is 5: the place in the popup is not the number
  // that is stored.
  expect(look()).toEqual(['Warning', 5]);
  await pressCategory();
  await press(screen.getByTestId(`${ids.PLACE_CATEGORIES_POPUP}_Wreck`));
  await pressButton('Done');
  // What stays is the colour on screen, not its number: only the icon was pressed, and the id goes
  // from 5 to 0.
  expect(look()).toEqual(['Wreck', 0]);
});

it('warns before an icon of the older kind is lost', async () => {
  await open({ _id: '1', item_type: 'PLACE', title: 'Marina', category_id: 'Marina', color_id: 3 });
  await pressCategory();
  expect(screen.queryByRole('dialog')).toBeNull();
  // Presses the last button of the newest alert. It is called directly, as the alert belongs to
  // the phone and is not drawn, hence the act.
  act(() => run.phone.alerts.at(-1)?.buttons.at(-1)?.onPress?.());
  await settle();
  await pressButton('Done');
  expect(look()).toEqual(['Marina', 3]);
});

it("lets what is typed take the place of a suggested name, and not of the user's own", async () => {
  const selectedText = async () => {
    const input = screen.getByTestId<HTMLInputElement>(ids.PLACE_NAME_INPUT);
    // Collapses the selection to the start, so that whatever is selected afterwards comes from the
    // focus.
    input.setSelectionRange(0, 0);
    act(() => input.focus());
    await settle();
    const { value, selectionStart, selectionEnd } = input;
    act(() => input.blur());
    return value.slice(selectionStart ?? 0, selectionEnd ?? 0);
  };
  await open({ item_type: 'NEW_PLACE', title: 'Nearby Slemmestad 2026.12.23' });
  expect(await selectedText()).toBe('Nearby Slemmestad 2026.12.23');
  // The first call ended with a blur, so this is a new focus, and it must select nothing.
  expect(await selectedText()).toBe('');
});

it('says that a place needs a name, and what a home harbor has no use for', async () => {
  await open({ item_type: 'NEW_PLACE' });
  await press(screen.getByTestId(ids.PLACE_SAVE_BUTTON));
  screen.getByText('Place name is required');
  await press(screen.getByTestId(ids.MAKE_HOME_HARBOR_CHECKBOX));
  const category = screen.getByTestId(new RegExp(ids.PLACE_CATEGORIES_GROUP));
  expect(category.getAttribute('aria-disabled')).toBe('true');
  expect(screen.getByTestId(ids.PLACE_DESCRIPTION_INPUT)).toHaveProperty('readOnly', true);
});

it.each([
  [0, null],
  [3.2, '3.2 m'],
])('tells of a depth of %d only where it is known', async (depth, told) => {
  await open({ _id: '1', item_type: 'PLACE', title: 'Reef', category_id: 'Warning', color_id: 0, depth });
  // The whole text has to be a number followed by "m": 3.2 gives "3.2 m", while 0 finds no element
  // and so gives null.
  expect(screen.queryByText(/^[\d.]+ m$/)?.textContent ?? null).toBe(told);
});
