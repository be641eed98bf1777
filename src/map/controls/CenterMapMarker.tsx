import cursorReticle from '@assets/mapImages/CursorReticle.png';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { computeMapContentInset } from '@/chart/camera/insets';
import { getBottomSheetOffset } from '@/chart/modes/bottomSheetState';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getIsLandscape } from '@/core/deviceState/screen';
import { type GorlinTheme, useGorlinTheme } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { OrvanePlacesEdit } from '@/ui/testIds/places';

/** Of the picture, in points. */
const RETICLE = 58;

const stylesOf = perTheme(({ gorlinChips }: GorlinTheme) => {
  const line = { backgroundColor: gorlinChips.UI1Default.on, opacity: 0.6 };
  return StyleSheet.create({
    area: { position: 'absolute', alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
    row: { flexDirection: 'row', alignItems: 'center' },
    reticle: { width: RETICLE, height: RETICLE },
    horizontal: { ...line, width: 32, height: 2 },
    vertical: { ...line, width: 2, height: 32 },
  });
});

/** Marks the middle of the free part of the chart, which the user moves under it. */
export const CenterMapMarker = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  const rootMode = useSelector(getMapOverlayRootMode);
  const sheetHeight = useSelector(getBottomSheetOffset);
  // By the same numbers as the camera, or another spot than the marked one would be taken.
  const [top, right, bottom, left] = computeMapContentInset(
    useSelector(getIsLandscape),
    rootMode,
    sheetHeight,
  );
  return (
    <View style={[styles.area, { top, right, bottom, left }]}>
      <View style={styles.vertical} />
      <View style={styles.row}>
        <View style={styles.horizontal} />
        <Image source={cursorReticle} style={styles.reticle} testID={OrvanePlacesEdit.COORDINATES_BUTTON} />
        <View style={styles.horizontal} />
      </View>
      <View style={styles.vertical} />
    </View>
  );
};
