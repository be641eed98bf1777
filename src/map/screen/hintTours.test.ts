import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import {
  getHintsBundle,
  startRuroHintsGuide,
  startWaypointsHintsGuide,
  startWeatherOverlayHintsGuide,
} from '@/chart/hints/hintsBundleState';
import { getHintByKey, getVisibleHint, setVisibleHint } from '@/chart/hints/hintsState';
import { resetHints, setHintViewed } from '@/chart/hints/seenHints';
import { mapEvents } from '@/chart/mapEvents';
import {
  getMapOverlayActivity,
  setInitialized,
  setMapOverlayActivity,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { openAutoRoute } from '@/content/routes/autoRoute/autoRouteOperations';
import { createAutoRouteWaypoint } from '@/content/routes/autoRoute/waypoints';
import { navigationStackComplete } from '@/core/links/deepLinking';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';

const ENDS = [
  [10, 59],
  [10, 59.1],
];

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it('shows a hint until its user has found the thing, and tells the account', async () => {
  run.store.dispatch(navigationStackComplete());
  expect(getVisibleHint(run.state)).toBe('main_menu');

  run.store.dispatch(setMapOverlayActivity(ACTIVITY.HOME));
  expect(getVisibleHint(run.state)).toBeUndefined();
  expect(getHintByKey(run.state, 'main_menu')).toBe(true);
  run.store.dispatch(setMapOverlayActivity(ACTIVITY.HOME));
  expect(run.state.offline.outbox).toHaveLength(1);

  run = await run.restart();
  run.store.dispatch(navigationStackComplete());
  expect(getVisibleHint(run.state)).toBeUndefined();
});

it('keeps a hint that was asked for', () => {
  run.store.dispatch(setVisibleHint('weather'));
  run.store.dispatch(setMapOverlayActivity(ACTIVITY.HOME));
  expect(getVisibleHint(run.state)).toBe('weather');
  expect(getHintByKey(run.state, 'main_menu')).toBe(false);
});

it('takes over what the account knows, and takes back what it refuses', async () => {
  run.answer = () => [422, {}];
  run.phone.setOnline(true);
  run.store.dispatch(loginSuccess({ _id: 'u', features_accessed: { null: true, settings: true } }));
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  expect(run.state.hints.hints).not.toHaveProperty('null');
  run.store.dispatch(setHintViewed('plan_hh', true));
  expect(getHintByKey(run.state, 'plan_hh')).toBe(true);
  await vi.advanceTimersByTimeAsync(5000);
  expect(getHintByKey(run.state, 'plan_hh')).toBeUndefined();
  expect(getHintByKey(run.state, 'settings')).toBe(true);

  await run.store.dispatch(resetHints());
  expect(getHintByKey(run.state, 'settings')).toBe(true);
  run.answer = () => [200, {}];
  await run.store.dispatch(resetHints());
  expect(getHintByKey(run.state, 'settings')).toBe(false);
});

it('begins on the home sheet, lowered: it would lie over what the hint points at', async () => {
  const heights: number[] = [];
  mapEvents.addListener('onSheetWanted', (height) => heights.push(height));
  run.store.dispatch(navigationStackComplete());
  run.store.dispatch(setInitialized());
  run.store.dispatch(setMapOverlayActivity(ACTIVITY.PLAN));
  run.store.dispatch(startWeatherOverlayHintsGuide());
  await vi.advanceTimersByTimeAsync(10);
  expect([getMapOverlayActivity(run.state), heights]).toEqual([ACTIVITY.HOME, [0]]);
  expect(getHintsBundle(run.state)).toEqual(['wind_overlay']);
});

it('leads through the first place, and stops where the user turns away', () => {
  const open = (mode: RootMode) => {
    run.store.dispatch(setMapOverlayRootMode(mode));
    return getHintsBundle(run.state);
  };
  run.store.dispatch(startWaypointsHintsGuide());
  expect(getHintsBundle(run.state)).toEqual([]);
  run.store.dispatch(navigationStackComplete());
  run.store.dispatch(setInitialized());
  expect(getHintsBundle(run.state)).toEqual(['press_to_waypoint']);
  expect(open(ROOT_MODE.FULL_INSPECTOR)).toEqual(['save_place']);
  expect(open(ROOT_MODE.PLACES_EDIT)).toEqual(['edit_icon_and_color', 'edit_coordinates']);
  expect(open(ROOT_MODE.ACTIVITY)).toEqual([]);

  run.store.dispatch(startWaypointsHintsGuide());
  expect(open(ROOT_MODE.MEASURE_DISTANCE)).toEqual([]);
});

it('leads to the weather along a route through the choice of its points', async () => {
  run.answer = () => [200, { features: [{ geometry: { coordinates: ENDS } }] }];
  run.phone.setOnline(true);
  run.store.dispatch(navigationStackComplete());
  run.store.dispatch(setInitialized());
  run.store.dispatch(startRuroHintsGuide());
  const steps = [ROOT_MODE.FULL_INSPECTOR, ROOT_MODE.ROUTE_SET_TO_FROM, ROOT_MODE.ROUTE_CHOOSE_SELECTION];
  for (const mode of steps) {
    run.store.dispatch(setMapOverlayRootMode(mode));
    expect(getHintsBundle(run.state)).toEqual(['go_to_create']);
  }
  run.store.dispatch(openAutoRoute(ENDS.map((position) => createAutoRouteWaypoint(position))));
  await vi.advanceTimersByTimeAsync(3000);
  expect(getHintsBundle(run.state)).toEqual(['tap_on_weather']);
});
