/*
 * Marks an inspected item with a reticle and, once the boat's position is known, a dotted line
 * between the two. The item's type and speed tell whether it is a route or track, which gets no
 * mark here; otherwise its coordinates are checked and turned into one collection. Two layers then
 * draw from that single source.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getColor } from '@/chart/mapColors';
import { MiniInspectorSelectionType } from '@/chart/selection/chartItem';
import { isValidPositionPoints } from '@/chart/selection/chartObjects';
import { getMiniInspectorSelectionType } from '@/chart/selection/knownItems';
import { POINT_TYPE } from '@/chart/selection/mapFeatures';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { getValidLocation } from '@/core/location/locationState';
import { pointWithWay } from './selectionShapes';

/**
 * The offset is multiplied by the icon size: 29 times 0.64 puts the bottom of the icon about 18.6
 * pixels below the point.
 */
const MINI_INSPECTOR_POINT: MapLayerStyle = {
  iconImage: 'CursorReticle',
  iconIgnorePlacement: true,
  iconAllowOverlap: true,
  iconAnchor: 'bottom',
  iconSize: 0.64,
  iconOffset: [0, 29],
};
/** Dashes shorter than their round ends look like a row of dots. */
const MINI_INSPECTOR_ROUTE_LINE: MapLayerStyle = {
  lineColor: getColor('ROUTE_OUTLINE'),
  lineJoin: 'round',
  lineCap: 'round',
  lineDasharray: [0.05, 1.3],
  lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 5, 17, 11],
  lineRoundLimit: 0.2,
};

const LINES = [MiniInspectorSelectionType.Route, MiniInspectorSelectionType.Track];
/**
 * The source can hold the line as well as the point. Without this filter the symbol layer would
 * set a reticle on the line too.
 */
const IS_POINT = ['==', ['get', 'type'], POINT_TYPE];

/** Points out what an inspector shows, and the way there from the boat. */
export const TelvarMiniInspectorSelectionSource = memo(function MiniInspectorSelection({
  selectedItem: { item_type, speed, geometry },
}: {
  selectedItem: SelectedItem;
}) {
  const boat = useSelector(getValidLocation);
  const kind = getMiniInspectorSelectionType(item_type, speed);
  // An unknown kind counts as no line, so such an item still gets its mark if its coordinates are
  // valid.
  const isLine = kind !== undefined && LINES.includes(kind);
  const point = geometry?.coordinates;
  // The boat is among the dependencies because the way must follow it; without a boat the shape
  // holds the point alone.
  const shape = useMemo(
    () => (!isLine && isValidPositionPoints(point) ? pointWithWay(point, POINT_TYPE, boat) : undefined),
    [isLine, point, boat],
  );
  return shape ? (
    <ShapeSource id="MINI_INSPECTOR_SOURCE" shape={shape}>
      <MapLayer id="MINI_INSPECTOR_ROUTE_LINE" type="line" style={MINI_INSPECTOR_ROUTE_LINE} />
      <MapLayer id="MINI_INSPECTOR_POINT" type="symbol" filter={IS_POINT} style={MINI_INSPECTOR_POINT} />
    </ShapeSource>
  ) : null;
});
