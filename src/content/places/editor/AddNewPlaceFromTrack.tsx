/*
 * Lets the user move the chart under a fixed point and take that point as a new place of the
 * selected track. On opening, the chart is brought to the edited place. There are two ways out,
 * back or taking the point, and both switch the selection camera on again.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setSelectionCamera } from '@/chart/camera/cameraActions';
import { getMapIsRegionChanging } from '@/chart/camera/mapSelectors';
import { EDIT_LOCATION_FROM_TRACK_BOTTOM_BAR_HEIGHT } from '@/chart/modes/layout';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { ChoosePointBar, PointPosition, useMovingCenter } from '@/chart/view/choosePoint';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { navigateBackToTrackScreen, setPlaceFromTrackAndGoBack } from './trackPlaceFlow';
import { showEditedPlace } from './updateMapCamera';

/** Points, with the name of the track. */
const TITLE_HEIGHT = 130;

/** Takes the middle of the chart for a new place of the selected track. */
export const AddNewPlaceFromTrack = () => {
  const dispatch = useAppDispatch();
  // Nothing may be selected, in which case the bar has no subtitle and the next screen gets none
  // either.
  const trackName = useSelector(getSelectedItem)?.name;
  useEffect(() => {
    dispatch(showEditedPlace());
  }, [dispatch]);
  // Leaves without a place: the state returns to the track first, and then the screen for adding
  // places opens with the track's name.
  const goBack = () => {
    dispatch(setSelectionCamera(true));
    dispatch(navigateBackToTrackScreen());
    navigationUtils.navigate('TrackAddPlacesScreen', { subtitle: trackName });
  };
  // Needs no navigation of its own, since the dispatched action also goes back.
  const take = () => {
    dispatch(setPlaceFromTrackAndGoBack());
    dispatch(setSelectionCamera(true));
  };

  // The hooks written inside the markup run on every render, so these elements mustn't be put
  // behind a condition. The button is disabled while the chart moves, so a point can't be taken
  // halfway through a movement.
  return (
    <ChoosePointBar
      height={EDIT_LOCATION_FROM_TRACK_BOTTOM_BAR_HEIGHT}
      titleHeight={TITLE_HEIGHT}
      title={t('add_place')}
      subtitle={trackName}
      onBack={goBack}
    >
      <View style={styles.row}>
        <GorlinText variant={TextVariant.BodyRegular} style={styles.label}>
          {t('coordinates')}
        </GorlinText>
        <PointPosition position={useMovingCenter()} />
      </View>
      <GorlinButton
        text={t('set_at_this_point')}
        shape={ButtonTextShape.Lozenge}
        disabled={useSelector(getMapIsRegionChanging)}
        onPress={take}
      />
    </ChoosePointBar>
  );
};

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' }, label: { flex: 1 } });
