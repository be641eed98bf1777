/*
 * Connects the form of a place to the store, and supplies the header and the bottom bar that go
 * with it. Opening the sheet starts the editing, and from then on every change in the form is
 * merged into the edited place, from which the form is drawn again. Closing and saving are actions
 * of the other two parts, which share nothing with the sheet but the store.
 */
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { EDIT_COORDINATES, EDIT_ICON_AND_COLOR } from '@/chart/hints/hintKeys';
import { removeHintFromBundle } from '@/chart/hints/hintsBundleState';
import { getIsLandscape } from '@/core/deviceState/screen';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  useGorlinTheme,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getSubtitleDepth, localizeCoordinatesUnit } from '@/measures/readable';
import { getEditPlace, setEditPlace } from '../editPlaceState';
import { changePlaceCategory } from '../iconPicker/changePlaceCategory';
import { DEFAULT_PLACE_CATEGORY } from '../placeDefaults';
import { OrvanePlacesEdit } from '../placeTestIds';
import { leaveEditPlaceMode, navigateToPlaceEditLocation } from './locationModes';
import { PlaceForm } from './PlaceForm';
import { saveEditedPlace } from './saveEditedPlace';
import { startEditing } from './startEditing';

/** The editor of a place, with the chart above it. */
export const PlacesEditMapOverlayBottomSheet = () => {
  const dispatch = useAppDispatch();
  const place = useSelector(getEditPlace);
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  const coordinatesUnit = useSelector(getCoordinatesUnitSetting);
  const isLandscape = useSelector(getIsLandscape);
  // A layout effect runs before the screen is painted, so what it changes in the store at once is
  // there in the first visible frame.
  useLayoutEffect(() => {
    dispatch(startEditing());
  }, [dispatch]);
  // Until the editor has an item, the record in the store may be blank or left from before, so no
  // form is drawn from it. The hooks have to stay above this return.
  if (!place.item) {
    return null;
  }

  // The default category is for display only. The store keeps the category absent until one is
  // set.
  const { coordinates, categoryId = DEFAULT_PLACE_CATEGORY } = place;
  return (
    <PlaceForm
      place={{ ...place, categoryId }}
      categoryName={i18n.lookUp(categoryId)}
      position={coordinates ? localizeCoordinatesUnit(coordinates, coordinatesUnit, i18n) : ''}
      // An unknown depth is kept as 0.
      depth={place.depth ? getSubtitleDepth(place, { verticalUnits }, i18n) : undefined}
      isLandscape={isLandscape}
      onChange={(changes) => dispatch(setEditPlace(changes))}
      onPressCategory={() => {
        // Whoever opens the picker has found it, so the hint that points to it is taken out of the
        // tour. The row for the position does the same with its own hint.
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

/**
 * Leaving goes through an action rather than plain navigation, so the mode of editing ends
 * together with the screen.
 */
export const PlacesEditMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Cross}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('close')}
      onPress={() => dispatch(leaveEditPlaceMode())}
      testID={OrvanePlacesEdit.BACK_BUTTON_EDIT_PLACE}
    />
  );
};

/**
 * The button is never disabled here: whether the name or the rest can be saved isn't checked
 * before the press.
 */
export const PlacesEditMapOverlayBottomBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <GorlinButton
        uppercase
        text={t('save')}
        shape={ButtonTextShape.Lozenge}
        onPress={() => dispatch(saveEditedPlace())}
        testID={OrvanePlacesEdit.PLACE_SAVE_BUTTON}
      />
    </View>
  );
};

const styles = StyleSheet.create({ bar: { paddingHorizontal: 16, paddingVertical: 12 } });
