/*
 * Tells the chart how public places behave once they are selected: which item types and map
 * features belong to them, how they are found and loaded, which actions they offer and what the
 * inspector draws. The handlers in `follow` bring the cloud's answers into the selection. Answers
 * about places and reviews are taken only while that place is still selected, since the user may
 * have picked something else in the meantime. What is offered depends on the bookmark, so
 * `actions` and `menu` ask the bookmark selectors with the state they are given.
 */
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import {
  type ChartItem,
  type ItemAction,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { type SelectedItem, toSelectedItem } from '@/chart/selection/selectedItem';
import { isSelected, withImages } from '@/chart/selection/selectedPhotos';
import type { SelectionState } from '@/chart/selection/selectionState';
import type { Review } from '@/core/items/photos';
import { lazyPart } from '@/core/lazyCode';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { binActions, createRoute, shareChoice } from '../items/itemActions';
import { showDeleteConfirmationModal } from '../items/showDeleteConfirmationModal';
import { PLACE_CATEGORIES_ICONS } from '../places/icons/categoryPictures';
import { PLACE_TYPES } from '../places/place';
import { getIsBookmarkDeleted, getIsItemBookmarked } from './bookmarks/bookmarksSelectors';
import { deleteBookmark, postBookmark } from './bookmarks/changeBookmarks';
import { findPublicPlace } from './findPublicPlace';
import {
  deletePublicPlaceReviewSuccess,
  getPublicPlaceSuccess,
  postPhotoSuccess,
  putPublicPlaceReviewReactionSuccess,
  putPublicPlaceReviewSuccess,
} from './publicPlacesActions';
import { RatingInfo } from './reviews/RatingInfo';
import { completePublicPlace, isSamePlace } from './selectPublicPlace';

const Kind = ORVANE_QUERY_FEATURES;

const bookmark: ItemAction = {
  label: 'bookmark',
  icon: GorlinIcons.Bookmark,
  // Only a point goes into the bookmark: a geometry of another kind, such as a line, is passed on
  // as undefined, while the rest of the place goes along.
  press: ({ geometry, ...place }) =>
    postBookmark({ ...place, geometry: geometry?.type === 'Point' ? geometry : undefined }),
};
const removeBookmark: ItemAction = {
  label: 'remove_bookmark',
  icon: GorlinIcons.SavedBookmark,
  press: (place) => (dispatch) => dispatch(showDeleteConfirmationModal(place)),
  isStacked: true,
};
const details = showDetails('place_details', true);
const PLAIN = [createRoute, details, bookmark];
const BOOKMARKED = [createRoute, details, removeBookmark];

/**
 * Applies `change` only if the place is still selected and its reviews are there. Otherwise the
 * very same state object comes back.
 */
const withReviews = (
  state: SelectionState,
  id: string,
  change: (reviews: Review[]) => Review[],
): SelectionState =>
  isSelected(state, id) && state.item?.reviews
    ? { ...state, item: { ...state.item, reviews: change(state.item.reviews) } }
    : state;

const ONLINE_TYPES: (string | undefined)[] = [
  PLACE_TYPES.PUBLIC_PLACE,
  PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
  PLACE_TYPES.NAVILY_PUBLIC_PLACE,
];
/**
 * A full answer may replace items of these types. The bookmark is one of them although it is shown
 * without the internet, which is why it is missing from `ONLINE_TYPES`.
 */
const LOADED_TYPES = [...ONLINE_TYPES, PLACE_TYPES.PUBLIC_BOOKMARK];
const TYPES_WITH_MENU: (string | undefined)[] = [PLACE_TYPES.PUBLIC_PLACE, PLACE_TYPES.PUBLIC_BOOKMARK];

/** Harbors, anchorages and shops that everybody sees, those of the partner, and the user's bookmarks of them. */
export const publicPlaceChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.PublicPlace,
  types: {
    // Among the places, where the user's bookmark of it stands.
    [PLACE_TYPES.PUBLIC_PLACE]: Kind.PLACE,
    [PLACE_TYPES.PUBLIC_PLACE_PARTIAL]: Kind.PUBLIC_PLACE,
    [PLACE_TYPES.PUBLIC_BOOKMARK]: Kind.PUBLIC_PLACE,
    [PLACE_TYPES.NAVILY_PUBLIC_BOOKMARK]: Kind.PUBLIC_PLACE,
    [PLACE_TYPES.NAVILY_PUBLIC_PLACE]: Kind.NAVILY_PUBLIC_PLACE,
  },
  features: {
    [Kind.PUBLIC_PLACE]: PLACE_TYPES.PUBLIC_PLACE,
    [Kind.PUBIC_PLACE_SEARCH_RESULT]: PLACE_TYPES.PUBLIC_PLACE,
    [Kind.NAVILY_PUBLIC_PLACE]: PLACE_TYPES.NAVILY_PUBLIC_PLACE,
  },
  nearby: 'nearby_public_places',
  find: findPublicPlace,
  load: completePublicPlace,
  follow: (on) => {
    // The answer replaces the whole item, which turns a partial place into a full one. Only the
    // zoom level is carried over; anything else that the old item held survives only if `place`
    // brings it.
    on(getPublicPlaceSuccess, (state, { payload: { place } }) =>
      LOADED_TYPES.includes(state.item?.item_type) && state.item && isSamePlace(state.item, place)
        ? { ...state, item: { ...toSelectedItem(place), item_zoom_level: state.item.item_zoom_level } }
        : state,
    );
    // The new photo goes first, as the galleries take the newest first. Where there is no list of
    // images, the callback gives back undefined and not a list of one.
    on(postPhotoSuccess, (state, { payload: { id, photo } }) =>
      withImages(state, id, (images) => images && [photo, ...images]),
    );
    // The answer to a review is the whole place, so the item is replaced and not just its reviews.
    on(putPublicPlaceReviewSuccess, (state, { payload: { placeId, res } }) =>
      isSelected(state, placeId) && state.item?.reviews
        ? { ...state, item: { ...toSelectedItem(res), item_zoom_level: state.item.item_zoom_level } }
        : state,
    );
    on(deletePublicPlaceReviewSuccess, (state, { payload: { placeId, reviewId } }) =>
      withReviews(state, placeId, (reviews) => reviews.filter(({ _id }) => _id !== reviewId)),
    );
    // The review that was voted on is taken out and its new version put at the end: a, b, c with a
    // vote on b become a, c, b. One that was not in the list is added.
    on(putPublicPlaceReviewReactionSuccess, (state, { payload: { placeId, reviewId, res } }) =>
      withReviews(state, placeId, (reviews) => [...reviews.filter(({ _id }) => _id !== reviewId), res]),
    );
  },
  mark: ({ category_id = '' }) => ({ picture: PLACE_CATEGORIES_ICONS[category_id] }),
  subtitle: ({ category = '' }) => category,
  neighbourSubtitle: ({ item_type, category }) =>
    item_type === PLACE_TYPES.NAVILY_PUBLIC_PLACE ? category : undefined,
  UnderName: RatingInfo,
  Content: lazyPart(() => import('./inspector/PublicPlaceContent')),
  needsInternet: ({ item_type }) => ONLINE_TYPES.includes(item_type),
  details: 'place_details',
  cardActions: [createRoute],
  // The bin is asked about first: a bookmark that lies there gets the bin's actions, whatever
  // `getIsItemBookmarked` says of it.
  actions: (place: SelectedItem, state) => {
    if (getIsBookmarkDeleted(place, state)) {
      return binActions;
    }
    return getIsItemBookmarked(place, state) ? BOOKMARKED : PLAIN;
  },
  // The same in the bin.
  menu: (place, state) =>
    TYPES_WITH_MENU.includes(place.item_type)
      ? [shareChoice, getIsItemBookmarked(place, state) ? ['remove_bookmark', deleteBookmark] : undefined]
      : [],
};
