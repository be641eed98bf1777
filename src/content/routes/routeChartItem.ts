import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import {
  amongst,
  type ChartItem,
  createdAmongst,
  type ItemAction,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { lazyPart } from '@/core/lazyCode';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { ExportType } from '../items/exchange/exportRequest';
import {
  actionsByType,
  changeVisibility,
  deleteItem,
  exportAs,
  itemMenu,
  saveShared,
  share,
} from '../items/itemActions';
import { onEditRoute } from './editor/editRouteActions';
import { startLiveRoute } from './liveRoute/followRoute';
import { ROUTE_TYPES } from './route';
import { deleteRoute } from './routeOperations';
import { getAllRoutes, getAllRoutesAndBin, getVisibleRoutes, ROUTES_ACTION_TYPES } from './routesState';
import { routeOf } from './selectedRoute';

const Kind = ORVANE_QUERY_FEATURES;

const details = showDetails('route_details');
const exportRoute = exportAs(ExportType.Routes);
const navigate: ItemAction = {
  label: 'navigate',
  icon: GorlinIcons.Navigate,
  press: (item) => (dispatch, getState) => {
    const route = routeOf(item, getAllRoutes(getState()));
    if (route) {
      dispatch(startLiveRoute(route));
    }
  },
  requirePreselect: true,
};
const edit: ItemAction = {
  label: 'edit',
  icon: GorlinIcons.Edit,
  press: () => (dispatch) => dispatch(onEditRoute()),
  requirePreselect: true,
};
/** Along the route, when the boat comes by. */
const weather: ItemAction = {
  label: 'weather_word',
  icon: GorlinIcons.Wind,
  press: () => (dispatch) => dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTE_WEATHER)),
  requirePreselect: true,
};
const OWN = [navigate, details, edit, weather, share, exportRoute, ...changeVisibility, deleteItem];
/** Of others, who have shared them. */
const SAVED = [navigate, details, weather, exportRoute, ...changeVisibility, deleteItem];

/** The user's own routes, and those that others have shared. */
export const routeChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.Route,
  types: {
    [ROUTE_TYPES.ROUTE]: Kind.ROUTE,
    [ROUTE_TYPES.SHARED_ROUTE]: Kind.ROUTE,
    [ROUTE_TYPES.SAVED_ROUTE]: Kind.ROUTE,
  },
  features: { [Kind.ROUTE]: ROUTE_TYPES.ROUTE },
  nearby: 'nearby_routes',
  find: amongst(getAllRoutesAndBin),
  created: {
    action: ROUTES_ACTION_TYPES.POST_ROUTE_SUCCESS,
    // What the user has hidden stays hidden.
    find: (state, answer) =>
      'route_places' in answer ? createdAmongst(getVisibleRoutes(state), answer) : undefined,
  },
  mark: () => ({ icon: GorlinIcons.Routes }),
  Content: lazyPart(() => import('./RouteContent')),
  details: 'route_details',
  cardActions: [navigate],
  actions: actionsByType(OWN, {
    [ROUTE_TYPES.SAVED_ROUTE]: SAVED,
    [ROUTE_TYPES.SHARED_ROUTE]: [saveShared, navigate],
  }),
  menu: itemMenu(ROUTE_TYPES.ROUTE, ROUTE_TYPES.SAVED_ROUTE, deleteRoute),
};
