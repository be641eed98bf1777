/*
 * Shows a bar from which the user adds a place to the selected track, with the coordinates of the
 * chart's middle following as the chart moves. Confirming doesn't pass on the coordinates shown
 * here: setPlaceFromTrackAndGoBack reads the middle from the store itself. Going back drops the
 * form's state and returns to the track's screen. Either way the selection camera is switched on
 * last or nearly so, because the chart must stay put until the position has been read.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setSelectionCamera } from '@/chart/camera/cameraActions';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { mapEvents } from '@/chart/mapEvents';
import { EDIT_LOCATION_FROM_TRACK_BOTTOM_BAR_HEIGHT } from '@/chart/modes/layout';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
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
import { i18n, t } from '@/i18n/texts';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { reset } from '../../editPlaceState';
import { showEditedPlace } from '../updateMapCamera';
import { navigateBackToTrackScreen, setPlaceFromTrackAndGoBack } from './trackPlaceFlow';

/** The middle of the chart, also while it moves. */
const useMovingCenter = () => {
  const atRest = useSelector(getRawMapCameraCenter);
  // The selector's value counts only for the first render, as useState ignores later ones. From
  // then on the events alone move the centre.
  const [center, setCenter] = useState(atRest);
  useEffect(() => {
    const listener = mapEvents.addListener('onRegionIsChanging', ({ geometry }) =>
      setCenter(geometry.coordinates),
    );
    return () => {
      // Without this the listener would outlive the component and go on setting its state.
      listener.remove();
    };
  }, []);
  return center;
};

/** Takes the middle of the chart for a new place of the selected track. */
export const AddNewPlaceFromTrack = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const trackName = useSelector(getSelectedItem)?.name;
  // A position has the longitude first, but the texts come back with the latitude first.
  const [latitude, longitude] = localizeCoordinatesUnit(
    useMovingCenter(),
    useSelector(getCoordinatesUnitSetting),
    i18n,
    false,
  );
  useEffect(() => {
    // Besides moving the chart, this stops it from following the boat, which would pull the middle
    // away from the user's choice. While the form has no position, the chart keeps its middle and
    // only the zoom changes.
    dispatch(showEditedPlace());
  }, [dispatch]);
  const goBack = () => {
    dispatch(reset());
    dispatch(setSelectionCamera(true));
    dispatch(navigateBackToTrackScreen());
    navigationUtils.navigate('TrackAddPlacesScreen', { subtitle: trackName });
  };
  const take = () => {
    // Runs synchronously up to its wait for the depth, so the middle is read and the mode changed
    // before the next line touches the camera. A second press finds another mode and returns.
    dispatch(setPlaceFromTrackAndGoBack());
    dispatch(setSelectionCamera(true));
  };

  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <View style={styles.row}>
        <GorlinIconButton
          iconName={GorlinIcons.ChevronLeft}
          mode={ButtonMode.Text}
          color={ButtonColor.Neutral}
          accessibilityLabel={t('back')}
          onPress={goBack}
        />
        <View style={styles.grow}>
          <GorlinText role="heading" variant={TextVariant.Header1} numberOfLines={2}>
            {t('add_place')}
          </GorlinText>
          {trackName ? (
            <GorlinText variant={TextVariant.Label1Regular} numberOfLines={2}>
              {trackName}
            </GorlinText>
          ) : null}
        </View>
      </View>
      <View style={styles.row}>
        <GorlinText variant={TextVariant.BodyRegular} style={styles.grow}>
          {t('coordinates')}
        </GorlinText>
        <View style={styles.position}>
          <GorlinText variant={TextVariant.BodyMedium}>{latitude}</GorlinText>
          <GorlinText variant={TextVariant.BodyMedium}>{longitude}</GorlinText>
        </View>
      </View>
      <GorlinButton text={t('set_at_this_point')} shape={ButtonTextShape.Lozenge} onPress={take} />
    </View>
  );
};

/**
 * The bar's height is fixed by the chart's layout constant, so longer content doesn't make it
 * grow.
 */
const styles = StyleSheet.create({
  bar: {
    height: EDIT_LOCATION_FROM_TRACK_BOTTOM_BAR_HEIGHT,
    justifyContent: 'space-evenly',
    paddingHorizontal: 16,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  position: { alignItems: 'flex-end' },
});
