/*
 * Runs the weather of a route from its points to the finished texts and boxes, on made-up
 * forecasts instead of fetched ones. Routes start at one place and run due north or along the
 * equator, so that distances and times can be worked out by hand. The forecast state is built for
 * the same coordinates that the code then looks up, and the checks compare texts, distances and
 * the corners to which boxes open.
 */
import { describe, expect, it } from 'vitest';
import { boundsAround } from '@/chart/camera/viewport';
import type { MetEntry } from '@/features/weather/forecast/metForecast';
import { i18n } from '@/i18n/texts';
import { getCoordinateLocationKey, getDestination, type Position } from '@/measures/geodesy';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { composeWeatherCalloutsData } from './calloutContent';
import { hideOverlappedCallouts, reduceWeatherLocationsInRegion } from './calloutPlacement';
import { generateWeatherCalloutsDataByCoords } from './calloutPoints';
import { getWeatherCardInfo, type WeatherUnits } from './cardTexts';
import { getWeatherLocationPoints, isShowWeatherCardDueToRouteDistance } from './routePoints';
import type { WeatherState } from './weatherAtPoint';

// Done while the module loads, because the tables of cases below already call the code when the
// tests are collected, before a beforeEach would run.
installPlatform(createTestPlatform().platform);

/**
 * Months count from 0, so this is noon on 15 March 2024 in local time, a Friday. The next day
 * therefore reads as Sat.
 */
const NOON = new Date(2024, 2, 15, 12).getTime();
const HOUR = 3_600_000;
const at = (hour: number) => new Date(NOON + hour * HOUR).toISOString();

const START: Position = [10, 59];
/**
 * A line of just two points, its second one due north of the first.
 */
const northwards = (kilometres: number) => [START, getDestination(START, kilometres, 0)];
const UNITS: WeatherUnits = { windUnit: 'm-s', temperatureUnit: 'C', verticalUnit: 'meters' };

interface Hour {
  temperature: number;
  wind: number;
  from?: string;
}
/** The same weather all along a route, hour by hour from noon on. */
const weatherOf = (route: readonly Position[], hours: Hour[], depth = 5, hasSwell = true): WeatherState => {
  // Each hour gives two entries: one for a moment, with equal from and to, that has temperature
  // and wind, and one for the hour before it that has the symbol.
  const time = hours.flatMap(({ temperature, wind, from = 'NW' }, hour): MetEntry[] => [
    {
      from: at(hour),
      to: at(hour),
      location: {
        temperature: { value: String(temperature) },
        windSpeed: { mps: String(wind) },
        windDirection: { deg: '0', name: from },
      },
    },
    { from: at(hour - 1), to: at(hour), location: { symbol: { number: '1' } } },
  ]);
  // The slots have waves of 0.5, 1.5 and 2.5 metres with swell from 250, 251 and 252 degrees, so a
  // text shows which slot was read. Noon itself still reads the first one.
  const interval = ['06 - 12', '12 - 18', '18 - 24'].map((slot, index) => ({
    time: slot,
    temperature: '8',
    sigHeight: String(index + 0.5),
    swellHeight: '0.1',
    swellDirection: hasSwell ? 250 + index : null,
    swellPeriod: '4',
  }));
  // Points that share a key get one entry between them.
  const keys = [...new Set(route.map((position) => getCoordinateLocationKey(position)))];
  // The depths have a key of their own, degrees times 100000 in whole numbers: the start at 10, 59
  // becomes 1000000,5900000. Another rounding here would leave the points without a depth, and so
  // without waves.
  return {
    metWeather: keys.map((key) => ({ key, timestamp: '', data: { weatherdata: { product: { time } } } })),
    marineWeather: keys.map((key) => ({
      key,
      timestamp: '',
      nearestArea: null,
      tides: [],
      waves: [
        { date: '2024-03-14', interval: [] },
        { date: '2024-03-15', interval },
      ],
    })),
    mapMetadata: Object.fromEntries(
      route.map((coordinates) => [
        coordinates.map((degrees) => Math.round(degrees * 100_000)).join(','),
        { coordinates, features: [{ properties: { drval1: depth } }] },
      ]),
    ),
  };
};

describe('the card of a route', () => {
  const route = northwards(10);
  const points = getWeatherLocationPoints({ geometry: { coordinates: route } });
  const places = points.map(({ coordinates }) => coordinates);
  // At 5 knots the 10 kilometres take from 12:00 to 13:04. The start reads the first hour, a point
  // on the way the second and the destination the third, which gives 5 to 9 degrees and the
  // strongest wind from W.
  const hours: Hour[] = [
    { temperature: 7, wind: 4 },
    { temperature: 9, wind: 8, from: 'W' },
    { temperature: 5, wind: 6 },
  ];
  // The list follows the order of the returned object: time, waves, wind, temperature, gaps. The
  // cases pick from it by index, and an undefined result becomes an empty list.
  const read = (state: WeatherState, units: Partial<WeatherUnits> = {}, speed = 5, departureTime = NOON) =>
    Object.values(
      getWeatherCardInfo(points, state, { ...UNITS, ...units }, i18n, { speed, departureTime }) ?? {},
    );

  const GAPS = 'Weather is missing for a part of the way';

  // Leaving at 13:00 uses up the last forecast hour before the arrival at 14:04, so the texts sum
  // up what is known and the gap is told. Leaving nine hours late finds no weather at all, and
  // then even the gap stays silent.
  it.each([
    [
      'sums up the worst on the way',
      read(weatherOf(places, hours)),
      ['12:00 - 13:04', '1.5m, 251°', '8m/s, W', '5°C - 9°C', ''],
    ],
    [
      'speaks in the units of the user',
      read(weatherOf(places, hours), { windUnit: 'knots', temperatureUnit: 'F', verticalUnit: 'feet' }),
      ['12:00 - 13:04', '5ft, 251°', '15.55kts, W', '41°F - 48°F', ''],
    ],
    [
      'stands still without a speed',
      read(weatherOf(places, hours), {}, 0),
      ['NOW', '0.5m, 250°', '4m/s, NW', '7°C', ''],
    ],
    ['tells waves without any swell', read(weatherOf(places, hours, 5, false))[1], '1.5m'],
    [
      'names the day of an arrival on another one',
      read(weatherOf(places, hours), {}, 0.2)[0],
      '12:00 - Sat 15:46',
    ],
    ['has no waves on land', read(weatherOf(places, hours, 0)).slice(1, 3), ['', '8m/s, W']],
    [
      'says what is missing where the trip goes on beyond the forecast',
      read(weatherOf(places, hours), { temperatureUnit: 'F' }, 5, NOON + HOUR),
      ['13:00 - 14:04', '1.5m, 251°', '8m/s, W', '41°F - 48°F', GAPS],
    ],
    [
      'says what is missing where nobody has answered for the destination',
      read(weatherOf(places.slice(0, 2), hours)),
      ['12:00 - 13:04', '1.5m, 251°', '8m/s, W', '7°C - 9°C', GAPS],
    ],
    [
      'is silent beyond the forecast',
      read(weatherOf(places, hours), {}, 5, NOON + 9 * HOUR),
      ['', '', '', '', ''],
    ],
    ['needs a line', getWeatherLocationPoints({ geometry: { coordinates: [START] } }), []],
  ])('%s', (_name, found, expected) => expect(found).toEqual(expected));

  it('stands for the boxes where the route is no longer on the screen than one of them', () => {
    // On the equator the scale of the chart isn't stretched by latitude, so the limit between 13.7
    // and 13.8 kilometres depends on the zoom alone.
    const equator = (kilometres: number) => [[0, 0], getDestination([0, 0], kilometres, 90)] as const;
    expect(
      [13.7, 13.8].map((length) => isShowWeatherCardDueToRouteDistance(equator(length), { zoom: 10 })),
    ).toEqual([true, false]);
  });
});

describe('the boxes along a route', () => {
  const distances = (kilometres: number) =>
    generateWeatherCalloutsDataByCoords(northwards(kilometres)).map(({ distanceFromStart }) =>
      Math.round(distanceFromStart),
    );

  it('lie closer together on shorter routes', () => {
    // Up to 20 kilometres a route has two chunks: the first gives the start, the last its own
    // beginning and the destination.
    expect(distances(10)).toEqual([0, 5, 10]);
    // Ten chunks of 10 kilometres. On a straight chunk of two points the middle index rounds up to
    // its end, so the second chunk gives 20 and the ninth 90, where the last one begins as well.
    expect(distances(100)).toEqual([0, 20, 30, 40, 50, 60, 70, 80, 90, 90, 100]);
    // At 2000 kilometres there are 20 chunks of 100, giving 1 + 18 + 2 points. Just above, chunks
    // of 500 make five, giving 1 + 3 + 2.
    expect([distances(2000).length, distances(2001).length]).toEqual([21, 6]);
  });

  it('know how far the boat has gone when it comes back to where it left', () => {
    const [out = START, back = START] = northwards(6);
    const candidates = generateWeatherCalloutsDataByCoords([out, back, out]);
    // Start and destination are the same place, so the distance has to come from the chunks passed
    // and not from a search for the position.
    expect(candidates.map(({ distanceFromStart }) => Math.round(distanceFromStart))).toEqual([0, 6, 12]);
  });

  const camera = (center: Position, zoom: number) => {
    const [southWest, northEast] = boundsAround(center, zoom, { width: 390, height: 844 });
    return { center, zoom, bearing: 0, bounds: [southWest, northEast] as [Position, Position] };
  };

  it('tell the weather when the boat comes by', () => {
    const points = generateWeatherCalloutsDataByCoords(northwards(10));
    const places = points.map(({ coordinates }) => coordinates);
    // The route is about 400 points long.
    const view = camera(places[1] ?? START, 10.67);
    const placed = reduceWeatherLocationsInRegion(view, points);
    // Two hours only: the box for 13:04 lies beyond them and keeps its time but has no weather.
    const state = weatherOf(places, [
      { temperature: 7, wind: 4 },
      { temperature: 8, wind: 5 },
    ]);
    const describePoint = composeWeatherCalloutsData({ speed: 5, departureTime: NOON }, state, UNITS, i18n);
    expect(placed.map(describePoint).map(({ timeInfo, weatherInfo }) => [timeInfo, weatherInfo])).toEqual([
      ['12:00', '0.5m, 250° \n 4m/s, NW \n 7°C'],
      ['12:32', '1.5m, 251° \n 5m/s, NW \n 8°C'],
      ['13:04', ''],
    ]);
    // The arrival 27 hours and 46 minutes after noon fits 10 kilometres at 0.1 metres per second.
    // With a day in the text, its last space becomes a line break and hasDay turns 1.
    const slow = composeWeatherCalloutsData({ speed: 0.2, departureTime: NOON }, state, UNITS, i18n);
    expect(placed.map(slow).map(({ timeInfo, hasDay }) => [timeInfo, hasDay])).toEqual([
      ['12:00', 0],
      ['Sat\n01:53', 1],
      ['Sat\n15:46', 1],
    ]);
  });

  // None is at an end of the route, so where boxes overlap the earlier one stays.
  const candidate = (coordinates: Position, position: 'TOP_RIGHT' | 'BOTTOM_RIGHT' = 'TOP_RIGHT') => ({
    coordinates,
    position,
    isClosing: false,
    distanceFromStart: 0,
  });

  it('open inwards at the edges of the screen, whichever corner of the view is named first', () => {
    // Centred on the date line, where -180 and 180 are the same place and the east edge may have a
    // smaller longitude than the west one.
    const view = camera([180, 0], 8);
    const [southWest, northEast] = view.bounds;
    const top: Position = [-180, northEast[1] - 0.01];
    const left: Position = [southWest[0] + 0.01, 0];
    for (const bounds of [
      [southWest, northEast],
      [northEast, southWest],
    ] as const) {
      const placed = reduceWeatherLocationsInRegion({ ...view, bounds: [...bounds] }, [
        candidate(top),
        candidate(left, 'BOTTOM_RIGHT'),
        candidate([179.9, 0]),
        candidate([0, 0]),
      ]);
      // The top point has no room above and opens to the opposite corner; the left one already
      // opens inwards. The point at longitude 0 is out of view and gives no box.
      expect(placed.map(({ position }) => position)).toEqual(['BOTTOM_LEFT', 'BOTTOM_RIGHT', 'TOP_RIGHT']);
    }
    expect(reduceWeatherLocationsInRegion({ ...view, bounds: null }, [candidate(top)])).toEqual([]);
  });

  // A box needs 192 points along its diagonal, about 136 each way. At 100, 100 the top left is
  // cut; at 100, 744 the bottom is cut too, with only 100 points left below.
  it.each([
    ['where it would be cut', 100, 100, 'BOTTOM_RIGHT'],
    ['where there is room', 200, 200, 'TOP_LEFT'],
    ['on the other side of the route, unless that is cut as well', 100, 744, 'TOP_RIGHT'],
  ])('turn from the edge of the screen %s', (_name, x, y, expected) => {
    const view = camera([0, 0], 8);
    const [[west], [east, north]] = view.bounds;
    // Degrees for one point of the screen, whose width is 390. Near the equator this serves for
    // latitude as well.
    const degrees = (east - west) / 390;
    const point = { ...candidate([west + x * degrees, north - y * degrees]), position: 'TOP_LEFT' as const };
    expect(reduceWeatherLocationsInRegion(view, [point])[0]?.position).toBe(expected);
  });

  it('are three at most: the first, the middle and the last one in view', () => {
    const points = [-0.6, -0.3, 0, 0.3, 0.6].map((latitude) => candidate([0, latitude], 'BOTTOM_RIGHT'));
    const placed = reduceWeatherLocationsInRegion(camera([0, 0], 8.5), points);
    expect(placed.map(({ coordinates }) => coordinates[1])).toEqual([-0.6, 0, 0.6]);
  });

  it.each([
    ['the destination before the start', [0, 3, 1], [1]],
    ['an end before what lies between', [0, 8, 9], [0, 9]],
    ['the earlier one else', [0, 10, 20], [0, 10, 20]],
  ])('make room: %s', (_name, places, shown) => {
    // Boxes are 3 wide and those that touch overlap. With 0, 3, 1 the start first removes both
    // others, then the destination comes back and removes the start. With 0, 8, 9 the destination
    // removes the box at 8 in the same way.
    const callouts = places.map((x, index) => ({
      x,
      isClosing: index !== 1,
      box: [
        [x, 0],
        [x + 3, 0],
        [x + 3, 3],
        [x, 3],
      ] satisfies Position[],
    }));
    expect(hideOverlappedCallouts(callouts).map(({ x }) => x)).toEqual(shown);
  });
});
