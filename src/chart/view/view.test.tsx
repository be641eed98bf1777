/*
 * Renders BaseMapView against the scripted phone of a `run` and checks what the two tell each
 * other. The tests put props in through `show`, play the map's part by calling the handlers found
 * through `view`, and read the outcome from the mocked map commands, the callbacks, the store or
 * the screen. The helpers share `run`, which is made anew before each test.
 */
import { act, cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setIsTablet, setScreenOrientation, setSplitScreen } from '@/core/deviceState/screen';
import { GorlinText, GorlinThemeProvider, GorlinThemeType } from '@/design';
import type { MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import type { ShownCamera } from '../camera/camera';
import { getMapVisibleItems } from '../camera/mapSelectors';
import { setIsRegionChanging } from '../camera/mapState';
import { setMapOverlayRootMode } from '../modes/overlayState';
import { ROOT_MODE } from '../modes/rootModes';
import { BaseMapView, type BaseMapViewProps } from './BaseMapView';
import { mapIsReady, resolveMapIsReady, useIsAfterChart } from './mapIsReady';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const show = (props: BaseMapViewProps) => {
  const wrap = (given: BaseMapViewProps) => (
    <Provider store={run.store}>
      <GorlinThemeProvider themeType={GorlinThemeType.Light}>
        <BaseMapView styleURL="chart" {...given} />
      </GorlinThemeProvider>
    </Provider>
  );
  const { rerender } = render(wrap(props));
  // The new props take the place of the old ones and are not merged with them: a prop left out is
  // gone. Only the chart style is filled in again.
  return (next: BaseMapViewProps) => rerender(wrap(next));
};
const view = () => {
  const { map } = run.phone;
  if (!map.view) {
    throw new Error('No map is shown');
  }
  return map.view;
};
const load = () => act(async () => view().onDidFinishLoadingMap());

const camera = (over: Partial<ShownCamera> = {}): ShownCamera => ({
  center: [10, 59],
  zoom: 12,
  bounds: null,
  bearing: 0,
  pitch: 0,
  userInitiated: false,
  ...over,
});

// Each row follows a first camera at [10, 59] with zoom 12. Half a degree to the east is near and
// takes 500, six degrees is far and takes 1; undefined means that no command may go out. The first
// render names no inset, so 15 on each side is expected to count as unchanged.
it.each<[what: string, next: BaseMapViewProps, duration: number | undefined]>([
  ['a near camera', { camera: camera({ center: [10.5, 59] }) }, 500],
  ['a far one', { camera: camera({ center: [16, 59] }) }, 1],
  ['where the user has put the map', { camera: camera({ zoom: 13, userInitiated: true }) }, undefined],
  [
    'the same place again when something covers the map',
    { camera: camera(), contentInset: [0, 0, 300, 0] },
    500,
  ],
  ['the same place with equal numbers', { camera: camera(), contentInset: [15, 15, 15, 15] }, undefined],
  ['no place at all', { camera: { zoom: 3 } }, undefined],
])('goes to %s', (_what, next, duration) => {
  const { setCamera } = run.phone.map.commands;
  const change = show({ camera: camera() });
  setCamera.mockClear();
  change(next);
  expect(setCamera.mock.calls.map(([stop]) => stop.duration)).toEqual(
    duration === undefined ? [] : [duration],
  );
});

it('fits an area, with whole numbers around it', () => {
  const change = show({ camera: camera() });
  const bounds = [
    [10, 59],
    [11, 60],
  ];
  // The corners go in the other way round, [11, 60] before [10, 59], and are expected in order.
  // The 10.9 tells cutting from rounding, which would give 11.
  change({ camera: camera({ bounds: [bounds[1] ?? [], bounds[0] ?? []] }), padding: [10.9, 5, 5, 5] });
  expect(run.phone.map.commands.fitBounds).toHaveBeenCalledWith(bounds, [10, 5, 5, 5], 500);
});

it('asks what lies under a finger, and tells of the press also when that fails', async () => {
  const onPress = vi.fn();
  const onLongPressMetadata = vi.fn();
  show({ onPress, onLongPressMetadata });
  const event = {
    type: 'Feature' as const,
    geometry: { type: 'Point' as const, coordinates: [10, 59] as [number, number] },
    properties: { screenPointX: 100, screenPointY: 200 },
  };
  run.phone.map.commands.featuresInRect.mockRejectedValueOnce(new Error('no frame yet'));
  await act(async () => view().onPress?.(event));
  // The press at x 100 and y 200 becomes a square reaching 21 to each side, given as bottom,
  // right, top, left: 200 + 21, 100 + 21, 200 - 21, 100 - 21.
  expect(run.phone.map.commands.featuresInRect.mock.calls[0]?.[0]).toEqual([221, 121, 179, 79]);
  expect(onPress).toHaveBeenCalledWith({ event, features: [] });

  await act(async () => view().onLongPress?.(event));
  await vi.advanceTimersByTimeAsync(10);
  expect(onLongPressMetadata).not.toHaveBeenCalled();
});

it('finds for a list what the map has drawn since, but not while it moves', async () => {
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTES_DATA_MANAGEMENT));
  show({});
  // Puts one feature under the map, reports a drawn frame and waits a second, so that a delayed
  // search has had time to reach the store.
  const found = async (_id: string) => {
    const geometry = { type: 'Point', coordinates: [10, 59] };
    run.phone.map.found.features = [{ type: 'Feature', geometry, properties: { _id } }];
    view().onDidFinishRenderingFrame?.();
    await act(() => vi.advanceTimersByTimeAsync(1000));
    return getMapVisibleItems(run.state);
  };
  expect(await found('new')).toEqual([{ _id: 'new' }]);
  run.store.dispatch(setIsRegionChanging(true));
  expect(await found('newer')).toEqual([{ _id: 'new' }]);
});

// Each part is given as bottom, right, top, left. On the upright phone the list leaves the top
// third, 300 of 900; on its side it leaves what lies right of 400. The upright tablet expects two
// parts, in this order.
it.each([
  ['an upright phone', 400, 900, false, [[300, 400, 0, 0]]],
  ['a phone on its side', 900, 400, false, [[400, 900, 0, 400]]],
  [
    'an upright tablet',
    800,
    1200,
    true,
    [
      [400, 800, 0, 0],
      [1200, 800, 0, 375],
    ],
  ],
  ['a tablet on its side', 1200, 800, true, [[800, 1200, 0, 375]]],
  ['a tablet with two maps', 1200, 800, true, [[800, 742, 0, 0]]],
])('looks for the items in view where the list of %s leaves the map free', async (what, ...screen) => {
  const [width, height, isTablet, free] = screen;
  Object.assign(run.phone.scripted, { isTablet, screen: { width, height } });
  run.store.dispatch(setIsTablet(isTablet));
  run.store.dispatch(setScreenOrientation(width > height ? 'LANDSCAPE-LEFT' : 'PORTRAIT'));
  // The row's name switches the split screen on, so rewording 'two maps' would change what is
  // tested.
  run.store.dispatch(setSplitScreen(what.includes('two maps')));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT));
  const { featuresInRect } = run.phone.map.commands;
  show({});
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(featuresInRect.mock.calls.slice(0, free.length).map(([part]) => part)).toEqual(free);
});

const region = (longitude: number, isUserInteraction: boolean): MapRegionEvent => ({
  type: 'Feature',
  geometry: { type: 'Point', coordinates: [longitude, 59] },
  properties: {
    zoomLevel: 12,
    heading: 0,
    pitch: 0,
    visibleBounds: [
      [9, 58],
      [11, 60],
    ],
    isUserInteraction,
  },
});

it('lets a sheet neither take the map from the hand that moves it, nor zoom it out afterwards', async () => {
  const { setCamera, fitBounds } = run.phone.map.commands;
  const { visibleBounds: bounds } = region(10, true).properties;
  const placed = camera({ bounds, userInitiated: true });
  const change = show({ camera: placed });
  setCamera.mockClear();
  await act(async () => view().onRegionWillChange?.(region(10, true)));
  // The hand is still on the map: a sheet of 300 must not cause a move until the region has come
  // to rest.
  change({ camera: placed, contentInset: [0, 0, 300, 0] });
  expect(setCamera).not.toHaveBeenCalled();
  await act(async () => view().onRegionDidChange?.(region(10, true)));
  // The camera has bounds, but fitting them into a padded view could change the zoom. So centre
  // and zoom are expected instead.
  change({ camera: placed, contentInset: [0, 0, 0, 0] });
  expect(setCamera).toHaveBeenCalledWith(expect.objectContaining({ center: [10, 59], zoom: 12 }));
  expect(fitBounds).not.toHaveBeenCalled();
});

it('reports movements of the user, and of the application where that is asked for', async () => {
  const onRegionDidChange = vi.fn();
  const change = show({ onRegionDidChange });
  const rest = (...given: Parameters<typeof region>) =>
    act(async () => view().onRegionDidChange?.(region(...given)));
  await rest(10, false);
  expect(onRegionDidChange).toHaveBeenCalledTimes(0);
  await rest(10, true);
  // A shift of 0.000005 degrees counts as no movement, so the count stays at 1.
  await rest(10.000005, true);
  expect(onRegionDidChange).toHaveBeenCalledTimes(1);
  change({ onRegionDidChange, alwaysPropagateRegionDidChange: true });
  await rest(10, false);
  expect(onRegionDidChange).toHaveBeenCalledTimes(2);
});

it('lets its layers in once it has loaded, and its screen on when that takes too long', async () => {
  const onDidFinishLoadingMap = vi.fn();
  const isReady = vi.fn();
  mapIsReady().then(isReady);
  show({ onDidFinishLoadingMap, children: <GorlinText>layers</GorlinText> });
  // No load event comes in these 12 seconds. The screen is told to go on, while the promise and
  // the layers keep waiting for the real event.
  await act(() => vi.advanceTimersByTimeAsync(12_000));
  expect(onDidFinishLoadingMap).toHaveBeenCalledTimes(1);
  expect(isReady).not.toHaveBeenCalled();
  expect(screen.queryByText('layers')).toBeNull();

  await load();
  await load();
  // One call came from the time limit and one from the two loads together.
  expect(onDidFinishLoadingMap).toHaveBeenCalledTimes(2);
  expect(isReady).toHaveBeenCalled();
  expect(screen.getByText('layers')).toBeTruthy();
});

const Rest = () => (useIsAfterChart() ? <GorlinText>the rest</GorlinText> : null);
it.each([
  ['comes', async () => resolveMapIsReady()],
  ['does not come', async () => void (await vi.advanceTimersByTimeAsync(2000))],
])(
  'lets the first chart go before the rest of the screen where one thread draws both, until it %s',
  async (_what, wait) => {
    const { platform } = run.phone;
    platform.mapRenderer = { ...platform.mapRenderer, sharesThread: true };
    const first = drawOnPhone(run, <Rest />);
    expect(screen.queryByText('the rest')).toBeNull();
    await act(wait);
    screen.getByText('the rest');
    first.unmount();
    // Mounted a second time it shows at once, without a wait: only the first chart holds it back.
    drawOnPhone(run, <Rest />);
    screen.getByText('the rest');
  },
);

it('says once that charts are on their way: below the name at the start, over the chart later', async () => {
  const change = show({ showLoadingScreen: true, showTelvarLoadingState: true });
  const isBelowName = () => {
    const name = screen.getByRole('img');
    // getByText throws when there are two matches, so each call also checks that the notice stands
    // there once.
    const notice = screen.getByText(/^Loading charts/);
    return name.parentElement!.contains(notice);
  };
  expect(isBelowName()).toBe(true);
  await load();
  expect(isBelowName()).toBe(false);
  // Leaving showTelvarLoadingState out turns it off, which takes the notice away though the
  // loading screen is still asked for.
  change({ showLoadingScreen: true });
  expect(screen.queryByText(/^Loading charts/)).toBeNull();
});
