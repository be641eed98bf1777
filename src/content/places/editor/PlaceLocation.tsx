/*
 * Lets the user choose the position of the place being edited, either by moving the chart under
 * the cross-hair or by typing coordinates. While the chart moves, the bottom bar copies the
 * camera's centre into the edited place in the store, and the overflow box shows the depth and
 * position at the middle of the map. The header and the form serve the typed way, and both finish
 * by dispatching updateEditPlaceCoordinatesBySBC. The components pass nothing to each other
 * directly: they meet in the store, where the overlay's isRefListScreen parameter tells the
 * navigation which screen the user came from.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapIsRegionChanging, getMiddleOfMap, getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { CoordinatesHeader } from '@/chart/coordinateSearch/CoordinatesHeader';
import { SearchByCoordinates } from '@/chart/coordinateSearch/SearchByCoordinates';
import {
  getAreSearchedCoordinatesComplete,
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
  setLatitudeInputStateAndActivateSBC,
  setLongitudeInputStateAndActivateSBC,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { EDIT_LOCATION_BOTTOM_BAR_HEIGHT } from '@/chart/modes/layout';
import { setMapOverlayPlaceEdit } from '@/chart/modes/overlayActions';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { ChoosePointBar, PointPosition } from '@/chart/view/choosePoint';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { i18n, t } from '@/i18n/texts';
import { getSubtitleDepth } from '@/measures/readable';
import { setEditPlace } from '../editPlaceState';
import { OrvanePlacesEdit } from '../placeTestIds';
import { getDepthAt } from './depthOfPlace';
import {
  navigateBackToListScreen,
  navigateToPlaceEditLocationAndResetSBC,
  setLocationBySBC,
  updateEditPlaceCoordinatesByCameraPos,
  updateEditPlaceCoordinatesBySBC,
} from './locationModes';
import { showEditedPlace } from './updateMapCamera';

/** Takes the middle of the chart for the position of the place. */
export const PlacesEditLocationMapOverlayBottomBar = () => {
  const dispatch = useAppDispatch();
  // A missing parameter counts as false, so the thunks below receive a real boolean.
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  const isMoving = useSelector(getMapIsRegionChanging);
  // React runs effects in the order they are declared, so the request to show the place goes out
  // before the effect below first looks at the centre.
  useEffect(() => {
    dispatch(showEditedPlace());
  }, [dispatch]);
  // After the camera has gone to the place: the place must not go to where the camera was.
  const center = useSelector(getRawMapCameraCenter);
  // useRef keeps the value of the first render and ignores later ones. If the camera stands at
  // [10, 59] on mount, that array is remembered and not written; once the store holds another
  // array, say [10.25, 59.5], it goes into the edited place.
  const first = useRef(center);
  useEffect(() => {
    // The comparison is by identity, so a new array with equal numbers counts as a move too.
    if (center !== first.current) {
      dispatch(setEditPlace({ coordinates: center }));
    }
  }, [dispatch, center]);

  // The way out depends on the way in: an editor opened from the list returns to the list, any
  // other returns to the place editor, marked as back navigation.
  const close = () => {
    if (isFromList) {
      dispatch(navigateBackToListScreen());
    } else {
      dispatch(setMapOverlayPlaceEdit({ isBackNavigation: true }));
    }
  };
  // Save is disabled while the region changes, because it takes the camera's position and would
  // otherwise catch a point in passing.
  return (
    <ChoosePointBar height={EDIT_LOCATION_BOTTOM_BAR_HEIGHT} title={t('add_new_waypoint')} onClose={close}>
      <GorlinButton
        text={t('save')}
        shape={ButtonTextShape.Lozenge}
        disabled={isMoving}
        onPress={() => dispatch(updateEditPlaceCoordinatesByCameraPos(isFromList))}
        testID={OrvanePlacesEdit.DONE_BUTTON_CHANGE_COORDINATES}
      />
      <GorlinButton
        text={t('edit_coordinates')}
        shape={ButtonTextShape.Lozenge}
        color={ButtonColor.UI1}
        onPress={() => dispatch(setLocationBySBC(isFromList))}
        testID={OrvanePlacesEdit.EDIT_COORDINATES_BUTTON}
      />
    </ChoosePointBar>
  );
};

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      margin: 8,
      padding: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI1Default.surface,
    },
  }),
);

/** What lies under the cross-hair. */
export const PlacesEditLocationMapOverlayBottomBarOverflow = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  const center = useSelector(getMiddleOfMap);
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  // 0 stands for an unknown depth and is shown as an empty text below, both before the first
  // answer and when getDepthAt resolves to 0.
  const [depth, setDepth] = useState(0);
  useEffect(() => {
    // Each run of the effect has its own flag. When the centre goes from A to B, the cleanup
    // lowers A's flag, so a late answer for A can't replace the depth of B. Until B's answer
    // comes, the previous depth stays in view.
    let isCurrent = true;
    getDepthAt(center).then((found) => isCurrent && setDepth(found));
    return () => {
      isCurrent = false;
    };
  }, [center]);

  return (
    <View style={styles.box}>
      <View>
        <GorlinText variant={TextVariant.Label1Regular}>{t('place_details_depth')}</GorlinText>
        <GorlinText variant={TextVariant.BodyMedium}>
          {depth ? getSubtitleDepth({ depth }, { verticalUnits }, i18n) : ''}
        </GorlinText>
      </View>
      <PointPosition position={center} />
    </View>
  );
};

/**
 * Done stays disabled until the typed coordinates are complete, since it hands them to the edited
 * place. Going back dispatches navigateToPlaceEditLocationAndResetSBC instead, which also gets the
 * flag for the list.
 */
export const PlacesEditLocationSBCMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  const isComplete = useSelector(getAreSearchedCoordinatesComplete);
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  return (
    <CoordinatesHeader
      onBack={() => dispatch(navigateToPlaceEditLocationAndResetSBC(isFromList))}
      backTestID={OrvanePlacesEdit.BACK_BUTTON_CHANGE_COORDINATES}
    >
      <GorlinButton
        text={t('done')}
        size={ButtonSize.Small}
        color={ButtonColor.UI1}
        disabled={!isComplete}
        onPress={() => dispatch(updateEditPlaceCoordinatesBySBC(isFromList))}
        testID={OrvanePlacesEdit.DONE_BUTTON_CHANGE_COORDINATES}
      />
    </CoordinatesHeader>
  );
};

/** Types the position of the place that is being edited. */
export const PlaceCoordinatesForm = () => {
  const dispatch = useAppDispatch();
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  // The selector hooks are called inside the props. That works because this element is rendered
  // unconditionally, so their order stays the same; a condition around it would break the rules of
  // hooks.
  return (
    <SearchByCoordinates
      coordinatesUnitSetting={useSelector(getCoordinatesUnitSetting)}
      selectedSbCType={useSelector(getSbCSelectedType)}
      searchLocationLatAndLong={useSelector(getSearchedCoordinatesLatAndLong)}
      setLatitudeState={(...typed) => dispatch(setLatitudeInputStateAndActivateSBC(...typed))}
      setLongitudeState={(...typed) => dispatch(setLongitudeInputStateAndActivateSBC(...typed))}
      onCoordinatesSelectPress={() => dispatch(updateEditPlaceCoordinatesBySBC(isFromList))}
    />
  );
};
