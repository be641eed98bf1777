/*
 * Lists the events about places, from editing and saving to selecting, calling and reviewing them.
 * Each row ties an action type to an event, with parameters from the editor's state, the selected
 * place or the payload. Where a payload carries a public place, the action is matched first and
 * then described by addPublicPlaceToAnalytics, so both kinds of source give the same parameter
 * names.
 */
import { ROOT_MODE } from '@/chart/modes/rootModes';
import {
  waypointCreationPlaceIconEdited,
  waypointCreationPlaceLocationEdited,
} from '@/content/places/editor/editEvents';
import { postBookmarksSuccess } from '@/content/publicPlaces/bookmarks/bookmarksState';
import { PLACES_ANALYTICS_EVENTS } from '@/content/publicPlaces/placesEvents';
import {
  getPublicPlaceSuccess,
  putPublicPlaceReviewSuccess,
} from '@/content/publicPlaces/publicPlacesActions';
import type { EventMapEntry } from './eventRow';
import { addPublicPlaceToAnalytics, editPlaceParams, selectedPlaceParams } from './placeParams';
import { copied, having, row, storedItem } from './rows';
import { PARAMS, REDUX_ACTIONS, REDUX_KEYS } from './vocabulary';

const EVENTS = PLACES_ANALYTICS_EVENTS;
const { SET_ROOT_MODE, PUBLIC_PLACE_REVIEWED } = REDUX_ACTIONS;
const inMode = (mode: string) => having(REDUX_KEYS.ROOT_MODE, mode);

/**
 * Describes the place in the cloud's answer, payload.res, and not the selected one. Adding and
 * editing a review share it.
 */
const reviewedPlace: EventMapEntry['segmentParams'] = (action) =>
  putPublicPlaceReviewSuccess.match(action) ? addPublicPlaceToAnalytics(action.payload.res) : {};

/**
 * Saving a bookmark and saving a private place both end in SAVE_PLACE. The two review rows share
 * an action as well: editMode undefined means added, true means edited. These conditions must
 * exclude each other, or one review would count twice.
 */
export const PLACES_ANALYTICS_EVENTS_LIST: readonly EventMapEntry[] = [
  row(SET_ROOT_MODE, EVENTS.EDIT_PLACE, editPlaceParams, inMode(ROOT_MODE.PLACES_EDIT)),
  row(
    SET_ROOT_MODE,
    EVENTS.EDIT_PLACE_LOCATION_VIEWED,
    editPlaceParams,
    inMode(ROOT_MODE.PLACES_EDIT_LOCATION),
  ),
  row(
    SET_ROOT_MODE,
    EVENTS.EDIT_PLACE_LOCATION_SBC_VIEWED,
    editPlaceParams,
    inMode(ROOT_MODE.PLACES_EDIT_LOCATION_SBC),
  ),
  row(waypointCreationPlaceIconEdited.type, EVENTS.PLACE_ICON_EDITED, editPlaceParams),
  row(waypointCreationPlaceLocationEdited.type, EVENTS.PLACE_LOCATION_EDITED, editPlaceParams),
  row(postBookmarksSuccess.type, EVENTS.SAVE_PLACE, (action) =>
    postBookmarksSuccess.match(action)
      ? addPublicPlaceToAnalytics(action.payload.bookmark?.public_place)
      : {},
  ),
  row(REDUX_ACTIONS.SAVE_PLACE, EVENTS.SAVE_PLACE, (action) => {
    // The answer may be the item or a list, of which the first is taken. Anything else gives
    // undefined fields, while place_type stays 'private'.
    const { category_id, color_id } = storedItem(action);
    return { category: category_id, color: color_id, place_type: PARAMS.PLANNING.PRIVATE_PLACE };
  }),
  row(REDUX_ACTIONS.SELECT_PLACE_SUCCESS, EVENTS.PLACE_SELECTED, copied({ item_type: 'placeType' })),
  row(REDUX_ACTIONS.GET_PUBLIC_PLACE_SUCCESS, EVENTS.PLACE_SELECTED, (action) =>
    getPublicPlaceSuccess.match(action) ? addPublicPlaceToAnalytics(action.payload.place) : {},
  ),
  row(REDUX_ACTIONS.PUBLIC_PLACE_CALL_PHONE, EVENTS.CALL_PHONE, (action, state) => ({
    ...selectedPlaceParams(action, state),
    ...copied({ phone_number: 'phoneNumber' })(action),
  })),
  row(PUBLIC_PLACE_REVIEWED, EVENTS.REVIEW_ADDED, reviewedPlace, having('editMode')),
  row(PUBLIC_PLACE_REVIEWED, EVENTS.REVIEW_EDITED, reviewedPlace, having('editMode', true)),
];
