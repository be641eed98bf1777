/*
 * Mounts the map components on a simulated map package and checks what ends up on the chart. A
 * property test feeds random runs of store actions and chart events to live, which lets things
 * settle and then asks the simulation what is missing, astray or stale. The tests after it pin
 * down single cases of camera, shapes, layer order, colours and movements by hand. They share one
 * rhythm: render, flush the effects with an empty act, then load the chart and let it tell, each
 * in an act of its own.
 */
import { act, cleanup, render } from '@testing-library/react';
import fc from 'fast-check';
import { createRef, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type { ShownCamera } from '@/chart/camera/camera';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { DARK_MODE, getColor } from '@/chart/mapColors';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess, selectItemToHighlight } from '@/chart/selection/selectionActions';
import { BaseMapView } from '@/chart/view/BaseMapView';
import { ShapeSource } from '@/chart/view/parts';
import { playSystem, SIZE } from '@/chart/view/testing/mapPackage';
import { clearRoute, setRoute } from '@/content/routes/liveRoute/liveRouteState';
import { addPoints } from '@/content/routes/measureDistance/measureDistanceState';
import { getRoutesSuccess } from '@/content/routes/routesState';
import type { Track } from '@/content/tracks/track';
import { onLocation, onLocationPermissionChange } from '@/core/location/locationState';
import { GorlinThemeProvider, GorlinThemeType } from '@/design';
import {
  setAnchoringAlarmIsInProgress,
  setAnchoringAlarmPosition,
} from '@/features/anchoring/anchoringState';
import { setIsWindOverlayEnabled } from '@/features/weather/overlay/weatherOverlayState';
import type { MapRegionEvent, ShapeCommands } from '@/platform/mapRenderer/mapRenderer';
import { mapRenderer } from '@/platform/mapRenderer/phone';
import { LayersAroundAreas } from '../screen/OfflineMapsDownloadSelectScreen';
import { LayersContainer } from './LayersContainer';
import { MapStyleAdapter } from './OrvaneMapStyleAdapter';

// Vitest lifts this call above the imports, so the factory can't rely on them and loads the module
// itself. playSystem comes from that same module, which is how a test gets hold of the package the
// components are using.
vi.mock(
  '@maplibre/maplibre-react-native',
  async () => (await import('@/chart/view/testing/mapPackage')).mapPackage,
);
// An empty object will do as long as nothing rendered here touches a file.
vi.mock('@/platform/files/phone', () => ({ files: {} }));

let run: Run;
// The renderer can be put in only after the start, when run.phone exists. The screen gets the same
// SIZE that the camera test halves to find the middle of the chart.
beforeEach(async () => {
  run = await Run.start();
  run.phone.scripted.screen = SIZE;
  run.phone.platform.mapRenderer = mapRenderer;
});
// Unmounts first, so the components let go of the store while the run is still there.
afterEach(() => {
  cleanup();
  run.end();
});

const at = (longitude: number, latitude = 59) => ({
  longitude,
  latitude,
  altitude: 0,
  heading: 0,
  speed: 3,
  time: 0,
});
const line = (from: number) => ({
  type: 'LineString' as const,
  coordinates: [
    [from, 59],
    [from + 1, 59],
  ] as [number, number][],
});
const route = { _id: 'r1', client_id: 'LOCAL-r1', name: 'Home', flags: 1, geometry: line(10) };
const plainTrack: SelectedItem = { item_type: 'TRACK', name: 'Trip', geometry: line(10) };
/**
 * Three samples along line(10), at longitudes 10, 10.5 and 11. They are objects and not bare
 * numbers, which is what the trackMarker row asks for; plainTrack, without any, covers the other
 * case.
 */
const speeds = [1, 5, 3].map((speed, index) => ({
  time: index,
  speed,
  latitude: 59,
  longitude: 10 + index / 2,
}));
const track: SelectedItem & Pick<Track, 'speed_distribution'> = { ...plainTrack, speed_distribution: speeds };

/** What a user does, and what happens to a chart meanwhile. */
const STEPS = {
  'selects a place': () =>
    selectItemSuccess({ item_type: 'PLACE', geometry: { type: 'Point', coordinates: [10, 59] } }),
  'selects a route': () => selectItemSuccess({ item_type: 'ROUTE', geometry: line(10) }),
  'selects a track': () => selectItemSuccess(track),
  'selects a track without speeds': () => selectItemSuccess(plainTrack),
  'points at a neighbour': () => selectItemToHighlight({ geometry: line(11) }),
  'follows a route': () => setRoute(route),
  'follows no route': () => clearRoute(),
  // Takes a new longitude from 10 up to 11 at each call, so the boat moves along the stretch that
  // line(10) covers.
  sails: () => onLocation(at(10 + Math.random())),
  'turns the weather on': () => setIsWindOverlayEnabled(true),
  'turns the weather off': () => setIsWindOverlayEnabled(false),
  'drops the anchor': () => setAnchoringAlarmIsInProgress(true),
  'weighs the anchor': () => setAnchoringAlarmIsInProgress(false),
  measures: () => setMapOverlayRootMode(ROOT_MODE.MEASURE_DISTANCE),
  'edits a place': () => setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT),
  inspects: () => setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR),
  'goes back': () => setMapOverlayRootMode(ROOT_MODE.ACTIVITY),
};
/**
 * About three steps in five come from STEPS and two from the chart. As the latter share their part
 * among five names, each of them turns up in about 8% of the steps, against just under 4% for each
 * of the sixteen in STEPS.
 */
const step = fc.oneof(
  { weight: 3, arbitrary: fc.constantFrom(...(Object.keys(STEPS) as (keyof typeof STEPS)[])) },
  {
    weight: 2,
    arbitrary: fc.constantFrom(
      'new chart' as const,
      'chart comes' as const,
      'something fails' as const,
      'is told' as const,
      'a second' as const,
    ),
  },
);

/**
 * Reads run.store when called, so each test gets the store of its own run.
 */
const around = (children: ReactNode, themeType: GorlinThemeType = GorlinThemeType.Light) => (
  <Provider store={run.store}>
    <GorlinThemeProvider themeType={themeType}>{children}</GorlinThemeProvider>
  </Provider>
);

/**
 * Derived from the arbitrary, so that live can rule out the five chart events one by one and be
 * left with a key of STEPS in its last branch. A new chart event needs a branch there, or the
 * lookup no longer compiles.
 */
type Step = typeof step extends fc.Arbitrary<infer Value> ? Value : never;

/**
 * Plays one run of steps on a chart of its own and returns what the simulation finds wrong. It
 * moves the clock by hand, so vitest's fake timers must be in place.
 */
const live = async (isAndroid: boolean, steps: Step[], seed: number) => {
  // A shuffle that depends on the seed alone, so the same seed gives the same order again. With
  // seed 0, three items get sin 1 = 0.84, sin 2 = 0.91 and sin 3 = 0.14, so the third comes first,
  // then the first, then the second. Without the + 1 on the seed, each item would get 0 and the
  // order would stay as it was.
  const mix = <Item,>(items: Item[]) =>
    items
      .map((item, index) => ({ item, place: Math.sin((seed + 1) * (index + 1)) }))
      .sort((a, b) => a.place - b.place)
      .map(({ item }) => item);
  const phone = playSystem({ isAndroid, mix });
  let charts = 0;
  const chart = () =>
    around(
      <BaseMapView styleURL={`chart${charts}`} geoEnabled={false}>
        <MapStyleAdapter />
        <LayersContainer mapColor="light" />
      </BaseMapView>,
    );
  const view = render(chart());
  // Load and tell each have their own act, so React has dealt with the one before the other
  // begins. Three rounds leave room for what a round sets off in turn, and the two seconds let
  // timers that are still pending run out.
  const settle = async () => {
    for (let times = 0; times < 3; times += 1) {
      await act(async () => phone.map.load());
      await act(async () => phone.map.tell());
    }
    await act(() => vi.advanceTimersByTimeAsync(2000));
  };
  await act(async () => {});
  await settle();
  // Each step is rendered before the next begins, but nothing is settled in between. Thus 'new
  // chart', 'selects a route', 'chart comes' makes a selection arrive while its chart is still
  // loading.
  for (const name of steps) {
    await act(async () => {
      if (name === 'new chart') {
        // Must come before the rerender, since chart() reads the count to make its styleURL. The
        // view stays mounted and gets another style, so the components have to carry their layers
        // over.
        charts += 1;
        view.rerender(chart());
      } else if (name === 'chart comes') {
        phone.map.load();
      } else if (name === 'something fails') {
        phone.map.fail();
      } else if (name === 'is told') {
        phone.map.tell();
      } else if (name === 'a second') {
        await vi.advanceTimersByTimeAsync(1000);
      } else {
        run.store.dispatch(STEPS[name]());
      }
    });
  }
  await settle();
  // Compares before the unmount, which would take the layers away. The faults are copied after it,
  // so those that unmounting causes count too.
  const found = phone.map.compare();
  view.unmount();
  return { faults: [...phone.faults], ...found };
};

it.each([
  ['an Android phone', true],
  ['an iPhone', false],
])('keeps on %s what is drawn, each in its row, whatever becomes of the chart', async (_phone, isAndroid) => {
  // Sets up what no step supplies: the permission, a saved route, the measured points and the
  // place of the anchor. The store lasts through all 40 runs, so once is enough; what the steps
  // change in it carries over as well, while each run gets a new chart and a new simulation.
  const { dispatch } = run.store;
  dispatch(onLocationPermissionChange('granted'));
  dispatch(getRoutesSuccess([route]));
  dispatch(
    addPoints([
      [10, 59],
      [10, 59],
    ]),
  );
  dispatch(setAnchoringAlarmPosition([10, 59]));
  await fc.assert(
    fc.asyncProperty(fc.array(step, { maxLength: 25 }), fc.nat(), async (steps, seed) => {
      // Compares whole lists instead of counts, so a failure shows what went wrong, next to the
      // shortest steps that fast-check can find for it.
      expect(await live(isAndroid, steps, seed)).toEqual({ faults: [], missing: [], astray: [], stale: [] });
    }),
    { numRuns: 40 },
  );
});

it.each<[what: string, first: ShownCamera, next: ShownCamera]>([
  [
    'an area, without a centre',
    {
      bounds: [
        [9, 58],
        [11, 60],
      ],
    },
    {
      bounds: [
        [9, 58],
        [11, 60],
      ],
    },
  ],
  ['where it was sent before the chart came', { center: [3, 50], zoom: 9 }, { center: [10, 59.02], zoom: 9 }],
])('shows %s', async (_what, first, next) => {
  const phone = playSystem({ isAndroid: true });
  const map = (camera: ShownCamera) =>
    around(<BaseMapView styleURL="chart" geoEnabled={false} camera={camera} padding={[0, 0, 0, 0]} />);
  const view = render(map(first));
  // Changes the camera before the chart has loaded. In the second case a chart that kept the first
  // camera would end up at 3.0 and 50.0. In the first case the bounds are equal in value but are a
  // new object.
  view.rerender(map(next));
  await act(async () => {});
  await act(async () => phone.map.load());
  await act(async () => phone.map.tell());
  const [longitude, latitude] = phone.map.positionAt([SIZE.width / 2, SIZE.height / 2]);
  // One decimal allows for the projection: halfway up a Mercator map between 58 and 60 lies about
  // 59.015, not 59. The 59.02 of the second case rounds to 59.0 too.
  expect([longitude.toFixed(1), latitude.toFixed(1)]).toEqual(['10.0', '59.0']);
});

it('shows what has moved before its chart came where it is by now', async () => {
  const phone = playSystem({ isAndroid: true });
  const boat = createRef<ShapeCommands>();
  // Hides the outer at within this test: this one makes a shape to draw, not a location for the
  // store.
  const at = (longitude: number) => collectionOf([pointFeature([longitude, 59], {})]);
  const map = (styleURL: string, children?: ReactNode) =>
    around(
      <BaseMapView styleURL={styleURL} geoEnabled={false}>
        {children}
      </BaseMapView>,
    );
  const view = render(map('day'));
  await act(async () => {});
  await act(async () => phone.map.load());
  await act(async () => phone.map.tell());
  view.rerender(map('night', <ShapeSource ref={boat} id="BOAT" shape={at(10)} />));
  // The command comes after the night chart was asked for and before it loads. The shape prop
  // still says 10, so a chart filled from the prop alone would show the boat where it no longer
  // is.
  await act(async () => boat.current?.setShape(at(11)));
  await act(async () => phone.map.load());
  await act(async () => phone.map.tell());
  expect(phone.map.chart?.shapes.get('BOAT')).toBe(JSON.stringify(at(11)));
});

it('draws the boat, places and lines over the areas that are on board, whichever comes first', async () => {
  run.store.dispatch(getRoutesSuccess([route]));
  run.store.dispatch(onLocation(at(10)));
  // Turns the list of sources round, so the right order can't come merely from the sources
  // arriving in the order they were mounted.
  const phone = playSystem({ isAndroid: true, mix: (sources) => sources.toReversed() });
  const map = (styleURL: string) =>
    around(
      <BaseMapView styleURL={styleURL} geoEnabled={false}>
        <LayersAroundAreas />
      </BaseMapView>,
    );
  const view = render(map('day'));
  // The first pass renders the same style again and loads it; the second swaps it. The order is
  // checked after both, on the night chart.
  for (const look of ['day', 'night']) {
    view.rerender(map(look));
    await act(async () => {});
    await act(async () => phone.map.load());
    await act(async () => phone.map.tell());
  }
  const order = ['ignore_FILL', 'FEATURE/PLACE', 'FEATURE/ROUTE', 'ROUTE_CIRCLE', 'LOCATION_MARKER'];
  // The filter keeps the chart's own order, so the comparison fails on a layer that is missing or
  // doubled as well as on one out of place.
  const drawn = phone.map.chart?.layers.map(({ id }) => id).filter((id) => order.includes(id));
  expect(drawn).toEqual(order);
});

it('names places in the dim colours of the night on the chart on which an area is framed', async () => {
  const phone = playSystem({ isAndroid: true });
  const map = (
    <BaseMapView styleURL="night" geoEnabled={false}>
      <LayersAroundAreas />
    </BaseMapView>
  );
  render(around(map, GorlinThemeType.Night));
  await act(async () => {});
  await act(async () => phone.map.load());
  await act(async () => phone.map.tell());
  const names = phone.map.chart?.layers.find(({ id }) => id === 'FEATURE/PLACE');
  // Searches the properties as text, since the colour may sit deep inside an expression. If the
  // layer isn't there, stringify gives undefined and the check fails as well.
  expect(JSON.stringify(names?.properties)).toContain(getColor('LAND_LABEL', DARK_MODE));
});

it("takes a movement for the application's that it has begun while the chart still glided from a hand", async () => {
  const phone = playSystem({ isAndroid: true });
  const byHand = vi.fn<(region: MapRegionEvent) => void>();
  const map = (longitude: number) =>
    around(
      <BaseMapView
        styleURL="chart"
        geoEnabled={false}
        alwaysPropagateRegionDidChange
        camera={{ center: [longitude, 59], zoom: 9 }}
        onRegionDidChange={byHand}
      />,
    );
  const view = render(map(10));
  await act(async () => {});
  await act(async () => phone.map.load());
  await act(async () => phone.map.tell());
  // Lets the chart tell first, then reads the latest region event. With no event at all it gives
  // undefined, which passes neither as true nor as false.
  const isLastByHand = async () => {
    await act(async () => phone.map.tell());
    return byHand.mock.lastCall?.[0].properties.isUserInteraction;
  };
  phone.map.drag(20, 30);
  phone.map.lift();
  await act(async () => phone.map.tell());
  // Moves the camera right after the hand has lifted, so a mark left over from the drag would show
  // up as true here. The second drag then checks that a movement by hand is still recognised after
  // one by the application.
  view.rerender(map(11));
  expect(await isLastByHand()).toBe(false);
  phone.map.drag(20, 30);
  phone.map.letGo();
  expect(await isLastByHand()).toBe(true);
});
