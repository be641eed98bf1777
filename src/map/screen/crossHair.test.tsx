import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getIsLocationTracking, getMiddleOfMap, getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { geolocateSetMode, setCamera, UserTrackingMode } from '@/chart/camera/mapState';
import { setTelvarStyles } from '@/chart/engine/telvarState';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { CenterMapMarker } from '@/chart/view/choosePoint';
import { playSystem, SIZE } from '@/chart/view/testing/mapPackage';
import { setEditPlace } from '@/content/places/editPlaceState';
import { startHomeHarborSetupFlow } from '@/content/places/homeHarbor/harborSearch';
import { resetToStart } from '@/content/places/homeHarbor/setupSteps';
import { setConnection } from '@/core/deviceState/connectivity';
import { onLocation } from '@/core/location/locationState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { i18n } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { mapRenderer } from '@/platform/mapRenderer/phone';
import { bottomSheetConfig } from '../sheet/bottomSheetConfig';
import { OrvaneMapWrapper } from './OrvaneMapWrapper';

vi.mock(
  '@maplibre/maplibre-react-native',
  async () => (await import('@/chart/view/testing/mapPackage')).mapPackage,
);
vi.mock('@/platform/files/phone', () => ({ files: {} }));

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.phone.scripted.screen = SIZE;
  run.phone.platform.mapRenderer = mapRenderer;
});
afterEach(() => {
  cleanup();
  run.end();
});

const modes = Object.values(ROOT_MODE).filter(
  (mode) => bottomSheetConfig[mode]?.FullScreenOverlayComponent === CenterMapMarker,
);

/** What takes the point in each mode, where that isn't typed. */
const BUTTONS: Partial<Record<RootMode, string>> = {
  [ROOT_MODE.PLACES_EDIT_LOCATION]: 'Save',
  [ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK]: 'Set at this point',
  [ROOT_MODE.SET_HOME_HARBOR]: 'Next',
  [ROOT_MODE.ROUTE_CHOOSE_SELECTION]: 'Save starting point',
  [ROOT_MODE.MEASURE_DISTANCE]: 'Add point',
};

const isGrey = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';

/** Where the user sees it. */
const crossHair = (): [number, number] => {
  const area = screen.getByTestId('OrvanePlacesEdit/COORDINATES_BUTTON').parentElement?.parentElement;
  const edge = (side: 'top' | 'right' | 'bottom' | 'left') =>
    Number.parseFloat(getComputedStyle(area ?? document.body)[side]);
  return [(SIZE.width + edge('left') - edge('right')) / 2, (SIZE.height + edge('top') - edge('bottom')) / 2];
};

const PHONES = [
  ['an Android phone', true],
  ['an iPhone', false],
] as const;

const showChart = async (isAndroid: boolean) => {
  const phone = playSystem({ isAndroid });
  run.store.dispatch(setTelvarStyles([{ styleid: 'default' }]));
  drawOnPhone(run, <OrvaneMapWrapper onDidFinishLoadingMap={() => {}} />);
  const hear = () => act(async () => phone.map.tell());
  const pass = async () => {
    await hear();
    await act(() => vi.advanceTimersByTimeAsync(1000));
  };
  await pass();
  await act(async () => phone.map.load());
  await pass();
  return { map: phone.map, hear, pass };
};
const open = (mode: RootMode) => act(async () => run.store.dispatch(setMapOverlayRootMode(mode)));
const near = ([longitude, latitude]: Position) => [expect.closeTo(longitude, 5), expect.closeTo(latitude, 5)];

it.each(PHONES)('stores on %s what lies under the cross-hair', async (_phone, isAndroid) => {
  const { map, hear, pass } = await showChart(isAndroid);
  expect(modes.length).toBeGreaterThan(4);
  for (const mode of modes) {
    for (const turn of [0, 30]) {
      await open(ROOT_MODE.ACTIVITY);
      // Uneven room around it.
      const area = setCamera({
        bounds: [
          [10, 59],
          [10.1, 59.1],
        ],
        userInitiated: false,
      });
      await act(async () => run.store.dispatch(area));
      await pass();
      map.drag(20, 30, turn);
      await hear();
      // The hand still holds the chart.
      await open(mode);
      map.drag(10, -40);
      map.letGo();
      const there = map.positionAt(crossHair());
      await hear();
      const stored = getRawMapCameraCenter(run.state);
      expect(stored).toEqual(near(there));
      await pass();
      expect(map.pointAt(stored).map(Math.round)).toEqual(crossHair().map(Math.round));
    }
  }
});

it.each(PHONES)('takes on %s a point where a touch has stopped the chart', async (_phone, isAndroid) => {
  const { map, hear, pass } = await showChart(isAndroid);
  run.store.dispatch(setEditPlace({ coordinates: [10.5, 59.5] }));
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  const touch = async (name?: string) => {
    await hear();
    expect(name && isGrey(name)).toBe(name && map.isMoving);
    map.slip();
    await hear();
    expect(name && isGrey(name)).toBe(name && false);
    const there = map.positionAt(crossHair());
    expect(getMiddleOfMap(run.state)).toEqual(near(there));
    await pass();
    return localizeCoordinatesUnit(there, getCoordinatesUnitSetting(run.state), i18n, false)[0] ?? '';
  };
  for (const mode of modes) {
    await open(ROOT_MODE.ACTIVITY);
    await pass();
    map.isSlow = true;
    await open(mode);
    await act(async () =>
      run.store.dispatch(setCamera({ center: [10.2, 59.2], bounds: null, userInitiated: false })),
    );
    const latitude = await touch(BUTTONS[mode]);
    if (mode === ROOT_MODE.PLACES_EDIT_LOCATION || mode === ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK) {
      screen.getByText(latitude);
    }
    if (mode === ROOT_MODE.SET_HOME_HARBOR) {
      const there = map.positionAt(crossHair());
      await act(async () => run.store.dispatch(startHomeHarborSetupFlow()));
      expect(getRawMapCameraCenter(run.state)).toEqual(near(there));
      await act(async () => run.store.dispatch(resetToStart()));
    }
    map.isSlow = false;
    map.drag(10, -40, 0, 'pinch');
    map.lift();
    await touch(BUTTONS[mode]);
    // Where nothing moves.
    await touch(BUTTONS[mode]);
  }
});

it.each(PHONES)('takes on %s a point while another finger rests on the sheet', async (_phone, isAndroid) => {
  const { map, hear, pass } = await showChart(isAndroid);
  await open(ROOT_MODE.MEASURE_DISTANCE);
  await pass();
  map.isSheetTouched = true;
  for (const isMoving of [false, true]) {
    if (isMoving) {
      map.drag(10, -40, 0, 'pinch');
      map.lift();
    }
    await hear();
    expect(isGrey('Add point')).toBe(isMoving);
    map.slip();
    await hear();
    expect(isGrey('Add point')).toBe(false);
  }
});

it.each(PHONES)('follows the boat on %s until a hand moves the chart', async (_phone, isAndroid) => {
  const { map, hear, pass } = await showChart(isAndroid);
  const sail = async (latitude: number) => {
    const position = { latitude, longitude: 10, altitude: 0, speed: 3, heading: 0, time: latitude };
    await act(async () => run.store.dispatch(onLocation(position)));
    await hear();
  };
  await sail(59);
  map.slip();
  await pass();
  map.isSlow = true;
  await sail(59.01);
  map.slip();
  await pass();
  // The next position comes amid a tap.
  map.touch();
  await hear();
  await sail(59.02);
  map.lift();
  await pass();
  expect(getIsLocationTracking(run.state)).toBe(true);

  // The button for it is pressed while the chart still glides.
  map.drag(20, 30);
  map.lift();
  await hear();
  expect(getIsLocationTracking(run.state)).toBe(false);
  await act(async () => run.store.dispatch(geolocateSetMode(UserTrackingMode.Follow)));
  await hear();
  map.touch();
  map.lift();
  map.arrive();
  await pass();
  expect(getIsLocationTracking(run.state)).toBe(true);
});
