import { all, call, cancelled, put, select } from 'typed-redux-saga';
import { setCamera } from '@/chart/camera/mapState';
import { getBoundsForPoint } from '@/chart/camera/viewport';
import type { Corners, TideStation } from '@/chart/engine/relayCalls';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { TIDE_STATION_TYPES } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getIsTidesAndCurrentsEnabled } from '@/core/remoteFlags/remoteFlags';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { takeLatest } from '@/core/tasks/guarded';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { setSearchWeatherLocation } from '../forecast/weatherState';
import { getPresentTideIcon, toStationInfo, withOtherDay } from './predictions';
import { getSource } from './stationSource';
import * as actions from './tidesState';

/** Farther out the stations would hide the chart. */
const CLOSE = 10;

/** A corner may be empty, see `CameraBounds`. */
const isFilled = (bounds: readonly (readonly (number | null)[])[]): bounds is Corners =>
  bounds.every((corner) => corner.length > 1 && corner.every((value) => value !== null));

/** One station without tides leaves the others on the chart. */
const toPoint = async (
  { tide_id, name, position }: TideStation,
  { getDay }: ReturnType<typeof getSource>,
): Promise<actions.StationPoint[]> => {
  try {
    const iconName = getPresentTideIcon(await getDay(tide_id));
    return [{ tide_id, name, position, iconName, type: ORVANE_QUERY_FEATURES.TIDE_STATION }];
  } catch {
    return [];
  }
};

/** Shows the stations in view, each with what its water does now. */
function* handleTidesAndCurrentsData({ payload: { bounds, zoom = 0 } }: ReturnType<typeof setCamera>) {
  if (!(yield* select(getIsTidesAndCurrentsEnabled)) || !bounds || !isFilled(bounds) || zoom < CLOSE) {
    return;
  }
  try {
    const source = getSource(yield* select());
    const stations = yield* call(source.getStations, bounds);
    const points = yield* call(() => Promise.all(stations.map((station) => toPoint(station, source))));
    // What is known of other waters stays.
    if (points.flat().length > 0) {
      yield* put(actions.tidesSetData(points.flat()));
    }
  } catch (error) {
    yield* put(actions.tidesSetError(error));
  }
}

/** However the load of a station ends, it ends for those who wait for it, too. */
const loading = <Given extends unknown[]>(load: (...given: Given) => Generator) =>
  function* (...given: Given) {
    try {
      yield* put(actions.tidesAndCurrentsIsLoading());
      yield* load(...given);
    } catch (error) {
      yield* put(actions.selectTideStationError(error));
    } finally {
      if (yield* cancelled()) {
        yield* put(actions.selectTideStationError());
      }
    }
  };

const DAYS = [-1, 0, 1];
const dayFromNow = (days: number) => {
  const date = new Date();
  return date.setDate(date.getDate() + days);
};

/** Brings the tides from yesterday to tomorrow. */
function* handleTideStationGetData({ tide_id, ...station }: TideStation) {
  const { getDay } = getSource(yield* select());
  const days = yield* all(DAYS.map((day) => call(getDay, tide_id, dayFromNow(day))));
  const unit = yield* select(getVerticalUnitsSetting);
  yield* put(actions.selectTideStationSuccess(toStationInfo(days, station, unit)));
}

function* handleTideStationSelection({ payload }: ReturnType<typeof actions.selectTideStationRequest>) {
  const { selectedTideStationId, name, position, withRedirect } = payload;
  if (withRedirect) {
    const held = yield* select(actions.getSelectedStationInfo);
    if (held && held.station_id !== selectedTideStationId) {
      // Its tides would stand under the name of this one.
      yield* put(actions.clearStationData());
      yield* put(actions.tidesAndCurrentsIsLoading());
    }
    navigationUtils.navigate('TideStationPredictionScreen', { name });
  }
  yield* handleTideStationGetData({ tide_id: selectedTideStationId, name, position });
}

/** Looks around a point, twice as far each time, up to the whole earth. */
function* fetchNearbyTideStationData(position: Position) {
  for (let zoom = CLOSE; zoom >= 0; zoom -= 1) {
    const { getStations } = getSource(yield* select());
    const stations = yield* call(getStations, getBoundsForPoint(position, zoom));
    if (stations.length > 0) {
      return stations;
    }
  }
  return [];
}

const loadNearest = loading(function* (point: Position) {
  const stations = yield* fetchNearbyTideStationData(point);
  const [nearest] = stations
    .map((station) => ({ station, distance: getDistanceToCoordinates(station.position, point) }))
    .sort((one, other) => one.distance - other.distance);
  if (!nearest) {
    throw new Error('There is no tide station');
  }
  yield* handleTideStationGetData(nearest.station);
});

/** The weather of a place comes with the tides of the station nearest to it. */
function* handleWeatherScreenGetData({
  payload,
}: ReturnType<typeof actions.fetchNearestTideStationRequest> | ReturnType<typeof setSearchWeatherLocation>) {
  const point = 'position' in payload ? payload.position : payload.searchLocation;
  if (point) {
    yield* loadNearest(point);
  }
}

function* handleTideStationGetExtraData({
  payload: { selectedTideStationId, utc, setBefore },
}: ReturnType<typeof actions.getTideStationExtraDataRequest>) {
  const { getDay } = getSource(yield* select());
  const date = new Date(utc);
  const day = yield* call(getDay, selectedTideStationId, date.setDate(date.getDate() - (setBefore ? 1 : 0)));
  const held = yield* select(actions.getSelectedStationInfo);
  if (held?.station_id !== selectedTideStationId) {
    throw new Error('Another station has been chosen meanwhile');
  }
  const unit = yield* select(getVerticalUnitsSetting);
  yield* put(actions.selectTideStationSuccess(withOtherDay(held, day, setBefore, unit)));
}

/** A station that was pressed on the chart tells its high and low water. */
function* handleStationSelected({ payload: { item } }: ReturnType<typeof selectItemSuccess>) {
  if (item?.item_type !== TIDE_STATION_TYPES.TIDE_STATION || item.events) {
    return;
  }
  const { tide_id, name = '', position } = item;
  if (tide_id && position) {
    yield* put(actions.selectTideStationRequest(tide_id, name, position));
  }
}

export function* tidesAndCurrentsSaga() {
  yield* takeLatest(setCamera.match, handleTidesAndCurrentsData);
  yield* takeLatest(actions.selectTideStationRequest.match, loading(handleTideStationSelection));
  yield* takeLatest(actions.getTideStationExtraDataRequest.match, loading(handleTideStationGetExtraData));
  yield* takeLatest(
    [actions.fetchNearestTideStationRequest, setSearchWeatherLocation],
    handleWeatherScreenGetData,
  );
  yield* takeLatest(selectItemSuccess.match, handleStationSelected);
}
