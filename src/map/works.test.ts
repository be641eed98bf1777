import type { Action } from '@reduxjs/toolkit';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setLatitudeInputState } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getMapOverlayRootModeStack, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { leaveWorks } from '@/chart/modes/works';
import { tickHidden, tickOrUntick } from '@/content/items/dataManagement/ticks';
import { setEditPlace } from '@/content/places/editPlaceState';
import { setActiveStep } from '@/content/places/homeHarbor/homeHarborState';
import { getPlacesSuccess } from '@/content/places/placesState';
import { activateAutoRouteMode } from '@/content/routes/autoRoute/autoRouteState';
import { setInitRoutePlaces } from '@/content/routes/editor/routeEditorState';
import { addPoints } from '@/content/routes/measureDistance/measureDistanceState';
import { RoutePointType } from '@/content/routes/route';
import { createRoutePlace } from '@/content/routes/routePoints';
import { loginSuccess } from '@/core/session/authActions';
import type { AppThunk, RootState } from '@/core/store/types';
import {
  getAnchoringAlarmRadius,
  getAnchoringPositionIsSet,
  setAnchoringAlarmPosition,
  setAnchoringAlarmRadius,
} from '@/features/anchoring/anchoringState';
import { anchorWatch } from '@/features/anchoring/anchorWatch';
import { armAnchoring, backUpAnchoring, openAnchoring } from '@/features/anchoring/editAnchoring';

const ANCHOR: [number, number] = [10.5, 59.5];
const COVE = {
  _id: 'p',
  item_type: 'PLACE' as const,
  title: 'Cove',
  flags: 2,
  geometry: { type: 'Point' as const, coordinates: ANCHOR },
};
const end = (longitude: number) => createRoutePlace([longitude, 59], RoutePointType.UserGenerated);

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  run.store.dispatch(getPlacesSuccess([COVE]));
});
afterEach(() => run.end());

type Step = Action | AppThunk<unknown>;
const take = (...steps: Step[]) => {
  for (const step of steps) {
    run.store.dispatch(typeof step === 'function' ? step : () => run.store.dispatch(step));
  }
};
const open = (...modes: RootMode[]) => modes.map((mode) => setMapOverlayRootMode(mode));
const anchorAt = [openAnchoring(), setAnchoringAlarmPosition(ANCHOR)];

const { PLACES_DATA_MANAGEMENT, PLACES_DATA_MANAGEMENT_DELETE, PLACES_DATA_MANAGEMENT_HIDE_IN_MAP } =
  ROOT_MODE;

it.each<[work: string, make: Step[], made: (state: RootState) => unknown, below?: RootMode[]]>([
  [
    'a route',
    [setInitRoutePlaces(end(10), end(11)), ...open(ROOT_MODE.ROUTE_SET_TO_FROM)],
    ({ autoManualRoute }) => autoManualRoute.initRoutePlaces.start !== undefined,
  ],
  [
    'automatic routes',
    [activateAutoRouteMode(), ...open(ROOT_MODE.ROUTE_SET_TO_FROM, ROOT_MODE.AUTO_ROUTE)],
    ({ autoRoute }) => autoRoute.autoRouteMode,
  ],
  [
    'a place',
    [...open(ROOT_MODE.PLACES_EDIT), setEditPlace({ title: 'Reef' })],
    ({ editPlace }) => editPlace.title !== undefined,
  ],
  [
    'a home harbor',
    [...open(ROOT_MODE.SET_HOME_HARBOR), setActiveStep(2)],
    ({ homeHarbor }) => homeHarbor.activeStep > 0,
  ],
  ['an anchor alarm', anchorAt, getAnchoringPositionIsSet],
  [
    'the radius of an armed alarm',
    [...anchorAt, armAnchoring(), openAnchoring(), backUpAnchoring(), setAnchoringAlarmRadius(900)],
    (state) => getAnchoringAlarmRadius(state) !== 120,
  ],
  [
    'measured points',
    [addPoints([ANCHOR, ANCHOR]), ...open(ROOT_MODE.MEASURE_DISTANCE)],
    ({ measureDistance }) => measureDistance.points.length > 0,
  ],
  [
    'typed coordinates',
    [setLatitudeInputState(59), ...open(ROOT_MODE.COORDINATES_SEARCH)],
    ({ searchByCoordinates }) => searchByCoordinates.latitude !== undefined,
  ],
  [
    'the ticks of a list',
    [...open(PLACES_DATA_MANAGEMENT, PLACES_DATA_MANAGEMENT_DELETE), tickOrUntick(COVE)],
    ({ selection }) => selection.selectedItems.length > 0,
    [PLACES_DATA_MANAGEMENT],
  ],
])(
  'asks before something else takes the place of %s, and leaves nothing of it',
  async (_work, make, made, below = []) => {
    take(...make);
    const stack = getMapOverlayRootModeStack(run.state);
    const show = vi.fn();
    const answerWith = async (button: number) => {
      take(leaveWorks(show));
      expect(show).not.toHaveBeenCalled();
      run.phone.alerts.splice(0)[0]?.buttons[button]?.onPress?.();
      await vi.advanceTimersByTimeAsync(1000);
    };
    await answerWith(0);
    expect([made(run.state), getMapOverlayRootModeStack(run.state)]).toEqual([true, stack]);
    await answerWith(1);
    expect(show).toHaveBeenCalledOnce();
    expect([made(run.state), getMapOverlayRootModeStack(run.state)]).toEqual([
      false,
      [ROOT_MODE.ACTIVITY, ...below],
    ]);
  },
);

it('asks nobody who has only looked', () => {
  const hidden = { ...COVE, flags: 0 };
  take(...open(PLACES_DATA_MANAGEMENT, PLACES_DATA_MANAGEMENT_HIDE_IN_MAP), tickHidden([hidden]));
  const show = vi.fn();
  take(leaveWorks(show));
  expect(show).toHaveBeenCalledOnce();
});

it('raises no alarm for a radius that was half typed when its editor closed', async () => {
  const [longitude, latitude] = ANCHOR;
  const boat = { longitude: longitude + 0.0005, latitude, accuracy: 4, altitude: 0, heading: 0, speed: 0 };
  anchorWatch();
  take(...anchorAt, armAnchoring());
  await vi.advanceTimersByTimeAsync(10_000);
  run.phone.heard.position.tell({ ...boat, time: Date.now() });
  take(openAnchoring(), ...open(ROOT_MODE.ANCHORING_ALARM_POSITIONING), backUpAnchoring());
  take(...open(ROOT_MODE.ANCHORING_ALARM_POSITIONING_RADIUS), setAnchoringAlarmRadius(8));
  take(...open(ROOT_MODE.ACTIVITY));
  await vi.advanceTimersByTimeAsync(1000);
  expect([getAnchoringAlarmRadius(run.state), run.phone.sound.playing.size]).toEqual([120, 0]);
});
