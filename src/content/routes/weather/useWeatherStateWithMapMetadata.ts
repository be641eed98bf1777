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
import { parseWeatherWorldOnline } from '@/features/weather/forecast/marineForecast';
import { parseWeatherMetXML } from '@/features/weather/forecast/metForecast';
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

/** Gathers what there is to know about points, each of them once. */
const createLoader = (onLoading: (isLoading: boolean) => void) => {
  const now = new Date().toISOString();
  const isDepthMocked = getIsMockRemoteDepthEnabled(store().getState());
  const beginRound = () => ({ asked: new Set<string>(), loads: 0 });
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
  const loadMet = async (position: Position, key: string) => {
    const record = await parseWeatherMetXML(await callGetWeatherMet(position), key, now);
    state = { ...state, metWeather: [...state.metWeather, record] };
  };
  const loadMarine = async (position: Position, key: string) => {
    const record = parseWeatherWorldOnline(await callGetWeatherWorldOnline(position), key, now);
    state = { ...state, marineWeather: [...state.marineWeather, record] };
  };
  const loadPoint = async (position: Position) => {
    const key = getCoordinateLocationKey(position);
    await loadMetadata(position).catch(fail);
    if (state.metWeather.some((record) => record.key === key)) {
      return;
    }
    await loadMet(position, key).catch(fail);
    if (hasDepth(state.mapMetadata, position)) {
      await loadMarine(position, key).catch(analyticsException);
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
    if (isComplete(points)) {
      return;
    }
    const own = round;
    own.loads += 1;
    onLoading(true);
    await Promise.all(points.map(({ coordinates }) => loadOnce(coordinates, own)));
    own.loads -= 1;
    if (own === round && own.loads === 0) {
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
    /** What will never come isn't waited for. */
    isAwaiting: (points: Points) => !hasFailed && !isComplete(points),
  };
};

/**
 * The weather at some points, kept for as long as the view that asks is shown. It draws that view anew when a load
 * begins and when all have ended. Another departure asks again for what has failed, and so does the internet when it is back.
 */
export const useWeatherStateWithMapMetadata = (
  points: Points,
  enabled = true,
  departureTime?: number,
): [state: WeatherState, isLoading: boolean] => {
  const isShown = useRef(false);
  const [isLoading, setIsLoading] = useState(false);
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: another departure is another try.
  useEffect(() => {
    if (!isOnline) {
      loader.letGo();
    } else if (enabled) {
      loader.call(points);
    }
  }, [loader, points, enabled, isOnline, departureTime]);
  return [loader.getState(), isLoading || loader.isAwaiting(points)];
};
