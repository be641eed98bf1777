import { useCallback } from 'react';
import { Keyboard } from 'react-native';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { isAnchoringMode, ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { getIsWorkUnsaved } from '@/chart/modes/works';
import { getSelectableFeatures, toMapFeatures } from '@/chart/selection/mapFeatures';
import { selectItemRequest } from '@/chart/selection/selectionActions';
import type { MapPress } from '@/chart/view/usePresses';
import { changeAutoRoute, chooseAutoRoute } from '@/content/routes/autoRoute/pressedFeatures';
import { store } from '@/core/store/holder';
import { handleSourcePress, isAlarmCircle } from '@/features/anchoring/editAnchoring';

/** What a press on the chart does in an overlay mode. */
type PressRule = 'select' | 'dismissKeyboard' | 'nothing' | 'chooseAutoRoute' | 'changeWaypoints';

const M = ROOT_MODE;

const DISMISS_ON_PRESS: RootMode[] = [
  M.EDIT_LOCATION,
  M.COORDINATES_SEARCH,
  M.MODIFY_AUTO_ROUTE,
  M.MEASURE_DISTANCE,
  M.SET_HOME_HARBOR,
  M.ROUTE_WEATHER,
  M.PLACES_EDIT,
  M.ANCHORING_ALARM_EXIT,
  M.ANCHORING_ALARM_POSITIONING,
  M.DEPTH_SHADING_COLORS,
];
const IGNORE_BOTH: RootMode[] = [
  M.PLACES_EDIT_LOCATION,
  M.PLACES_EDIT_LOCATION_FROM_TRACK,
  M.PLACES_EDIT_LOCATION_SBC,
  M.ROUTE_SET_TO_FROM,
  M.ROUTE_SET_TO_FROM_WEATHER_OVERLAY,
  M.ROUTE_CHOOSE_SELECTION,
  M.ROUTE_EDIT_LOCATION_SBC,
  // These show a route or tracks, which would give way to what was pressed.
  M.ROUTE_WIND_OVERLAY,
  M.AUTO_ROUTE_WIND_OVERLAY,
  M.TRACKS_COMPARING,
];
const IGNORE_PRESS: RootMode[] = [...IGNORE_BOTH, M.WIND_OVERLAY, M.AUTO_ROUTE_WEATHER];

const DISMISS_ON_LONG_PRESS: RootMode[] = [
  M.COORDINATES_SEARCH,
  M.AUTO_ROUTE,
  M.AUTO_ROUTE_WEATHER,
  M.ROUTE_WEATHER,
  M.MEASURE_DISTANCE,
  M.SET_HOME_HARBOR,
  M.PLACES_EDIT,
  M.DEPTH_SHADING_COLORS,
];
const IGNORE_LONG_PRESS: RootMode[] = [...IGNORE_BOTH, M.ANCHORING_ALARM_POSITIONING, M.ANCHORING_ALARM_EXIT];

const ruleOf = (mode: RootMode, dismissing: RootMode[], ignoring: RootMode[]): PressRule => {
  if (dismissing.includes(mode)) {
    return 'dismissKeyboard';
  }
  return ignoring.includes(mode) ? 'nothing' : 'select';
};

const pressRule = (mode: RootMode): PressRule =>
  mode === M.AUTO_ROUTE ? 'chooseAutoRoute' : ruleOf(mode, DISMISS_ON_PRESS, IGNORE_PRESS);
const longPressRule = (mode: RootMode): PressRule =>
  mode === M.MODIFY_AUTO_ROUTE ? 'changeWaypoints' : ruleOf(mode, DISMISS_ON_LONG_PRESS, IGNORE_LONG_PRESS);

/** In these the second map doesn't tell what its chart shows. */
export const MODES_WITHOUT_METADATA: RootMode[] = [
  M.COORDINATES_SEARCH,
  M.AUTO_ROUTE,
  M.AUTO_ROUTE_WEATHER,
  M.ROUTE_WEATHER,
  M.MEASURE_DISTANCE,
  M.MODIFY_AUTO_ROUTE,
];

/** Sends a press on the chart to whom it is meant for in the present mode. */
export const usePressRouting = () => {
  const route = useCallback(({ event, features }: MapPress, isLong: boolean) => {
    const { dispatch, getState } = store();
    const mode = getMapOverlayRootMode(getState());
    // A card or the alarm's sheet would cost the user what they are at.
    const mayLeave = !getIsWorkUnsaved(getState());
    if (!isLong && (mayLeave || isAnchoringMode(mode)) && features.some(isAlarmCircle)) {
      dispatch(handleSourcePress());
      return;
    }
    const rule = isLong ? longPressRule(mode) : pressRule(mode);
    if (rule === 'dismissKeyboard' || (rule === 'select' && !mayLeave)) {
      Keyboard.dismiss();
    } else if (rule === 'select') {
      const selectable = getSelectableFeatures(toMapFeatures(features));
      dispatch(selectItemRequest(event.geometry.coordinates, isLong, selectable));
    } else if (rule === 'chooseAutoRoute') {
      dispatch(chooseAutoRoute(features));
    } else if (rule === 'changeWaypoints') {
      dispatch(changeAutoRoute(event.geometry.coordinates, features));
    }
  }, []);
  const onPress = useCallback((press: MapPress) => route(press, false), [route]);
  const onLongPress = useCallback((press: MapPress) => route(press, true), [route]);
  return { onPress, onLongPress };
};
