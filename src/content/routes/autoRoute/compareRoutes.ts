import type { AppThunk } from '@/core/store/types';
import { RoutePointVariant } from '../editor/editorOptions';
import { getPointText } from '../editor/legs/pointTitles';
import { getInitRoutePlaces, getRouteLegsGroups, getRoutePlaces } from '../editor/routeEditorState';
import { openAutoRoute } from './autoRouteOperations';
import { createAutoRouteWaypoint } from './waypoints';

const variantAt = (index: number, count: number) => {
  if (index === 0) {
    return RoutePointVariant.Start;
  }
  return index === count - 1 ? RoutePointVariant.Destination : RoutePointVariant.Additional;
};

/** Offers whole routes over the points that were chosen for a new one, instead of putting it together leg by leg. */
export const compareRoutes = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const { start, destination } = getInitRoutePlaces(state);
  const groups = getRouteLegsGroups(state);
  const places = getRoutePlaces(state);
  const chosen =
    groups.length > 1
      ? [groups[0]?.routePlacesIds[0], ...groups.map(({ routePlacesIds }) => routePlacesIds.at(-1))].map(
          (id = '') => places[id],
        )
      : [start, destination];
  const points = chosen.filter((place) => place !== undefined);
  const waypoints = points.map((place, index) =>
    createAutoRouteWaypoint(
      place.geometry.coordinates,
      getPointText(state, place, index, variantAt(index, points.length)),
    ),
  );
  dispatch(openAutoRoute(waypoints));
};
