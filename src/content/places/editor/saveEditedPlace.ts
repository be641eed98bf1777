import isEqual from 'fast-deep-equal';
import { selectionSetLocation } from '@/chart/selection/selectionActions';
import type { AppThunk } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { findStored, withNews } from '../../items/itemLists';
import { validatePlace } from '../../items/validators';
import { type EditPlace, getEditPlace, reset, type SelectedPlace, setEditPlace } from '../editPlaceState';
import { getHomeHarborIsSet } from '../homeHarbor/homeHarbor';
import { startSettingPlaceAsHomeHarbor } from '../homeHarbor/homeHarborState';
import { goToCurrentSelectionAndSetHomeHarbor } from '../homeHarbor/openHomeHarbor';
import { PLACE_TYPES, type Place } from '../place';
import { DEFAULT_PLACE_CATEGORY, DEFAULT_PLACE_REQUEST_KEYS } from '../placeDefaults';
import { postPlaceAndGoBack } from '../placeOperations';
import { getPlacesArray } from '../placesState';

/** Another thing's ids and dates would make the new place a change of that thing. */
const withoutIdentity = ({
  _id,
  client_id,
  sync_id,
  created_at,
  updated_at,
  ...item
}: SelectedPlace): SelectedPlace => item;

const carriedOver = (item: SelectedPlace = {}): SelectedPlace =>
  item.item_type === PLACE_TYPES.PLACE ? item : withoutIdentity(item);

/** Places that have their position twice must not have two positions. */
const positionOf = (coordinates: Position | undefined, item: SelectedPlace = {}) =>
  coordinates && {
    geometry: { type: 'Point' as const, coordinates },
    ...(item.latitude !== undefined && { latitude: coordinates[1] }),
    ...(item.longitude !== undefined && { longitude: coordinates[0] }),
  };

/** The place as it will be stored: what is known of it, under what the form says. */
const toPlace = ({
  item,
  title = '',
  description,
  categoryId,
  colorId,
  coordinates,
  depth = 0,
}: EditPlace): Place => {
  // What was found by the search has a name, which would show in the place of the title.
  const { geometry: _geometry, name: _name, ...fields } = carriedOver(item);
  return {
    ...DEFAULT_PLACE_REQUEST_KEYS,
    ...fields,
    title,
    description: description ?? '',
    category_id: categoryId || DEFAULT_PLACE_CATEGORY,
    color_id: colorId,
    depth,
    ...positionOf(coordinates, item),
  };
};

/** The same, with what has reached the list since the form opened. */
const upToDate = (edited: EditPlace, places: readonly Place[]): Place => {
  const place = toPlace(edited);
  const stored = findStored(places, place);
  if (!stored || !edited.opened) {
    return place;
  }
  // A place without notes has none to change: empty ones would go over what another device writes.
  const known = { description: undefined, ...stored };
  const current = withNews(place, toPlace(edited.opened), known);
  // The form asks for the depth of the position that it shows.
  return isEqual(current.geometry, place.geometry) ? current : { ...current, depth: stored.depth };
};

/** The form stays as it is: the user may come back to it. */
const makeHomeHarbor = (): AppThunk => (dispatch, getState) => {
  const edited = getEditPlace(getState());
  if (edited.coordinates) {
    dispatch(selectionSetLocation(edited.coordinates));
  }
  dispatch(startSettingPlaceAsHomeHarbor(upToDate(edited, getPlacesArray(getState()))));
  if (getHomeHarborIsSet(getState())) {
    dispatch(showModal(ModalType.ChangeHarborAlert));
  } else {
    dispatch(goToCurrentSelectionAndSetHomeHarbor());
  }
};

export const saveEditedPlace = (): AppThunk => (dispatch, getState) => {
  const edited = getEditPlace(getState());
  if (!edited.item) {
    // Pressed twice: the place is saved, and its editor about to go.
    return;
  }
  if (edited.isHomeHarbor) {
    dispatch(makeHomeHarbor());
    return;
  }
  const place = upToDate(edited, getPlacesArray(getState()));
  const isTitleValid = Boolean(place.title);
  dispatch(setEditPlace({ isTitleValid }));
  if (isTitleValid && validatePlace(place)) {
    dispatch(reset());
    dispatch(postPlaceAndGoBack(place));
  }
};
