/*
 * Draws the square in which an area is chosen, shades the map around it and, when the map is too
 * far out, changes the colours and adds a message. It keeps no state: the position follows from
 * the surface, through the functions that also turn the frame into bounds.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinInfoBox, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import { OFFLINE_CHARTS } from '../offlinePack';
import { getDownloadAreaSize, getMarginLeft, getMarginTop, type Surface } from '../selectionFrame';

const { MAP_PADDING } = OFFLINE_CHARTS;

/** Shows on the map what would be downloaded. Touches go through to the map. */
export const SelectionFrame = ({ surface, isTooFar }: { surface: Surface; isTooFar: boolean }) => {
  const { theme } = useGorlinTheme();
  const { BrandPrincipleDefault, NegativeTranslucentDefault, UITranslucentDefaultPressed, UI1Default } =
    theme.gorlinChips;
  const side = getDownloadAreaSize(surface);
  const [left, top] = [getMarginLeft(surface), getMarginTop(surface)];
  // One view covers the map, and its four borders are the shade; the hole they leave is the
  // square. On a phone of 844 by 390 with 375 covered, left is 446.5 and becomes 447, and right is
  // 39.5 and becomes 40.
  const around = {
    borderColor: isTooFar ? NegativeTranslucentDefault.surface : UITranslucentDefaultPressed.surface,
    // Whole points, up to under the frame: a browser cuts off what is beyond.
    borderTopWidth: Math.ceil(top),
    borderLeftWidth: Math.ceil(left),
    borderRightWidth: Math.ceil(surface.width - left - side),
    borderBottomWidth: Math.ceil(surface.height - top - side),
  };
  // Not rounded, so the line marks the same square that getBoundsFromArea measures.
  const frame = {
    left,
    top,
    width: side,
    height: side,
    borderColor: isTooFar ? markColor(theme, 'NegativeDefault') : BrandPrincipleDefault.surface,
  };
  // The message starts to the right of the sheet, which would hide it otherwise.
  return (
    <View style={styles.cover}>
      <View style={[StyleSheet.absoluteFill, around]} />
      <View style={[styles.frame, frame]} />
      {isTooFar ? (
        <View
          style={[
            styles.message,
            { left: surface.covered + MAP_PADDING, backgroundColor: UI1Default.surface },
          ]}
        >
          <GorlinInfoBox color="negative" title={t('download_selection_zoom_unavailable_offline_area')} />
        </View>
      ) : null}
    </View>
  );
};

/**
 * `pointerEvents` on `cover` holds for its children too, the message included.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  frame: { position: 'absolute', borderWidth: 2 },
  message: { position: 'absolute', right: MAP_PADDING, bottom: MAP_PADDING, borderRadius: 12 },
});
