import { StyleSheet, View } from 'react-native';
import { GorlinInfoBox, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import { getDownloadAreaSize, getMarginLeft, getMarginTop, type Surface } from '../selectionFrame';

/** Shows on the map what would be downloaded. Touches go through to the map. */
export const SelectionFrame = ({ surface, isTooFar }: { surface: Surface; isTooFar: boolean }) => {
  const { theme } = useGorlinTheme();
  const { BrandPrincipleDefault, NegativeTranslucentDefault, UITranslucentDefaultPressed } =
    theme.gorlinChips;
  const side = getDownloadAreaSize(surface);
  const [left, top] = [getMarginLeft(surface), getMarginTop(surface)];
  const around = {
    borderColor: isTooFar ? NegativeTranslucentDefault.surface : UITranslucentDefaultPressed.surface,
    borderTopWidth: top,
    borderLeftWidth: left,
    borderRightWidth: surface.width - left - side,
    borderBottomWidth: surface.height - top - side,
  };
  const frame = {
    left,
    top,
    width: side,
    height: side,
    borderColor: isTooFar ? markColor(theme, 'NegativeDefault') : BrandPrincipleDefault.surface,
  };
  return (
    <View style={styles.cover}>
      <View style={[StyleSheet.absoluteFill, around]} />
      <View style={[styles.frame, frame]} />
      {isTooFar ? (
        <GorlinInfoBox
          color="negative"
          title={t('download_selection_zoom_unavailable_offline_area')}
          containerStyle={styles.message}
        />
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  frame: { position: 'absolute', borderWidth: 2 },
  message: { position: 'absolute', left: 16, right: 16, bottom: 16 },
});
