import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getEncOnly } from '@/account/accountSelectors';
import { getIsAlbumLayout, getIsSplitScreenActive, setSplitScreen } from '@/app/deviceState/screen';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { ButtonColor, GorlinIconButton, GorlinIcons } from '@/design';
import { OrvaneMapOverlayLayerSelect } from '@/ui/testIds/mapOverlays';
import { getCamera } from '../model/camera';
import { toggleGeolocateMode } from '../model/cameraActions';
import { getMapGeolocateMode, getMapIsRegionChanging } from '../model/mapSelectors';
import { toggleMapOverlayLayerSelectorVisible } from '../overlay/overlayActions';
import { Compass } from './Compass';

/** Between the controls and the edge of the screen. */
export const MAP_WRAPPER_SCREEN_GAP = 8;

/** The column at the right of the chart. The weather overlay and the anchor alarm get their buttons here. */
export const OrvaneMapOverlayControlTopWrapper = () => {
  const dispatch = useAppDispatch();
  const camera = useSelector(getCamera);
  const geolocateMode = useSelector(getMapGeolocateMode);
  const isRegionChanging = useSelector(getMapIsRegionChanging);
  const isSplitScreenActive = useSelector(getIsSplitScreenActive);
  const hasRoomForTwo = useSelector(getIsAlbumLayout);
  const isEncOnly = useSelector(getEncOnly) ?? false;

  return (
    <View style={styles.column}>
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
      {hasRoomForTwo ? (
        <GorlinIconButton
          iconName={GorlinIcons.Layout}
          color={ButtonColor.UI1}
          containerStyle={styles.splitScreen}
          accessibilityLabel={t('show_two_maps')}
          onPress={() => dispatch(setSplitScreen(!isSplitScreenActive))}
        />
      ) : null}
      <Compass
        camera={camera}
        geolocateMode={geolocateMode}
        isRegionChanging={isRegionChanging}
        onPress={() => dispatch(toggleGeolocateMode())}
      />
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
  layers: { zIndex: 3 },
  splitScreen: { marginTop: 12 },
});
