import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getHintsBundle, startWaypointsHintsGuide } from '@/chart/hints/hintsBundleState';
import { getHintByKey, getVisibleHint, setVisibleHint } from '@/chart/hints/hintsState';
import { resetHints, setHintViewed } from '@/chart/hints/seenHints';
import { setInitialized, setMapOverlayActivity, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { navigationStackComplete } from '@/core/links/deepLinking';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';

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
