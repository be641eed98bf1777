/*
 * Plays notifications into a running application and checks what they open, select, explain and
 * report. Each test starts with a signed-in user who has a home harbor and one route; it then
 * brings up the map, delivers a notification through the phone's listener and reads the store, the
 * recorded screens and the analytics calls. The order of delivery, map and sign-in is what many
 * tests are about, so those steps can't be swapped freely.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { forceLogout } from '@/account/signOut';
import { Run } from '@/app/testing/run';
import { getCamera } from '@/chart/camera/camera';
import { setCamera } from '@/chart/camera/mapState';
import * as hints from '@/chart/hints/hintKeys';
import { getHintsBundle } from '@/chart/hints/hintsBundleState';
import { getMapOverlayRootMode, setInitialized, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { setInitRoutePlaces } from '@/content/routes/editor/routeEditorState';
import { RoutePointType } from '@/content/routes/route';
import { createRoutePlace } from '@/content/routes/routePoints';
import { upsertRoutes } from '@/content/routes/routesState';
import { setNavigationStackComplete } from '@/core/links/deepLinking';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';

/**
 * The cast keeps the coordinates a pair; TypeScript would otherwise widen them to a list of any
 * length.
 */
const HARBOR = { _id: 'h1', name: 'Holmen', geometry: { coordinates: [10.5, 59.5] as [number, number] } };

let run: Run;
/** The screens that were opened. */
let opened: unknown[];

// The harbor lies at longitude 10.5 and the route starts at 10, so the camera's position later
// tells which of them is shown. The replaced navigate records its first argument, the screen, and
// opens nothing.
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(loginSuccess({ _id: 'u1', home_harbour: HARBOR }));
  const geometry = { type: 'LineString' as const, coordinates: [[10, 59] as [number, number]] };
  run.store.dispatch(upsertRoutes([{ _id: 'r1', name: 'To Drøbak', geometry }]));
  opened = [];
  vi.spyOn(navigationUtils, 'navigate').mockImplementation((route) => {
    opened.push(route);
  });
});
// Gives navigate its real behaviour back, so that the next test spies on it afresh.
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const at = (longitude: number) => createRoutePlace([longitude, 59], RoutePointType.UserGenerated);
/**
 * Advancing by 0 ms runs timers that are already due and lets pending promises finish. It needs
 * fake timers to be in force.
 */
const settled = () => vi.advanceTimersByTimeAsync(0);
/**
 * Both signals are sent, navigation first and then the map. A test that wants a notification to
 * arrive too early delivers it before calling this.
 */
const mapStands = async () => {
  run.store.dispatch(setNavigationStackComplete());
  run.store.dispatch(setInitialized());
  await settled();
};
/**
 * By default the notification counts as pressed; false means that it merely arrived. Without an id
 * in the data a fixed one is used, as for the notifications that carry a code.
 */
const deliver = async (data: Record<string, unknown>, userInteraction = true) => {
  const id = String(data.id ?? 'from-afar');
  run.phone.heard.notification.tell({ id, message: 'Ahoy', data, userInteraction, foreground: true });
  await settled();
};
/** What was reported of notifications, in its order. */
const reported = () =>
  run.phone.productAnalytics.track.mock.calls
    .filter(([name]) => name.startsWith('Notification'))
    .map(([name, properties]) => `${name}: ${properties?.category}`);

// The delivery comes before the map on purpose: it must neither open a screen at once nor get
// lost.
it('opens what the notification that launched it is about, once there is a map', async () => {
  await deliver({ id: '5' });
  expect(opened).toEqual([]);
  await mapStands();
  expect(opened).toEqual(['WeatherPreferencesScreen']);
  expect(reported()).toEqual(['Notification tapped: 5']);
});

it.each([
  ['1', hints.WEATHER_OVERLAY],
  ['2', hints.PRESS_TO_WAYPOINT],
  ['3', hints.PRESS_TO_PLOT],
  ['4', hints.SEE_FRIENDS_AROUND],
])('explains on the map what tip %s is about, when it is pressed', async (id, hint) => {
  // The same tip comes twice, first unpressed and then pressed, so the hint can be put down to the
  // press.
  await mapStands();
  await deliver({ id }, false);
  expect(getHintsBundle(run.state)).toEqual([]);
  await deliver({ id });
  expect(getHintsBundle(run.state)).toEqual([hint]);
});

// Each row holds the code, the id of the item to be selected and the last screen to be opened.
it.each([
  ['GOOD_WEATHER_HH', 'h1', 'MapWrapperScreen'],
  ['STORM_WARNING_HH', 'h1', 'WeatherScreen'],
  ['WEATHER_CHANGE_4ROUTE', 'r1', 'MapWrapperScreen'],
])('shows the place or the route of %s to whoever presses it', async (code, item, screen) => {
  await mapStands();
  // Moves the camera away from both places, so that a centre at 10.5 or 10 must come from the
  // notification.
  run.store.dispatch(setCamera({ center: [5, 60], zoom: 9, bounds: null, userInitiated: true }));
  // The routeId goes along with the harbor codes too; the rows expect h1 there, so the code
  // decides and not the presence of a route.
  await deliver({ code, routeId: 'r1' }, false);
  expect(getSelectedItem(run.state)).toBeNull();
  await deliver({ code, routeId: 'r1' });
  expect(getSelectedItem(run.state)?._id).toBe(item);
  // The map is opened first in each case, and for the storm warning the weather screen ends up on
  // top of it.
  expect([opened[0], opened.at(-1)]).toEqual(['MapWrapperScreen', screen]);
  expect(getCamera(run.state).center?.[0]).toBeCloseTo(item === 'h1' ? 10.5 : 10);
  // One report for each delivery: the unpressed one as received, the pressed one as tapped.
  expect(reported()).toEqual([`Notification received: ${code}`, `Notification tapped: ${code}`]);
  expect(run.state.pushNotifications.notifications).toEqual([]);
});

it('asks whoever draws a route before it shows something else on the map, if it has anything to show', async () => {
  await mapStands();
  // Taking the question out of the list with splice leaves the next round with only its own. If
  // none was asked, the optional calls do nothing.
  const answer = async (wanted: string) => {
    const [question] = run.phone.alerts.splice(0);
    question?.buttons.find(({ text }) => text === wanted)?.onPress?.();
    await settled();
  };
  // Puts the application into the middle of drawing a route, the state in which it has to ask.
  run.store.dispatch(setInitRoutePlaces(at(10), at(11)));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTE_SET_TO_FROM));
  // The anchor alarm's only brings the application up.
  await deliver({ id: '6' });
  // This route isn't in the store, so there is nothing to show and no reason to ask.
  await deliver({ code: 'WEATHER_CHANGE_4ROUTE', routeId: 'gone' });
  expect(run.phone.alerts).toEqual([]);
  // One notification selects an item and the other shows a hint; Cancel must hold back both and
  // leave the drawing mode in place.
  for (const tell of [{ code: 'GOOD_WEATHER_HH' }, { id: '2' }]) {
    await deliver(tell);
    await answer('Cancel');
    expect(getMapOverlayRootMode(run.state)).toBe(ROOT_MODE.ROUTE_SET_TO_FROM);
  }
  expect([getSelectedItem(run.state), getHintsBundle(run.state)]).toEqual([null, []]);

  // The notification cancelled before is sent again and accepted, which shows that the refusal
  // didn't block later ones.
  await deliver({ code: 'GOOD_WEATHER_HH' });
  await answer('Leave');
  expect(getSelectedItem(run.state)?._id).toBe('h1');
});

it('tells nobody what was for somebody who has signed out', async () => {
  await mapStands();
  // Signing in again without a harbor makes the storm warning wait, so something is pending when
  // the user signs out. The tip then arrives while nobody is signed in.
  run.store.dispatch(loginSuccess({ _id: 'u1' }));
  await deliver({ code: 'STORM_WARNING_HH' });
  await run.store.dispatch(forceLogout());
  await deliver({ id: '5' });
  // The next user has a harbor, a map and a change of mode, which is everything a kept
  // notification would need to come through. Empty lists therefore prove that both were dropped.
  run.store.dispatch(loginSuccess({ _id: 'u2', home_harbour: HARBOR }));
  run.store.dispatch(saveUserTokens({ token: 'next' }));
  await mapStands();
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  await settled();
  expect([opened, reported()]).toEqual([[], []]);
});

// Unlike the harbor codes, the route's code doesn't wait for a harbor: no change of mode is needed
// before the selection.
it('shows a route whose weather has changed at once, also to somebody without a home harbor', async () => {
  run.store.dispatch(loginSuccess({ _id: 'u1' }));
  await mapStands();
  await deliver({ code: 'WEATHER_CHANGE_4ROUTE', routeId: 'r1' });
  expect(getSelectedItem(run.state)?._id).toBe('r1');
});

it('leaves the map as it is for a route that is gone', async () => {
  await mapStands();
  await deliver({ code: 'WEATHER_CHANGE_4ROUTE', routeId: 'gone' });
  expect(getSelectedItem(run.state)).toBeNull();
  // objectContaining compares the mode alone, whatever else an entry of the stack holds.
  expect(run.state.mapOverlay.rootModeStack).not.toContainEqual(
    expect.objectContaining({ mode: ROOT_MODE.WIND_OVERLAY }),
  );
});

it('waits for the next step on the map while there is no home harbor, and tells of the newest only', async () => {
  run.store.dispatch(loginSuccess({ _id: 'u1' }));
  await mapStands();
  // Neither of the two can be shown yet, and the second takes the place of the first.
  await deliver({ code: 'STORM_WARNING_HH' });
  await deliver({ code: 'GOOD_WEATHER_HH' });
  expect(reported()).toEqual([]);
  // The change of mode is the step that releases the waiting notification, although there is still
  // no harbor.
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  await settled();
  expect(reported()).toEqual(['Notification tapped: GOOD_WEATHER_HH']);
});
