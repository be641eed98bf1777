/*
 * Plays sequences of actions in a real run and then compares two things that have to agree: the
 * stack of modes over the map, and the selected item. The sequences open the cards of a place and
 * then leave them by another feature, by a step back or through a pressed notice. They pin down
 * that cards go together with their selection, and that a list opened earlier survives beneath
 * them.
 */
import type { Action } from '@reduxjs/toolkit';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getPlacesSuccess } from '@/content/places/placesState';
import { setInitialCoordinatesSearchState } from '@/content/search/searchedCoordinates';
import { setNavigationStackComplete } from '@/core/links/deepLinking';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getUserSuccess, loginSuccess } from '@/core/session/authActions';
import type { AppThunk } from '@/core/store/types';
import { leaveAnchoringSetUp, openAnchoring } from '@/features/anchoring/editAnchoring';
import { selectItemSuccess } from '../selection/selectionActions';
import { getSelectedItem } from '../selection/selectionSelectors';
import { clearSelectionAndResetBottomSheet, clearShortPressSelection } from './overlayActions';
import { getMapOverlayRootModeStack, setInitialized, setMapOverlayRootMode } from './overlayState';
import { ROOT_MODE } from './rootModes';

const { ACTIVITY, PLACES_DATA_MANAGEMENT: LIST, PLACES_EDIT, MINI_INSPECTOR, FULL_INSPECTOR } = ROOT_MODE;
/**
 * The casts keep the literal type and the pair of coordinates, which would otherwise widen to
 * `string` and `number[]`.
 */
const cove = {
  _id: 'p',
  title: 'Cove',
  item_type: 'PLACE',
  geometry: { type: 'Point' as const, coordinates: [10, 59] as [number, number] },
};

let run: Run;
type Step = Action | AppThunk<unknown>;
/**
 * Dispatches the steps in order. A plain action is wrapped in a thunk, so both kinds go through
 * the same call. Promises aren't awaited: checks that follow directly see only what has happened
 * synchronously.
 */
const take = (...steps: Step[]) => {
  for (const step of steps) {
    run.store.dispatch(typeof step === 'function' ? step : () => run.store.dispatch(step));
  }
};

beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

/** A press on the place, and from its small card to all about it. */
const lookAtDetails = [
  selectItemSuccess(cove, [], [], 0, true),
  setMapOverlayRootMode(MINI_INSPECTOR),
  setMapOverlayRootMode(FULL_INSPECTOR),
];

// The steps are functions, so their actions are made within the test and not while the table is
// read.
it.each<[way: string, steps: () => Step[], stack: string[]]>([
  ['ends an anchor alarm that was begun there', () => [openAnchoring(), leaveAnchoringSetUp()], [ACTIVITY]],
  ['searches by coordinates', () => [setInitialCoordinatesSearchState()], [ACTIVITY]],
  ['closes it', () => [clearShortPressSelection()], [ACTIVITY]],
])('leaves no card, and nothing selected, to whoever %s', (_way, steps, stack) => {
  take(...lookAtDetails, ...steps());
  expect(getMapOverlayRootModeStack(run.state)).toEqual(stack);
  expect(getSelectedItem(run.state)).toBeNull();
});

it('leads back to a list over all cards, and from the place editor to the card', () => {
  take(getPlacesSuccess([cove]), setMapOverlayRootMode(LIST));
  take(...lookAtDetails, setMapOverlayRootMode(PLACES_EDIT));
  // The stack has five modes here. This step takes off only the editor and keeps the selection;
  // the next one takes off both cards at once, which leaves two modes and nothing selected.
  take(clearSelectionAndResetBottomSheet());
  expect(getMapOverlayRootModeStack(run.state)).toEqual([ACTIVITY, LIST, MINI_INSPECTOR, FULL_INSPECTOR]);
  expect(getSelectedItem(run.state)?.title).toBe('Cove');
  take(clearSelectionAndResetBottomSheet());
  expect(getMapOverlayRootModeStack(run.state)).toEqual([ACTIVITY, LIST]);
  expect(getSelectedItem(run.state)).toBeNull();
});

/**
 * The harbour is the cove under another id, so "h" or "p" tells which of them is selected.
 */
const userWithHarbor = { _id: 'u', home_harbour: { ...cove, _id: 'h' } };
const pressNotice = async () => {
  const data = { code: 'GOOD_WEATHER_HH' };
  run.phone.heard.notification.tell({ id: 'n', message: '', data, userInteraction: true, foreground: true });
  // Advancing by 0 lets waiting promises and timers that are due run, without moving the clock on.
  await vi.advanceTimersByTimeAsync(0);
};

it('leads from what a notice opens back to the list, not to the new place that was begun there', async () => {
  take(saveUserTokens({ token: 'token' }), loginSuccess(userWithHarbor));
  take(setNavigationStackComplete(), setInitialized());
  take(setMapOverlayRootMode(LIST), setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION));
  await pressNotice();
  // Presses the last button of the first alert. Without an alert nothing is pressed, and the check
  // for "h" below fails.
  run.phone.alerts[0]?.buttons.at(-1)?.onPress?.();
  await vi.advanceTimersByTimeAsync(0);
  expect(getSelectedItem(run.state)?._id).toBe('h');
  take(clearSelectionAndResetBottomSheet());
  expect(getMapOverlayRootModeStack(run.state)).toEqual([ACTIVITY, LIST]);
});

it('keeps what a notice opens that has waited for the card to close', async () => {
  // This user has no harbour yet, so the notice finds nothing to open until `getUserSuccess`
  // brings one.
  take(saveUserTokens({ token: 'token' }), loginSuccess({ _id: 'u' }));
  take(setNavigationStackComplete(), setInitialized(), ...lookAtDetails);
  await pressNotice();
  take(getUserSuccess(userWithHarbor));
  // The harbour is known by now, but the open card keeps its selection.
  expect(getSelectedItem(run.state)?._id).toBe('p');
  take(clearShortPressSelection());
  expect(getSelectedItem(run.state)?._id).toBe('h');
  // The harbour opens with the full inspector directly on the activity: neither card of the cove
  // is left, and no small card comes first.
  expect(getMapOverlayRootModeStack(run.state)).toEqual([ACTIVITY, FULL_INSPECTOR]);
});
