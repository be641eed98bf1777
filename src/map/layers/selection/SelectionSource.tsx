import { memo, useMemo } from 'react';
import { collectionOf } from '@/chart/layers/features';
import { selectionLine } from '@/chart/layers/layerStyles';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { InRow, MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { isTrack } from '@/content/tracks/track';
import { geometryFeature } from './selectionShapes';
import { getGradientLineStyleByParam } from './trackGradient';

/** Of the pin, or of the line. */
export const SELECTION_SOURCE_ID = 'SELECTION';

const POINT_SELECTION: MapLayerStyle = {
  iconImage: 'selected',
  iconAllowOverlap: true,
  iconIgnorePlacement: true,
  iconSize: 0.9,
  iconOffset: [0, -19],
};

interface Props {
  selectedItem: SelectedItem;
  color: string;
  selectionWidth?: number;
  /** What the graph of a track shows. */
  selectedTrackProperty?: string;
  overlayRootMode: RootMode;
}

const samplesOf = (item: SelectedItem) =>
  'speed_distribution' in item && Array.isArray(item.speed_distribution)
    ? item.speed_distribution
    : undefined;

/** Marks the selected item: a pin on a point, a broad line under a route. An open track tells where it was fast. */
export const SelectionSource = memo(function SelectionSource({
  selectedItem,
  color,
  selectionWidth,
  selectedTrackProperty = 'speed',
  overlayRootMode,
}: Props) {
  const { geometry } = selectedItem;
  const isInspected = overlayRootMode === ROOT_MODE.FULL_INSPECTOR;
  const shape = useMemo(() => geometry && collectionOf([geometryFeature(geometry)]), [geometry]);
  const lineStyle = useMemo(
    () => ({
      ...selectionLine(color, selectionWidth),
      ...(isInspected && getGradientLineStyleByParam(samplesOf(selectedItem), selectedTrackProperty, color)),
    }),
    [color, selectionWidth, isInspected, selectedItem, selectedTrackProperty],
  );
  if (!shape) {
    return null;
  }
  const row = isTrack(selectedItem) ? 'selectedTrack' : 'selectedRoute';
  return (
    <ShapeSource id="SELECTION_SOURCE" shape={shape} lineMetrics>
      {geometry?.type === 'Point' ? (
        <MapLayer key="point" id={SELECTION_SOURCE_ID} type="symbol" style={POINT_SELECTION} />
      ) : (
        // Other layers under the same name: they don't turn into each other, and a phone's map keeps a gradient for good.
        <InRow key={`${row} ${'lineGradient' in lineStyle}`} row={row}>
          <MapLayer id={SELECTION_SOURCE_ID} type="line" style={lineStyle} />
        </InRow>
      )}
    </ShapeSource>
  );
});
