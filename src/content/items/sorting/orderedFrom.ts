import { shallowEqual } from 'react-redux';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import {
  getMapOverlayParams,
  getMapOverlayRootMode,
  getMapOverlayRootModeStack,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getIsInBackground, getLastPlace, getLocation } from '@/core/location/locationState';
import type { RootReducer, RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';

/** From where lists are put in order by distance. */
interface OrderedFrom {
  boat: Position | null;
  /** For what has an order where nobody knows the boat's place, too. */
  chart: Position;
}

/** Where boat and chart were when the present step of a list was opened. Nothing while no row has to stand still. */
export const orderedFromReducer = (state: OrderedFrom | null = null) => state;

const fromNow = (state: RootState): OrderedFrom => ({
  boat: getLastPlace(state),
  chart: getRawMapCameraCenter(state),
});
export const getOrderedFrom = (state: RootState) => state.orderedFrom ?? fromNow(state);

const isChoosing = (state: RootState) =>
  getMapOverlayParams(state).isManageModeEnabled === true ||
  getMapOverlayRootMode(state) === ROOT_MODE.ROUTE_CHOOSE_SELECTION;

/** The step, the user's wish, and whether they look: the order is made anew with each of them. */
const reasonsOf = (state: RootState) => [
  getMapOverlayRootModeStack(state),
  state.sorting,
  getIsInBackground(state),
];

/** Perhaps from far away. Its loss tells nothing new. */
const isPositionBack = (before: RootState, now: RootState) => !getLocation(before) && !!getLocation(now);

/**
 * Stands around the reducers: while the user ticks rows, or chooses one for a route, the rows stay where the finger finds
 * them, though the boat sails on and a tick moves the chart.
 */
export const keepOrder =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    const next = reducer(state, action);
    if (!isChoosing(next)) {
      return next.orderedFrom ? { ...next, orderedFrom: null } : next;
    }
    return state && shallowEqual(reasonsOf(state), reasonsOf(next)) && !isPositionBack(state, next)
      ? next
      : { ...next, orderedFrom: fromNow(next) };
  };
