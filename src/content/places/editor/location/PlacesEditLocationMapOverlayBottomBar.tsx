/*
 * Lets the user place a waypoint by moving the chart. On mount it asks the camera to show the
 * edited place; from then on a changed camera centre is written to that place in the store. Save
 * confirms the camera's position, while the second button switches to typing coordinates.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapIsRegionChanging, getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { EDIT_LOCATION_BOTTOM_BAR_HEIGHT } from '@/chart/modes/layout';
import { setMapOverlayPlaceEdit } from '@/chart/modes/overlayActions';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { OrvanePlacesEdit } from '@/ui/testIds/places';
import { setEditPlace } from '../../editPlaceState';
import { showEditedPlace } from '../updateMapCamera';
import {
  navigateBackToListScreen,
  setLocationBySBC,
  updateEditPlaceCoordinatesByCameraPos,
} from './locationModes';

/** Takes the middle of the chart for the position of the place. */
export const PlacesEditLocationMapOverlayBottomBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  const isMoving = useSelector(getMapIsRegionChanging);
  // Declared before the effect that copies the centre, because React runs effects in that order.
  useEffect(() => {
    dispatch(showEditedPlace());
  }, [dispatch]);
  // After the camera has gone to the place: the place must not go to where the camera was.
  const center = useSelector(getRawMapCameraCenter);
  // Holds the centre of the first render and is never updated. On mount both are the same array
  // and nothing is written; when the store gets another one, such as [10.25, 59.5] after [10, 59],
  // the place follows.
  const first = useRef(center);
  useEffect(() => {
    if (center !== first.current) {
      dispatch(setEditPlace({ coordinates: center }));
    }
  }, [dispatch, center]);

  // Returns to the list if the editor came from there, otherwise to the place editor as back
  // navigation.
  const close = () => {
    if (isFromList) {
      dispatch(navigateBackToListScreen());
    } else {
      dispatch(setMapOverlayPlaceEdit({ isBackNavigation: true }));
    }
  };
  // Save waits until the chart stands still, since it reads the position from the camera.
  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <View style={styles.header}>
        <GorlinText role="heading" variant={TextVariant.Header1} style={styles.title}>
          {t('add_new_waypoint')}
        </GorlinText>
        <GorlinIconButton
          iconName={GorlinIcons.Cross}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1}
          accessibilityLabel={t('close')}
          onPress={close}
        />
      </View>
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
    </View>
  );
};

/**
 * The fixed height is the shared layout constant, and the contents spread out evenly within it.
 */
const styles = StyleSheet.create({
  bar: { height: EDIT_LOCATION_BOTTOM_BAR_HEIGHT, justifyContent: 'space-evenly', paddingHorizontal: 16 },
  header: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
});
