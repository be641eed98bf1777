import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { setMapVisibleItems } from '../camera/mapState';
import { clearSelection, selectItemToHighlight } from '../selection/selectionActions';
import { setIsAddButtonVisible } from './bottomSheetState';
import {
  getMapOverlayRootMode,
  getMapOverlayRootModeParams,
  getMapOverlayRootModeStack,
  popMapOverlayRootMode,
  setMapOverlayRootMode,
} from './overlayState';
import { isDataManagementMode, ROOT_MODE, type RootMode } from './rootModes';

// The lists of places, routes and tracks, and every step taken from them, are overlay modes of the map.

const LIST_MODES: RootMode[] = [
  ROOT_MODE.PLACES_DATA_MANAGEMENT,
  ROOT_MODE.ROUTES_DATA_MANAGEMENT,
  ROOT_MODE.TRACKS_DATA_MANAGEMENT,
];

const rootMode = () => getMapOverlayRootMode(store().getState());

/** A list is open, whatever stands above it. */
export const isDataManagementRootModeStack = () =>
  getMapOverlayRootModeStack(store().getState()).some((mode) => LIST_MODES.includes(mode));
/** A list or one of its steps is on top. */
export const isDataManagementRootMode = () => isDataManagementMode(rootMode());
/** A list itself is on top. */
export const isInitialDataManagementRootMode = () => LIST_MODES.includes(rootMode());

/** The button that adds an item has no room while the sheet rests on its lowest height. */
export const handleAnimatedButtonState = (snapIndex: number) => {
  if (isInitialDataManagementRootMode()) {
    store().dispatch(setIsAddButtonVisible(snapIndex !== 0));
  }
};

/** Closes the present step of a list, or with `reset` the whole list. */
export const onClose = (reset = false) => {
  const { dispatch, getState } = store();
  if (getMapOverlayRootModeStack(getState()).includes(ROOT_MODE.ROUTE_CHOOSE_SELECTION)) {
    const { routePointVariant, selectedRoutePoint } = getMapOverlayRootModeParams(getState());
    dispatch(
      setMapOverlayRootMode(ROOT_MODE.ROUTE_CHOOSE_SELECTION, { routePointVariant, selectedRoutePoint }),
    );
    return;
  }
  if (!reset && isDataManagementRootModeStack()) {
    dispatch(popMapOverlayRootMode());
  }
  dispatch(clearSelection());
  dispatch(selectItemToHighlight(null));
  dispatch(setMapVisibleItems([]));
  if (reset) {
    // Last: a notice may wait for this to show something.
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  }
};

/** Opens the list of places, routes or tracks from whatever screen is up. */
export const openList = (list: RootMode) => {
  const { dispatch } = store();
  navigationUtils.navigate('MapWrapperScreen');
  dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  dispatch(setMapOverlayRootMode(list));
};
