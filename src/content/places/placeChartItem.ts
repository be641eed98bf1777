import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { setMapOverlaySetHomeHarbor } from '@/chart/modes/overlayActions';
import {
  amongst,
  type ChartItem,
  type ItemAction,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { withImages } from '@/chart/selection/selectedPhotos';
import { lazyPart } from '@/core/lazyCode';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { ExportType } from '../items/exchange/exportRequest';
import {
  actionsByType,
  changeVisibility,
  createRoute,
  deleteItem,
  exportAs,
  itemMenu,
  measureDistance,
  saveShared,
  share,
} from '../items/itemActions';
import { PLACE_TYPES } from './place';
import { deletePlace, editPlace, savePlaceFromCurrentLocation } from './placeOperations';
import {
  deletePlacePhotoRequest,
  getAllPlaces,
  PLACES_ACTION_TYPES,
  postPlacePhotoSuccess,
} from './placesState';

const Kind = ORVANE_QUERY_FEATURES;

/** Makes a place of whatever is selected. */
export const addPlace: ItemAction = {
  label: 'add_place',
  icon: GorlinIcons.Add,
  press: () => (dispatch) => dispatch(savePlaceFromCurrentLocation()),
  requirePreselect: true,
};
export const edit: ItemAction = {
  label: 'edit',
  icon: GorlinIcons.Edit,
  press: () => (dispatch) => dispatch(editPlace()),
  requirePreselect: true,
};
export const setHomeHarbor: ItemAction = {
  label: 'set_home_harbor',
  icon: GorlinIcons.Home,
  press: () => (dispatch) => dispatch(setMapOverlaySetHomeHarbor()),
};
export const exportPlace = exportAs(ExportType.Waypoints);

const OWN = [
  createRoute,
  showDetails('place_details', true),
  edit,
  share,
  measureDistance,
  setHomeHarbor,
  exportPlace,
  ...changeVisibility,
  deleteItem,
];
/** Of others, who have shared them. */
const SAVED = [
  createRoute,
  showDetails('place_details', true),
  exportPlace,
  measureDistance,
  ...changeVisibility,
  deleteItem,
];

/** The user's own places, and those that others have shared. */
export const placeChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.Place,
  types: {
    [PLACE_TYPES.PLACE]: Kind.PLACE,
    [PLACE_TYPES.SHARED_PLACE]: Kind.PLACE,
    [PLACE_TYPES.SAVED_PLACE]: Kind.PLACE,
  },
  features: { [Kind.PLACE]: PLACE_TYPES.PLACE },
  nearby: 'nearby_waypoints',
  find: amongst(getAllPlaces),
  created: {
    action: PLACES_ACTION_TYPES.POST_PLACE_SUCCESS,
    // The list still has the phone's own id for it while the answer goes round.
    find: (state, { _id, client_id }) => {
      const place = getAllPlaces(state).find(
        (item) => (item.client_id !== undefined && item.client_id === client_id) || item._id === _id,
      );
      return place && toSelectedItem({ ...place, item_type: PLACE_TYPES.PLACE });
    },
  },
  follow: (on) => {
    on(deletePlacePhotoRequest, (state, { payload: { placeId, photos } }) =>
      withImages(state, placeId, (images) => images && photos),
    );
    on(postPlacePhotoSuccess, (state, { payload: { placeId, photo } }) =>
      withImages(state, placeId, (images) => images && [photo, ...images]),
    );
  },
  mark: ({ category_id, color_id }) => ({ category: category_id, color: color_id }),
  Content: lazyPart(() => import('./PlaceContent')),
  details: 'place_details',
  cardActions: [createRoute],
  actions: actionsByType(OWN, {
    [PLACE_TYPES.SAVED_PLACE]: SAVED,
    [PLACE_TYPES.SHARED_PLACE]: [createRoute, saveShared],
  }),
  menu: itemMenu(PLACE_TYPES.PLACE, PLACE_TYPES.SAVED_PLACE, (place) => deletePlace(place)),
};
