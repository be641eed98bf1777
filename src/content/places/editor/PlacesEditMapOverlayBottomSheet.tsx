/*
 * Connects the place form to the store: it starts the editing session, formats the position and
 * depth in the user's units, and writes changes from the form back with setEditPlace.
 */
import { useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { getIsLandscape } from '@/core/deviceState/screen';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n } from '@/i18n/texts';
import { EDIT_COORDINATES, EDIT_ICON_AND_COLOR } from '@/map/hints/hintKeys';
import { removeHintFromBundle } from '@/map/hints/hintsBundleState';
import { getSubtitleDepth, localizeCoordinatesUnit } from '@/measures/readable';
import { getEditPlace, setEditPlace } from '../editPlaceState';
import { changePlaceCategory } from '../iconPicker/changePlaceCategory';
import { DEFAULT_PLACE_CATEGORY } from '../placeDefaults';
import { navigateToPlaceEditLocation } from './location/locationModes';
import { PlaceForm } from './PlaceForm';
import { startEditing } from './startEditing';

/** The editor of a place, with the chart above it. */
export const PlacesEditMapOverlayBottomSheet = () => {
  const dispatch = useAppDispatch();
  const place = useSelector(getEditPlace);
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  const coordinatesUnit = useSelector(getCoordinatesUnitSetting);
  const isLandscape = useSelector(getIsLandscape);
  // A layout effect runs before the screen is painted, so editing starts before the user sees a
  // frame.
  useLayoutEffect(() => {
    dispatch(startEditing());
  }, [dispatch]);
  // Hooks must stay above this return. A new place still passes, since getEditDefaults gives it
  // the item {}, which is truthy.
  if (!place.item) {
    return null;
  }

  // The default replaces only undefined, and it goes to the form without being written to the
  // store.
  const { coordinates, categoryId = DEFAULT_PLACE_CATEGORY } = place;
  return (
    <PlaceForm
      place={{ ...place, categoryId }}
      categoryName={i18n.lookUp(categoryId)}
      position={coordinates ? localizeCoordinatesUnit(coordinates, coordinatesUnit, i18n) : ''}
      depth={getSubtitleDepth(place, { verticalUnits }, i18n)}
      isLandscape={isLandscape}
      onChange={(changes) => dispatch(setEditPlace(changes))}
      onPressCategory={() => {
        // Opening the category picker also retires the hint that points to it.
        dispatch(changePlaceCategory());
        dispatch(removeHintFromBundle(EDIT_ICON_AND_COLOR));
      }}
      onPressPosition={() => {
        dispatch(removeHintFromBundle(EDIT_COORDINATES));
        dispatch(navigateToPlaceEditLocation());
      }}
    />
  );
};
