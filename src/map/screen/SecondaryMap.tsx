import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onSecondMapWillChange } from '@/chart/camera/cameraActions';
import { setLocalMapMetadataForPoint } from '@/chart/depthAtPoint/mapMetadata';
import { LEFT_MAP_WIDTH } from '@/chart/modes/layout';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getNonSelectableFeatures, toMapFeatures } from '@/chart/selection/mapFeatures';
import { BaseMapView, type BaseMapViewProps } from '@/chart/view/BaseMapView';
import type { OnMetadata } from '@/chart/view/usePresses';
import { store } from '@/core/store/holder';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { PaperSnackbar } from '@/ui/paper';
import { MODES_WITHOUT_METADATA } from './pressRouting';

/** Keeps what the chart has there, for whoever asks about the same place. */
const keepMetadata: OnMetadata = (found, position) => {
  const { dispatch, getState } = store();
  if (!MODES_WITHOUT_METADATA.includes(getMapOverlayRootMode(getState()))) {
    dispatch(setLocalMapMetadataForPoint(getNonSelectableFeatures(toMapFeatures(found)), position));
  }
};

const endFollowing = (region: MapRegionEvent) => {
  store().dispatch(onSecondMapWillChange(region));
};
const ignore = () => {};

/** The map at the left of the split screen, one zoom level farther away. It selects nothing. */
export const SecondaryMap = ({ camera, children, ...props }: BaseMapViewProps & { children?: ReactNode }) => {
  const [isHintShown, setIsHintShown] = useState(false);
  const farther = camera && { ...camera, zoom: (camera.zoom ?? 0) - 1 };
  const explain = () => setIsHintShown(platform().device.os !== 'android');
  return (
    <View style={styles.map}>
      <BaseMapView
        {...props}
        camera={farther}
        splitScreenMap
        showLoadingScreen
        onRegionWillChange={endFollowing}
        // The makers of its chart are named only to whoever hears where it has come to rest.
        onRegionDidChange={ignore}
        onPress={ignore}
        onPressMetadata={keepMetadata}
        onLongPress={explain}
        onLongPressMetadata={keepMetadata}
      >
        {children}
      </BaseMapView>
      <View style={styles.snackbar}>
        <PaperSnackbar visible={isHintShown} onDismiss={() => setIsHintShown(false)}>
          {t('long_press_at_right_hand_only')}
        </PaperSnackbar>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  map: { width: LEFT_MAP_WIDTH },
  // Above the bar or the half-open sheet that stands over this map.
  snackbar: { ...StyleSheet.absoluteFill, bottom: 265, pointerEvents: 'box-none' },
});
