import { ANCHORING_ALERT_FEATURES } from '@/chart/mapConstants';
import { getMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { AppThunk } from '@/core/store/types';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import {
  getAnchoringAlarmBackUp,
  getAnchoringAlarmDepth,
  getAnchoringAlarmPosition,
  getAnchoringAlarmRadius,
  setAnchoringAlarmBackUp,
  setAnchoringAlarmRadiusEditMode,
} from './anchoringState';

/** Whoever cancels gets back what was there when the first value was touched. */
export const backUpAnchoring = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (getAnchoringAlarmBackUp(state)) {
    return;
  }
  dispatch(
    setAnchoringAlarmBackUp({
      anchoringAlarmDepth: getAnchoringAlarmDepth(state),
      anchoringAlarmRadius: getAnchoringAlarmRadius(state),
      anchoringAlarmPosition: getAnchoringAlarmPosition(state),
    }),
  );
};

/** A press on the circle changes it while it is set up, and shows the sheet of an alarm that is on. */
export const handleSourcePress = (): AppThunk => (dispatch, getState) => {
  switch (getMapOverlayRootMode(getState())) {
    case ROOT_MODE.ANCHORING_ALARM_POSITIONING:
      dispatch(setAnchoringAlarmRadiusEditMode(true));
      dispatch(backUpAnchoring());
      dispatch(setMapOverlayRootMode(ROOT_MODE.ANCHORING_ALARM_POSITIONING_RADIUS));
      break;
    case ROOT_MODE.ANCHORING_ALARM_POSITIONING_RADIUS:
      dispatch(setAnchoringAlarmRadiusEditMode(true));
      break;
    case ROOT_MODE.ANCHORING_ALARM_POSITIONING_DEPTH:
    case ROOT_MODE.ANCHORING_ALARM_EXIT:
      break;
    default:
      dispatch(setMapOverlayRootMode(ROOT_MODE.ANCHORING_ALARM_EXIT));
  }
};

const PARTS: readonly unknown[] = Object.values(ANCHORING_ALERT_FEATURES);
export const isAlarmCircle = ({ properties }: FoundFeature) => PARTS.includes(properties?.type);
