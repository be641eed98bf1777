import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { toggleGeolocateMode } from '@/chart/camera/cameraActions';
import { getIsMapMovedByHand, getMapGeolocateMode } from '@/chart/camera/mapSelectors';
import { WEATHER_OVERLAY } from '@/chart/hints/hintKeys';
import { OrvaneHintContainer } from '@/chart/hints/OrvaneHintContainer';
import { toggleMapOverlayLayerSelectorVisible } from '@/chart/modes/overlayActions';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getIsSelectedItemTrack } from '@/chart/selection/selectionSelectors';
import { getIsAlbumLayout, getIsSplitScreenActive, setSplitScreen } from '@/core/deviceState/screen';
import { getEncOnly } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, GorlinIconButton, GorlinIcons } from '@/design';
import { AnchoringMainControl } from '@/features/anchoring/AnchoringHeader';
import { t } from '@/i18n/texts';
import { Compass } from './CameraButtons';
import { OrvaneMapOverlayLayerSelect } from './mapTestIds';
import { OverlayControl } from './OverlayControl';
import { WeatherOverlayDropdown } from './WeatherOverlayDropdown';

/** Between the controls and the edge of the screen. */
export const MAP_WRAPPER_SCREEN_GAP = 8;

/** The way to the weather on the chart, with a hint for newcomers. */
const WeatherControl = () => (
  <View style={styles.weather}>
    <OrvaneHintContainer config={WEATHER_OVERLAY} hintBoxStyles={styles.hintBox}>
      <OverlayControl mode={ROOT_MODE.WIND_OVERLAY} />
    </OrvaneHintContainer>
  </View>
);

/** By itself, as it follows every fix of the position. */
const CompassControl = () => {
  const dispatch = useAppDispatch();
  return (
    <Compass
      camera={useSelector(getCamera)}
      geolocateMode={useSelector(getMapGeolocateMode)}
      // A chart that follows the boat hardly ever rests.
      isRegionChanging={useSelector(getIsMapMovedByHand)}
      onPress={() => dispatch(toggleGeolocateMode())}
    />
  );
};

/** The column at the right of the chart. */
export const OrvaneMapOverlayControlTopWrapper = () => {
  const dispatch = useAppDispatch();
  const isSplitScreenActive = useSelector(getIsSplitScreenActive);
  const hasRoomForTwo = useSelector(getIsAlbumLayout);
  const isEncOnly = useSelector(getEncOnly) ?? false;
  const isWeatherShown = useSelector(getMapOverlayRootMode) === ROOT_MODE.WIND_OVERLAY;
  const isTrackSelected = useSelector(getIsSelectedItemTrack);

  return (
    <View style={styles.column}>
      {isWeatherShown ? <WeatherOverlayDropdown style={styles.weatherType} /> : null}
      <View style={styles.layers}>
        <GorlinIconButton
          iconName={GorlinIcons.Layers}
          color={ButtonColor.UI1}
          hasBadge={isEncOnly}
          accessibilityLabel={t('map_settings_map_layers')}
          testID={OrvaneMapOverlayLayerSelect.LAYERS_BUTTON}
          onPress={() => dispatch(toggleMapOverlayLayerSelectorVisible({ segmentEvent: true }))}
        />
      </View>
      {isTrackSelected ? null : <WeatherControl />}
      <View style={styles.anchoring}>
        <AnchoringMainControl />
      </View>
      {hasRoomForTwo ? (
        <GorlinIconButton
          iconName={GorlinIcons.Layout}
          color={ButtonColor.UI1}
          containerStyle={styles.splitScreen}
          accessibilityLabel={t('show_two_maps')}
          onPress={() => dispatch(setSplitScreen(!isSplitScreenActive))}
        />
      ) : null}
      <CompassControl />
    </View>
  );
};

const styles = StyleSheet.create({
  column: {
    alignItems: 'flex-end',
    height: 350,
    marginHorizontal: MAP_WRAPPER_SCREEN_GAP,
    pointerEvents: 'box-none',
  },
  // What opens beside a button lies over the buttons below it.
  layers: { zIndex: 3 },
  weather: { zIndex: 2 },
  weatherType: { right: 56, marginTop: 9 },
  // At the edge of the screen there is room to the left only.
  hintBox: { left: 'auto', right: 0, zIndex: 3, flexDirection: 'row-reverse' },
  anchoring: { marginTop: 12 },
  splitScreen: { marginTop: 12 },
});
