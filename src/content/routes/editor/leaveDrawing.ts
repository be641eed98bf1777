import { getMapOverlayRootModeStack } from '@/chart/modes/overlayState';
import { isAutoManualEditRouteMode } from '@/chart/modes/rootModes';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { modalGone } from '@/ui/modals/modalGone';
import { closeRoutingWithConfirmationCheck } from './editRouteActions';

const isDrawing = (state: RootState) => getMapOverlayRootModeStack(state).some(isAutoManualEditRouteMode);

/**
 * Shows something on the chart that comes from outside: a link, a notification. Whoever draws a route there is asked first,
 * as by the editor's own way out, and may stay.
 */
export const leaveDrawing =
  (show: () => void, whenStaying = () => {}): AppThunk =>
  (dispatch, getState) => {
    if (!isDrawing(getState())) {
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
