/*
 * Tests the place editor against a running app store, without rendering components: the tests
 * dispatch the actions that the screens would and then read the state and the sent requests.
 * Geocoder and chart requests stay open until a test calls names or depth, which makes late
 * answers and races repeatable. Other requests are answered at once with their own body and the id
 * 'server-1'. Both names and depth can be called only after a request has gone out.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { getCamera } from '@/chart/camera/camera';
import {
  setLatitudeInputStateAndActivateSBC,
  setLongitudeInputStateAndActivateSBC,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { popMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import {
  clearSelection,
  createNewPlaceSelection,
  selectItemSuccess,
} from '@/chart/selection/selectionActions';
import { setConnection } from '@/core/deviceState/connectivity';
import { onLocation } from '@/core/location/locationState';
import { saveUserTokens } from '@/core/rest/userTokens';
import type { Position } from '@/measures/geodesy';
import { setEditPlace } from '../editPlaceState';
import type { Place } from '../place';
import { createPlaceFromCurrentLocation, editPlace, savePlaceFromCurrentLocation } from '../placeOperations';
import { getPlacesSuccess } from '../placesState';
import { getDepthAt } from './depthOfPlace';
import {
  createWaypointFromCurrentCameraPosition,
  leaveEditPlaceMode,
  setLocationBySBC,
  updateEditPlaceCoordinatesByCameraPos,
  updateEditPlaceCoordinatesBySBC,
} from './locationModes';
import { saveEditedPlace } from './saveEditedPlace';
import { startEditing } from './startEditing';

/**
 * Replaced when a test restarts the app, so helpers read it at the time of the call and afterEach
 * ends the latest one.
 */
let run: Run;
/** The geocoder and the chart service answer when the test says so. */
let names: (name: string) => void;
/**
 * Holds the resolver of the latest request only. A test that wants to answer an earlier one must
 * keep its function first, as `late` does below.
 */
let depth: (metres: number) => void;

const answer = ({ address, body }: SentRequest): CloudAnswer | Promise<CloudAnswer> => {
  if (address.includes('/reverse')) {
    return new Promise((resolve) => {
      names = (name) => resolve([200, { features: [{ properties: { name } }] }]);
    });
  }
  if (address.includes('/map/features')) {
    return new Promise((resolve) => {
      depth = (drval1) => resolve([200, { features: [{ properties: { drval1 } }] }]);
    });
  }
  // The new id comes last in the object, so it wins over an _id in the body. A request without a
  // body is treated as {}.
  return [200, { ...JSON.parse(String(body ?? '{}')), _id: 'server-1' }];
};

beforeEach(async () => {
  run = await Run.start({ answer });
  run.store.dispatch(saveUserTokens({ token: 'token' }));
});
afterEach(() => run.end());

/**
 * Moves the fake clock by 1 ms and lets waiting promise callbacks run, so answers reach the store
 * before the assertions.
 */
const settle = () => vi.advanceTimersByTimeAsync(1);
/**
 * Both the simulated phone and the store's record of the connection have to change.
 */
const online = () => {
  run.phone.setOnline(true);
  run.store.dispatch(setConnection({ isInternetReachable: true }));
};
const edited = () => run.state.editPlace;
const stored = () => run.state.places.places;

/** A long press on open water, and "Add place". */
const addPlace = (position: Position = [10.25, 59.5]) => {
  // The order matters: the selection supplies the point, then the editor opens on it. startEditing
  // is dispatched by hand because no bottom sheet is mounted to do it.
  run.store.dispatch(createNewPlaceSelection('New selection', position, 14));
  run.store.dispatch(savePlaceFromCurrentLocation());
  run.store.dispatch(startEditing());
};
const reopen = (place: Place) => {
  // The geometry is set to [10.25, 59.5] whatever the given place had.
  const item: SelectedItem = { ...place, geometry: { type: 'Point', coordinates: [10.25, 59.5] } };
  run.store.dispatch(selectItemSuccess(item));
  run.store.dispatch(editPlace());
  run.store.dispatch(startEditing());
};
const save = (title: string) => {
  run.store.dispatch(setEditPlace({ title }));
  run.store.dispatch(saveEditedPlace());
};

// Saving a place offline and then editing it must leave one creation in the outbox with the latest
// title, not a creation and an update.
it.each([false, true])('sends one place for two saves on board, killed in between: %s', async (isKilled) => {
  run.phone.setOnline(false);
  addPlace();
  save('Cove');
  reopen({ ...stored()[0] });
  save('Bay');
  const waiting = run.state.offline.outbox.filter(({ type }) => type.startsWith('PLACES/'));
  expect(waiting).toHaveLength(1);
  if (isKilled) {
    run = await run.restart();
  }
  // The server's list arrives before the creation is sent, with another place in front. Clearing
  // the sent requests makes the count below start at the reconnection.
  run.store.dispatch(getPlacesSuccess([{ _id: 'other', client_id: 'o', flags: 1 }, ...stored()]));
  run.sent.length = 0;
  online();
  await settle();
  const [creation, ...others] = run.sent.filter(({ address }) => address.endsWith('/places'));
  expect([creation?.method, others.length]).toEqual(['POST', 0]);
  const sent = JSON.parse(String(creation?.body));
  expect(sent).toMatchObject({ title: 'Bay', geometry: { coordinates: [10.25, 59.5] } });
  // The local id must not leave the phone. The answer's 'server-1' then takes its place in the
  // list, still after 'other'.
  expect(sent).not.toHaveProperty('_id');
  expect(stored().map(({ _id }) => _id)).toEqual(['other', 'server-1']);
  // Nobody asked for it any more after a restart.
  expect(run.state.selection.item?.title).toBe(isKilled ? undefined : 'Bay');
});

it('shows a place of the list with its new name without internet, once it is saved', async () => {
  run.store.dispatch(getPlacesSuccess([{ _id: 'p1', client_id: 'c1', title: 'Cove', flags: 2 }]));
  // Two root modes are stacked so that the test can tell where saving leads: back to the inspector
  // from which the editor was opened.
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR));
  reopen({ ...stored()[0], item_type: 'PLACE' });
  run.phone.setOnline(false);
  save('Bay');
  await settle();
  // Empty notes would go over those that another device writes meanwhile.
  expect(stored()[0]).not.toHaveProperty('description');
  expect(run.state.mapOverlay.rootMode).toBe(ROOT_MODE.FULL_INSPECTOR);
  expect(run.state.selection.item).toMatchObject({ _id: 'p1', title: 'Bay' });
});

// Only the title differs from what the editor opened with, so only the title may be written. The
// position, the notes and colour 3, which arrive while it is open, have to survive the save.
it('changes nothing that the user left alone and another device changed while the editor was open', () => {
  const cove = {
    _id: 'p1',
    client_id: 'c1',
    title: 'Cove',
    description: '',
    color_id: 1,
    depth: 2,
    flags: 2,
  };
  const geometry = { type: 'Point' as const, coordinates: [10.25, 59.5] as Position };
  run.store.dispatch(getPlacesSuccess([{ ...cove, geometry }]));
  reopen({ ...stored()[0], item_type: 'PLACE' });
  const moved = { type: 'Point' as const, coordinates: [10.3, 59.6] as Position };
  run.store.dispatch(
    getPlacesSuccess([{ ...cove, geometry: moved, description: 'Mind the rocks', color_id: 3 }]),
  );
  save('Bay');
  expect(stored()).toMatchObject([
    { title: 'Bay', geometry: moved, description: 'Mind the rocks', color_id: 3 },
  ]);
});

it('suggests a name and a depth, but never over what was typed or for another place', async () => {
  online();
  addPlace();
  names('Skerry');
  depth(7);
  await settle();
  expect(edited()).toMatchObject({ title: expect.stringMatching(/^Nearby Skerry /), depth: 7 });
  run.store.dispatch(leaveEditPlaceMode());

  // Another point than in the first round, since getDepthAt would return the remembered 7 for
  // [10.25, 59.5]. The third round stays at [10.3, 59.5], whose depth is still unanswered.
  addPlace([10.3, 59.5]);
  run.store.dispatch(setEditPlace({ title: 'My rock' }));
  names('Skerry');
  await settle();
  expect(edited().title).toBe('My rock');
  run.store.dispatch(leaveEditPlaceMode());

  addPlace([10.3, 59.5]);
  // Touching the field is enough to stop the suggestion, even though the title itself is
  // unchanged.
  run.store.dispatch(setEditPlace({ isTitleTouched: true }));
  names('Skerry');
  await settle();
  expect(edited().title).toBe('New selection');
  // The depth is answered after the editor has closed, and must not be written into the emptied
  // state.
  const late = depth;
  run.store.dispatch(leaveEditPlaceMode());
  late(7);
  await settle();
  expect(edited()).not.toHaveProperty('depth');
});

it('stores the depth of the place that it was moved to', async () => {
  online();
  reopen({ _id: '1', item_type: 'PLACE', title: 'Reef', depth: 3, latitude: 59.5, longitude: 10.25 });
  run.store.dispatch({ type: 'MAP/SET_MAP_CENTER', payload: { center: [10.4, 59.6] } });
  run.store.dispatch(updateEditPlaceCoordinatesByCameraPos());
  run.store.dispatch(startEditing());
  // The old depth of 3 belonged to the old position, so it is dropped at once and stays undefined
  // until the chart answers 12.
  expect(edited().depth).toBeUndefined();
  depth(12);
  await settle();
  run.store.dispatch(saveEditedPlace());
  expect(stored()[0]).toMatchObject({
    _id: '1',
    title: 'Reef',
    depth: 12,
    latitude: 59.6,
    longitude: 10.4,
    geometry: { coordinates: [10.4, 59.6] },
  });
});

it('asks for the depth again when the chart could not be reached', async () => {
  // An answer of 0 makes getDepthAt forget the point, so the next call asks again. The two calls
  // after it share one promise: a single depth(8) settles both. With a request each, the first
  // would never be answered, as depth holds only the latest resolver.
  const first = getDepthAt([10, 59]);
  depth(0);
  expect(await first).toBe(0);
  const second = [getDepthAt([10, 59]), getDepthAt([10, 59])];
  depth(8);
  expect(await Promise.all(second)).toEqual([8, 8]);

  // A stored depth of 0 counts as unknown as well, so opening the place asks the chart.
  reopen({ _id: '1', item_type: 'PLACE', title: 'Saved offline', depth: 0 });
  depth(9);
  await settle();
  expect(edited().depth).toBe(9);
});

it('stays open, with what was typed, while the place before it reaches the cloud', async () => {
  online();
  addPlace();
  names('Skerry');
  let reach = () => {};
  // From here on, requests wait for the test, so the answer for 'Cove' can be held back until the
  // next editor is open.
  run.answer = (request) =>
    new Promise((resolve) => {
      reach = () => resolve([200, { ...JSON.parse(String(request.body)), _id: 'server-1' }]);
    });
  save('Cove');
  await settle();
  // Kept now, because a later request would overwrite reach.
  const arrive = reach;
  addPlace([10.3, 59.5]);
  run.store.dispatch(setEditPlace({ title: 'Bay' }));
  arrive();
  await settle();
  expect(stored()).toMatchObject([{ _id: 'server-1' }]);
  // The arrival of 'Cove' must not close the editor that now belongs to 'Bay'.
  expect(run.state.mapOverlay.rootMode).toBe(ROOT_MODE.PLACES_EDIT);
  run.store.dispatch(saveEditedPlace());
  expect(stored()).toMatchObject([
    { title: 'Bay', _id: expect.stringMatching(/^LOCAL-/) },
    { title: 'Cove' },
  ]);
});

// A search result is no stored place, so getEditDefaults takes no id from it. Saving therefore
// creates a local id instead of reusing 'found', and the result's own name field is left behind.
it('makes a place of its own of something that was found', () => {
  const geometry = { type: 'Point' as const, coordinates: [10, 59] as Position };
  run.store.dispatch(
    selectItemSuccess({ _id: 'found', item_type: 'SEARCH_RESULT', title: 'Café', name: 'Café', geometry }),
  );
  run.store.dispatch(savePlaceFromCurrentLocation());
  run.store.dispatch(startEditing());
  save('Breakfast');
  expect(stored()[0]).toMatchObject({ _id: expect.stringMatching(/^LOCAL-/), title: 'Breakfast' });
  expect(stored()[0]).not.toHaveProperty('name');
});

it('wants a name, and takes the look of the place that was saved last', () => {
  // The colour 3 is taken over, but the category isn't: categoryOfNewPlace falls back to the
  // default for one that isZorvikPlaceCategory doesn't accept.
  run.store.dispatch(getPlacesSuccess([{ category_id: 'Marina', color_id: 3 }]));
  addPlace();
  expect(edited()).toMatchObject({ categoryId: 'Anchoring', colorId: 3 });
  // An empty title marks the field as invalid and stores nothing, so the one place is the one
  // loaded above.
  save('');
  expect([edited().isTitleValid, stored().length]).toEqual([false, 1]);
});

// The second save finds the editor already done with, and must neither store a copy nor leave a
// place waiting to become the home harbour.
it('saves once when Save is pressed twice', () => {
  addPlace();
  save('Bay');
  run.store.dispatch(saveEditedPlace());
  expect([stored().length, run.state.homeHarbor.placeToBecomeHomeHarbor]).toEqual([1, null]);
});

it('leaves the camera alone when the typed position was left before the keyboard came', async () => {
  addPlace();
  run.store.dispatch(setLocationBySBC());
  expect(run.state.searchByCoordinates).toMatchObject({ latitude: 59.5, longitude: 10.25 });
  run.store.dispatch(popMapOverlayRootMode());
  // Compared by identity after three seconds, so even a camera replaced by an equal one would fail
  // the test.
  const { camera } = run.state.map;
  await vi.advanceTimersByTimeAsync(3000);
  expect(run.state.map.camera).toBe(camera);
  expect(run.state.mapOverlay.rootMode).toBe(ROOT_MODE.PLACES_EDIT);
});

// The boat is at [10, 59] and the typed point at [10.25, 59.5]. Both the edited place and the
// camera must end at the typed one, with the editor directly above the activity mode.
it('takes a new place from the list to where it was typed, away from the boat that the map follows', () => {
  run.store.dispatch(onLocation({ longitude: 10, latitude: 59, altitude: 0, heading: 0, speed: 0, time: 1 }));
  run.store.dispatch(createWaypointFromCurrentCameraPosition());
  run.store.dispatch(setLocationBySBC(true));
  run.store.dispatch(setLatitudeInputStateAndActivateSBC(59.5, 1));
  run.store.dispatch(setLongitudeInputStateAndActivateSBC(10.25, 2));
  run.store.dispatch(updateEditPlaceCoordinatesBySBC(true));
  run.store.dispatch(startEditing());
  expect(edited()).toMatchObject({ coordinates: [10.25, 59.5], isHomeHarbor: false });
  expect(getCamera(run.state).center).toEqual([10.25, 59.5]);
  expect(run.state.mapOverlay.rootModeStack).toEqual([ROOT_MODE.ACTIVITY, ROOT_MODE.PLACES_EDIT]);
});

// getEditDefaults prefers a location already in the editor's state to the boat's. The first editor
// isn't closed through leaveEditPlaceMode, so without another cleanup its [11, 60] would become
// the start of the new place.
it('begins at the boat, not where an editor stood that something else has closed', () => {
  addPlace([11, 60]);
  run.store.dispatch(clearSelection());
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  run.store.dispatch(onLocation({ longitude: 10, latitude: 59, altitude: 0, heading: 0, speed: 0, time: 1 }));
  run.store.dispatch(createPlaceFromCurrentLocation());
  run.store.dispatch(startEditing());
  expect(edited().coordinates).toEqual([10, 59]);
});
