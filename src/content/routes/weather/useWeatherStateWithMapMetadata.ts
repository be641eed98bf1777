import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import {
  callGetNauticalMapFeatureForPoint,
  extractMetadataByCoords,
  keyOf,
} from '@/chart/depthAtPoint/mapMetadata';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getIsMockRemoteDepthEnabled } from '@/core/remoteFlags/remoteFlags';
import { store } from '@/core/store/holder';
import { analyticsException } from '@/core/telemetry/reports';
import { type ForecastRecord, isWeatherRecent } from '@/features/weather/forecast/forecastRecord';
import { parseWeatherWorldOnline } from '@/features/weather/forecast/marineForecast';
import { parseWeatherMetXML } from '@/features/weather/forecast/metForecast';
import { useClockStep } from '@/features/weather/forecast/useClockStep';
import { callGetWeatherMet, callGetWeatherWorldOnline } from '@/features/weather/forecast/weatherRequests';
import { getCoordinateLocationKey, type Position } from '@/measures/geodesy';
import { throttled } from '@/measures/time';
import { platform } from '@/platform';
import { isLostNetwork } from '@/platform/http/lostNetwork';
import type { WeatherRoutePoint } from './routePoints';
import { hasDepth, isKnown, type WeatherState } from './weatherAtPoint';

/** Milliseconds from one load to the next. */
const LOAD_INTERVAL = 2000;

type Points = readonly Pick<WeatherRoutePoint, 'coordinates'>[];

/** The old forecast of a place is there until its newer one is. */
const renewed = <Stored extends ForecastRecord>(records: readonly Stored[], record: Stored) => [
  ...records.filter(({ key }) => key !== record.key),
  record,
];

/** Gathers what there is to know about points, each of them once, and forecasts anew when they have grown old. */
const createLoader = (onLoading: (isLoading: boolean) => void) => {
  const isDepthMocked = getIsMockRemoteDepthEnabled(store().getState());
  const beginRound = () => ({ asked: new Set<string>(), loads: 0, hasGaps: false });
  let round = beginRound();
  let hasFailed = false;
  let state: WeatherState = { metWeather: [], marineWeather: [], mapMetadata: {} };

  const fail = (error: unknown) => {
    analyticsException(error);
    hasFailed = true;
    if (isLostNetwork(error)) {
      // Nobody may know yet that the internet is away. What is missing is asked for again once it is known to be back.
      platform().network.check().catch(analyticsException);
    }
  };
  const loadMetadata = async (position: Position) => {
    if (extractMetadataByCoords(state.mapMetadata, position)) {
      return;
    }
    const { features } = await callGetNauticalMapFeatureForPoint(position, isDepthMocked);
    const mapMetadata = { ...state.mapMetadata, [keyOf(position)]: { features, coordinates: position } };
    state = { ...state, mapMetadata };
  };
  const loadMet = async (position: Position, key: string, now: string) => {
    const record = await parseWeatherMetXML(await callGetWeatherMet(position), key, now);
    state = { ...state, metWeather: renewed(state.metWeather, record) };
  };
  const loadMarine = async (position: Position, key: string, now: string) => {
    const record = parseWeatherWorldOnline(await callGetWeatherWorldOnline(position), key, now);
    // An answer without waves takes none away that are known.
    if (record.waves.length > 0) {
      state = { ...state, marineWeather: renewed(state.marineWeather, record) };
    }
  };
  const isRecent = (key: string) => {
    const now = new Date().toISOString();
    return state.metWeather.some((record) => record.key === key && isWeatherRecent(record, now));
  };
  const loadPoint = async (position: Position) => {
    const key = getCoordinateLocationKey(position);
    await loadMetadata(position).catch(fail);
    if (isRecent(key)) {
      return;
    }
    const now = new Date().toISOString();
    await loadMet(position, key, now).catch(fail);
    if (hasDepth(state.mapMetadata, position)) {
      await loadMarine(position, key, now).catch(analyticsException);
    }
  };
  /** The view may have moved on while an earlier load is still under way: that one goes on for its points. */
  const loadOnce = async (position: Position, { asked }: typeof round) => {
    const place = keyOf(position);
    if (!asked.has(place)) {
      asked.add(place);
      await loadPoint(position);
      asked.delete(place);
    }
  };

  const isComplete = (points: Points) => points.every(({ coordinates }) => isKnown(state, coordinates));
  const load = async (points: Points) => {
    const hasGaps = !isComplete(points);
    if (!hasGaps && points.every(({ coordinates }) => isRecent(getCoordinateLocationKey(coordinates)))) {
      return;
    }
    const own = round;
    own.loads += 1;
    own.hasGaps ||= hasGaps;
    onLoading(true);
    await Promise.all(points.map(({ coordinates }) => loadOnce(coordinates, own)));
    own.loads -= 1;
    if (own === round && own.loads === 0) {
      own.hasGaps = false;
      onLoading(false);
    }
  };
  const { call, cancel } = throttled(load, LOAD_INTERVAL);
  return {
    call,
    cancel,
    /** Over a line that is lost, a question may take minutes to fail. Should its answer come after all, it counts. */
    letGo: () => {
      cancel();
      round = beginRound();
      onLoading(false);
    },
    getState: () => state,
    /** What will never come isn't waited for, and nothing newer while there is something to show. */
    isAwaiting: (points: Points) => round.hasGaps || (!hasFailed && !isComplete(points)),
  };
};

/**
 * The weather at some points, kept for as long as the view that asks is shown. It draws that view anew when a load
 * begins and when all have ended. Another departure asks again for what has failed, and so do the internet when it is back and
 * the clock.
 */
export const useWeatherStateWithMapMetadata = (
  points: Points,
  enabled = true,
  departureTime?: number,
): [state: WeatherState, isLoading: boolean] => {
  const isShown = useRef(false);
  const [, setIsLoading] = useState(false);
  const [loader] = useState(() =>
    createLoader((isUnderWay) => {
      if (isShown.current) {
        setIsLoading(isUnderWay);
      }
    }),
  );
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
      loader.cancel();
    };
  }, [loader]);
  const isOnline = useSelector(getIsInternetReachable);
  const step = useClockStep();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another departure is another try, and so is each step
  useEffect(() => {
    if (!isOnline) {
      loader.letGo();
    } else if (enabled) {
      loader.call(points);
    }
  }, [loader, points, enabled, isOnline, departureTime, step]);
  return [loader.getState(), loader.isAwaiting(points)];
};
