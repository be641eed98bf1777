import { setMapVisibleItems } from '@/chart/camera/mapState';
import {
  getMapOverlayRootModeParams,
  getMapOverlayRootModeStack,
  popMapOverlayRootMode,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { clearSelection, selectItemToHighlight, setSelectedItems } from '@/chart/selection/selectionActions';
import { store } from '@/core/store/holder';
import { isDataManagementRootModeStack } from './listModes';

/** Closes the present step of a list, or with `reset` the whole list. */
export const onClose = (reset = false) => {
  const { dispatch, getState } = store();
  if (getMapOverlayRootModeStack(getState()).includes(ROOT_MODE.ROUTE_CHOOSE_SELECTION)) {
    const { routePointVariant } = getMapOverlayRootModeParams(getState());
    dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTE_CHOOSE_SELECTION, { routePointVariant }));
    return;
  }
  if (reset) {
    dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  } else if (isDataManagementRootModeStack()) {
    dispatch(popMapOverlayRootMode());
  }
  dispatch(setSelectedItems([]));
  dispatch(clearSelection());
  dispatch(selectItemToHighlight(null));
  dispatch(setMapVisibleItems([]));
};
