import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/app/texts';
import { platform } from '@/platform';
import { PaperSnackbar } from '@/ui/paper';
import { SIDE_BAR_WIDTH } from '../overlay/layout';
import { BaseMapView, type BaseMapViewProps } from '../view/BaseMapView';

/** Of the second map. */
export const LEFT_MAP_WIDTH = 450;

/** The map at the left of the split screen, one zoom level farther away. It selects nothing. */
export const SecondaryMap = ({ camera, children, ...props }: BaseMapViewProps & { children?: ReactNode }) => {
  const [isHintShown, setIsHintShown] = useState(false);
  const farther = camera && { ...camera, zoom: (camera.zoom ?? 0) - 1 };
  const explain = () => setIsHintShown(platform().device.os !== 'android');
  return (
    <BaseMapView
      {...props}
      camera={farther}
      splitScreenMap
      showLoadingScreen
      style={styles.map}
      onLongPress={explain}
    >
      {children}
      <View style={styles.snackbar}>
        <PaperSnackbar visible={isHintShown} onDismiss={() => setIsHintShown(false)}>
          {t('long_press_at_right_hand_only')}
        </PaperSnackbar>
      </View>
    </BaseMapView>
  );
};

const styles = StyleSheet.create({
  map: { flex: 0, width: LEFT_MAP_WIDTH },
  snackbar: { flex: 1, marginLeft: SIDE_BAR_WIDTH + 80, marginRight: 80, pointerEvents: 'box-none' },
});
