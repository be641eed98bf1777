import { setCamera } from '@/chart/camera/mapState';
import { ANCHORING_ALERT_FEATURES } from '@/chart/mapConstants';
import { mapEvents } from '@/chart/mapEvents';
import {
  getMapOverlayRootMode,
  getMapOverlayRootModeStack,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getValidLocation } from '@/core/location/locationState';
import type { AppThunk, RootState } from '@/core/store/types';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { hideModal, showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { hideToast, showToast } from '@/ui/toasts/toastState';
import {
  ANCHORING_POSITION_ZOOM,
  getAnchor,
  getAnchoringAlarmBackUp,
  getAnchoringAlarmDepth,
  getAnchoringAlarmIsEnabled,
  getAnchoringAlarmIsInProgress,
  getAnchoringAlarmPosition,
  getAnchoringAlarmRadius,
  getAnchoringAlarmRadiusZoomAndBounds,
  getIsInSetUp,
  setAnchoringAlarmBackUp,
  setAnchoringAlarmDepth,
  setAnchoringAlarmIsEnabled,
  setAnchoringAlarmIsInProgress,
  setAnchoringAlarmPosition,
  setAnchoringAlarmRadius,
  setAnchoringAlarmRadiusEditMode,
} from './anchoringState';
import { findAnchorage } from './findAnchorage';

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

/** An alarm that isn't on yet must not look as if it were. */
const getSheetMode = (state: RootState) =>
  getAnchoringAlarmIsEnabled(state) ? ROOT_MODE.ANCHORING_ALARM_EXIT : ROOT_MODE.ANCHORING_ALARM_POSITIONING;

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
      dispatch(setMapOverlayRootMode(getSheetMode(getState())));
  }
};

const PARTS: readonly unknown[] = Object.values(ANCHORING_ALERT_FEATURES);
export const isAlarmCircle = ({ properties }: FoundFeature) => PARTS.includes(properties?.type);

const toFirstMode = (): AppThunk => (dispatch, getState) => {
  const [first = ROOT_MODE.ACTIVITY] = getMapOverlayRootModeStack(getState());
  dispatch(setMapOverlayRootMode(first));
};

export const getIsAnchoringUnsaved = (state: RootState) =>
  getIsInSetUp(state) || getAnchoringAlarmBackUp(state) !== undefined;

/** Out of the sheet. A set-up is left after a question. */
export const cancelAnchoring = (): AppThunk => (dispatch, getState) => {
  if (getIsInSetUp(getState())) {
    dispatch(showModal(ModalType.AnchoringSetupLeaveConfirmation));
  } else {
    dispatch(toFirstMode());
  }
};

/** What was only set up must not look as if it were on, and an alarm that is on watches what was saved of it. */
export const endAnchoringEdit = (): AppThunk => (dispatch, getState) => {
  const backUp = getAnchoringAlarmBackUp(getState());
  if (getIsInSetUp(getState())) {
    dispatch(setAnchoringAlarmPosition([]));
    dispatch(setAnchoringAlarmIsInProgress(false));
  } else {
    if (backUp?.anchoringAlarmDepth) {
      dispatch(setAnchoringAlarmDepth(backUp.anchoringAlarmDepth));
    }
    if (backUp?.anchoringAlarmRadius) {
      dispatch(setAnchoringAlarmRadius(backUp.anchoringAlarmRadius));
    }
    if (backUp?.anchoringAlarmPosition) {
      dispatch(setAnchoringAlarmPosition(backUp.anchoringAlarmPosition));
    }
  }
  if (backUp) {
    dispatch(setAnchoringAlarmBackUp());
  }
};

/** The alarm is armed once the user has read what it needs. One that is on keeps the changes. */
export const saveAnchoring = (): AppThunk => (dispatch, getState) => {
  dispatch(setAnchoringAlarmBackUp());
  if (getIsInSetUp(getState())) {
    dispatch(showModal(ModalType.AnchoringAlertCaution));
    return;
  }
  dispatch(showToast({ type: 'ANCHORING_ALARM_EDITED' }));
  dispatch(toFirstMode());
};

export const armAnchoring = (): AppThunk => (dispatch) => {
  dispatch(hideModal());
  dispatch(setAnchoringAlarmIsEnabled(true));
  dispatch(hideToast('ANCHORING_ALARM_ENDED'));
  dispatch(toFirstMode());
  // The sheet that has come back would lie over the alarm's button, and over its circle.
  setTimeout(() => mapEvents.emit('onSheetWanted', 0));
  dispatch(showToast({ type: 'ANCHORING_ALARM_ACTIVATED' }));
};

export const leaveAnchoringSetUp = () => setMapOverlayRootMode(ROOT_MODE.ACTIVITY);

/** The position goes first: so the watch knows that its user has ended it. */
export const deactivateAnchoring = (): AppThunk => (dispatch, getState) => {
  dispatch(setAnchoringAlarmPosition([]));
  const center = getValidLocation(getState());
  if (center) {
    dispatch(setCamera({ center, zoom: ANCHORING_POSITION_ZOOM, userInitiated: false }));
  }
  dispatch(setAnchoringAlarmBackUp());
  dispatch(setAnchoringAlarmIsEnabled(false));
  dispatch(setAnchoringAlarmIsInProgress(false));
};

/** Sets an alarm up, or shows the one that is on. */
export const openAnchoring = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const center = getAnchor(state);
  const { anchoringAlarmZoom: zoom, anchoringAlarmBounds: bounds } =
    getAnchoringAlarmRadiusZoomAndBounds(state);
  if (center && bounds) {
    dispatch(setCamera({ center, zoom, bounds, userInitiated: false }));
  }
  dispatch(setAnchoringAlarmIsInProgress(true));
  if (!getAnchoringAlarmIsInProgress(state)) {
    findAnchorage();
  }
  dispatch(setMapOverlayRootMode(getSheetMode(state)));
};
