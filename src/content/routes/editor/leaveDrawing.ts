import { getMapOverlayRootModeStack, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { isAutoManualEditRouteMode, PLACES_EDIT_MODES } from '@/chart/modes/rootModes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import { modalGone } from '@/ui/modals/modalGone';
import { closeRoutingWithConfirmationCheck } from './editRouteActions';

const isDrawing = (state: RootState) => getMapOverlayRootModeStack(state).some(isAutoManualEditRouteMode);

/**
 * Brings up the map for something that comes from outside. The page on which a stopped recording gets its name lies over
 * it, and closes then: whoever is there is asked first, and may stay.
 */
export const leaveNaming =
  (show: () => void, whenStaying = () => {}): AppThunk =>
  () => {
    if (!navigationUtils.isScreenInStack('TracksSaveScreen')) {
      show();
      return;
    }
    question(t('are_you_sure'), t('leave_recorded_track'), t('edit_route_confirmation_modal_leave'))
      .then((leaves) => {
        if (leaves) {
          navigationUtils.navigate('MapWrapperScreen');
        }
        (leaves ? show : whenStaying)();
      })
      .catch(dispatchCatchError);
  };

/** Below another card, the editor of a place would lose what it was about. */
const closePlaceEditor = (): AppThunk => (dispatch, getState) => {
  const stack = getMapOverlayRootModeStack(getState());
  const below = stack[stack.findIndex((mode) => PLACES_EDIT_MODES.includes(mode)) - 1];
  if (below) {
    dispatch(setMapOverlayRootMode(below));
  }
};

/**
 * Shows something on the chart that comes from outside: a link, a notification. Whoever draws a route there is asked first,
 * as by the editor's own way out, and may stay. So is whoever names a recording.
 */
export const leaveDrawing =
  (show: () => void, whenStaying = () => {}): AppThunk =>
  (dispatch) => {
    dispatch(leaveNaming(() => dispatch(closeDrawing(show, whenStaying)), whenStaying));
  };

const closeDrawing =
  (show: () => void, whenStaying: () => void): AppThunk =>
  (dispatch, getState) => {
    if (!isDrawing(getState())) {
      dispatch(closePlaceEditor());
      show();
      return;
    }
    dispatch(closeRoutingWithConfirmationCheck());
    // The editor's task may have its turn only after what has brought us here.
    Promise.resolve()
      .then(modalGone)
      .then(() => (isDrawing(getState()) ? whenStaying : show)())
      .catch(dispatchCatchError);
  };
