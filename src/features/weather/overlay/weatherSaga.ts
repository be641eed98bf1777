import type { Feature, FeatureCollection } from 'geojson';
import { call, put, race, select, take } from 'typed-redux-saga';
import { URLS } from '@/core/config';
import { devError } from '@/core/liveLog/developmentLog';
import { isScreenOpened, type ScreenOpened } from '@/core/navigation/screenOpened';
import { fetchOpts, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserSettings } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { perRun, store } from '@/core/store/holder';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';
import { showWeatherBanner } from '../preferences/weatherPreferencesSagas';
import { nameOfRun } from './forecastSteps';
import { ARROWS_TILES_FIELD_SIZE, latToTotalYPixel, lonToTotalXPixel, MAX_DEGREES } from './tileGrid';
import {
  type ArrowsRequest,
  cacheArrowsData,
  getArrowsDataToShow,
  getCachedArrows,
  loadArrows,
  resetArrows,
  setArrowsDataToShow,
  setArrowsGeoJson,
  type WindArrow,
} from './weatherOverlayState';

type Step = Pick<ArrowsRequest, 'timeIndex' | 'startHour' | 'startTime'>;
interface TileRequest extends Step {
  z: number;
  x: number;
  y: number;
}

export const callWindArrowsService = async ({ z, x, y, timeIndex, ...run }: TileRequest) => {
  const arrows = await networkRequest<WindArrow[]>(
    URLS.WIND_ARROWS_SERVICE_URL,
    HTTP_METHODS.GET,
    fetchOpts({ omitHeaders: true }),
    { published: nameOfRun(run), hour: timeIndex, z, x, y },
  );
  if (!Array.isArray(arrows)) {
    throw new Error('The answer has no arrows');
  }
  return arrows;
};

/** Apart from each other: the digits of one number could be taken for the next one's. */
const keyOf = (...parts: (string | number)[]) => parts.join('/');

/** Closer views have no arrows of their own before this zoom. */
const FARTHEST_ZOOM = 2;
const tileOf = (pixel: number) => Math.floor(pixel / ARROWS_TILES_FIELD_SIZE);

/**
 * Degrees of longitude in a view, which may go over the date line or show the earth more than once. A hidden window has
 * none: taken for all the earth, it would ask for a hundred thousand tiles.
 */
const widthOf = ({ sw, ne }: ArrowsRequest['bounds']) => {
  const width = ne.lon - sw.lon;
  return width < 0 ? width + MAX_DEGREES : Math.min(width, MAX_DEGREES);
};

/** The tiles under a view, from its north-west corner on. */
const getTiles = ({ zoom, bounds, timeIndex, startHour, startTime }: ArrowsRequest) => {
  const { sw, ne } = bounds;
  const z = Math.max(FARTHEST_ZOOM, Math.round(zoom) - 1);
  const across = 2 ** z;
  const west = lonToTotalXPixel(sw.lon, z);
  const width = (widthOf(bounds) / MAX_DEGREES) * across;
  const firstColumn = tileOf(west);
  const lastColumn = Math.min(tileOf(west + width * ARROWS_TILES_FIELD_SIZE), firstColumn + across - 1);
  const firstRow = tileOf(latToTotalYPixel(-ne.lat, z));
  const lastRow = tileOf(latToTotalYPixel(-sw.lat, z));
  const tiles: { shownKey: string; request: TileRequest }[] = [];
  for (let y = firstRow; y <= lastRow; y += 1) {
    for (let column = firstColumn; column <= lastColumn; column += 1) {
      tiles.push({
        shownKey: keyOf(startTime, startHour, timeIndex, Math.round(zoom), column, y),
        request: { z, x: column % across, y, timeIndex, startHour, startTime },
      });
    }
  }
  return tiles;
};

/** Degrees around a view in which arrows are drawn, for the next small step of the hand. */
const EXTRA_BOUNDS_DEGREE = 2;

const isNear = (bounds: ArrowsRequest['bounds']) => {
  const { sw, ne } = bounds;
  const width = widthOf(bounds) + 2 * EXTRA_BOUNDS_DEGREE;
  return ({ lon, lat }: WindArrow) => {
    const fromWest = Number(lon) - sw.lon + EXTRA_BOUNDS_DEGREE;
    return (
      ((fromWest % MAX_DEGREES) + MAX_DEGREES) % MAX_DEGREES <= width &&
      Number(lat) >= sw.lat - EXTRA_BOUNDS_DEGREE &&
      Number(lat) <= ne.lat + EXTRA_BOUNDS_DEGREE
    );
  };
};

const toFeature = ({ lon, lat, deg }: WindArrow): Feature => ({
  type: 'Feature',
  geometry: { type: 'Point', coordinates: [Number(lon), Number(lat)] },
  properties: { direction: deg },
});

/** The tiles that are on their way. The view moves with the boat, on a thin line faster than they come. */
const underWay = perRun(() => new Map<string, Promise<WindArrow[]>>());

const cacheOrFetch = async (request: TileRequest): Promise<WindArrow[]> => {
  const { z, x, y, timeIndex, startHour, startTime } = request;
  const key = keyOf(z, x, y, timeIndex, startHour, startTime);
  const cached = getCachedArrows(store().getState()).find((entry) => entry.key === key);
  if (cached) {
    return cached.data;
  }
  const fetchTile = async () => {
    try {
      const data = await callWindArrowsService(request);
      store().dispatch(cacheArrowsData({ key, data }));
      return data;
    } finally {
      underWay().delete(key);
    }
  };
  const coming = underWay().get(key) ?? fetchTile();
  underWay().set(key, coming);
  return coming;
};

/** A tile that nobody brings goes without arrows. */
const fetchArrowsDataFromTiles = async (request: TileRequest, bounds: ArrowsRequest['bounds']) => {
  try {
    return (await cacheOrFetch(request)).filter(isNear(bounds)).map(toFeature);
  } catch (error) {
    devError('No arrows for a tile', error);
    return [];
  }
};

const collectionOf = (features: Feature[]): FeatureCollection => ({ type: 'FeatureCollection', features });

function* handleLoadArrows({ payload }: ReturnType<typeof loadArrows>) {
  const tiles = getTiles(payload);
  const shownKeys = tiles.map(({ shownKey }) => shownKey);
  const current = yield* select(getArrowsDataToShow);
  if (!shownKeys.some((key) => current.includes(key))) {
    // What is shown belongs to another hour or another place.
    yield* put(setArrowsGeoJson(collectionOf([])));
  }
  const { loaded } = yield* race({
    loaded: call(() =>
      Promise.all(tiles.map(({ request }) => fetchArrowsDataFromTiles(request, payload.bounds))),
    ),
    reset: take(resetArrows.match),
  });
  if (loaded) {
    yield* put(setArrowsDataToShow(shownKeys));
    yield* put(setArrowsGeoJson(collectionOf(loaded.flat())));
  }
}

/** The invitation to say which weather one likes comes back on some of the first visits. */
const INVITED_VISITS = [0, 3, 6];
const LAST_VISIT = 6;

function* onWeatherForecastVisited({ routeName }: ScreenOpened) {
  const settings = yield* select(getUserSettings);
  if (
    routeName !== 'WeatherScreen' ||
    settings.weatherPreferencesWasSet ||
    settings.weatherVisitsCount > LAST_VISIT
  ) {
    return;
  }
  if (settings.weatherBannerDismissed) {
    const weatherVisitsCount = settings.weatherVisitsCount + 1;
    yield* call(() => store().dispatch(updateUserSettings({ weatherVisitsCount })));
  }
  if (INVITED_VISITS.includes((yield* select(getUserSettings)).weatherVisitsCount)) {
    yield* put(showWeatherBanner());
  }
}

export function* weatherSaga() {
  yield* takeEvery(isScreenOpened, onWeatherForecastVisited);
  yield* takeLatest(loadArrows.match, handleLoadArrows);
}
