/*
 * Lays a halo on the highlighted items: a circle on points, a bordered line along lines. A
 * memoized selector picks the items, the first of them settles the geometry type, and the items of
 * that type go into one source. The point and line layers share one id, so only one kind is drawn
 * at a time.
 */
import { createSelector } from '@reduxjs/toolkit';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { collectionOf } from '@/chart/layers/features';
import { getColor } from '@/chart/mapColors';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getHighlightedNearbyItem, getSelectedItems } from '@/chart/selection/selectionSelectors';
import { InRow, MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { geometryFeature } from './selectionShapes';

/** The neighbour that the user points at; without one, what is ticked in a list. */
const getHighlightedItems = createSelector(
  [getHighlightedNearbyItem, getSelectedItems, getMapOverlayRootMode],
  (neighbour, ticked, mode): SelectedItem[] => {
    // A neighbour shuts out the ticked items altogether.
    if (neighbour) {
      return [neighbour];
    }
    // While the mini inspector is open, ticks get no halo; the empty list leads to no type, and
    // the component returns null.
    return mode === ROOT_MODE.MINI_INSPECTOR ? [] : ticked;
  },
);

export const SELECTION_HIGHLIGHT_SOURCE_ID = 'SELECTION_HIGHLIGHT';
export const SELECTION_HIGHLIGHT_SOURCE_BORDER_ID = 'SELECTION_HIGHLIGHT_BORDER';

/**
 * The radius grows evenly from 8 at zoom 4 to 15 at zoom 10, so it is 11.5 at zoom 7, and it stays
 * put outside that range.
 */
const CIRCLE: MapLayerStyle = {
  visibility: 'visible',
  circleRadius: ['interpolate', ['linear'], ['zoom'], 4, 8, 10, 15],
  circleColor: '#1882F9',
  circleOpacity: 0.3,
};
const line = (color: string, width: number): MapLayerStyle => ({
  lineColor: color,
  lineJoin: 'round',
  lineWidth: width,
});

/** A halo on what the user points at or has ticked in a list. */
export const SelectionHighlightSource = memo(function SelectionHighlightSource({ color }: { color: string }) {
  const items = useSelector(getHighlightedItems);
  // The first item decides for the whole list: of a point, a line and another point, the two
  // points are drawn and the line is skipped.
  const type = items[0]?.geometry?.type;
  const shape = useMemo(
    () =>
      collectionOf(
        items.flatMap(({ geometry }) =>
          geometry?.type === type && geometry ? geometryFeature(geometry) : [],
        ),
      ),
    [items, type],
  );
  const styles = useMemo(
    () => ({
      LINESTRING_SELECTION: line(getColor('SELECTION', color), 3),
      LINESTRING_SELECTION_BORDER_LINE: line(getColor('BACKGROUND', color), 6),
    }),
    [color],
  );
  if (!type) {
    return null;
  }
  return (
    <ShapeSource id="SELECTION_HIGHLIGHT_SOURCE" shape={shape}>
      {type === 'Point' ? (
        <MapLayer key="point" id={SELECTION_HIGHLIGHT_SOURCE_ID} type="circle" style={CIRCLE} />
      ) : (
        <InRow row="highlightedLine">
          <MapLayer
            id={SELECTION_HIGHLIGHT_SOURCE_BORDER_ID}
            type="line"
            style={styles.LINESTRING_SELECTION_BORDER_LINE}
          />
          <MapLayer id={SELECTION_HIGHLIGHT_SOURCE_ID} type="line" style={styles.LINESTRING_SELECTION} />
        </InRow>
      )}
    </ShapeSource>
  );
});
