/*
 * Puts a start and an end symbol on the selected route or track. One table holds the id, style and
 * position of both edges; the features and the layers are both built from it, so they match by id.
 * The chart layer at the bottom decides from the state whether this is drawn and passes the
 * selected item on.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode, isTypeSelected } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getIconSize } from '@/chart/layers/layerStyles';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';

const edgeStyle = (iconImage: string) => ({
  iconImage,
  iconSize: getIconSize('large'),
  iconAllowOverlap: true,
  textOptional: true,
});

/** The end lies over the start: a round trip shows where it leads to. */
export const ROUTE_EDGE_FEATURES = {
  ID: 'ROUTE_EDGE_FEATURES/ID',
  EDGES: [
    { ID: 'ROUTE_EDGE_FEATURES/START_POINT', STYLE: edgeStyle('start_active'), at: 0 },
    { ID: 'ROUTE_EDGE_FEATURES/END_POINT', STYLE: edgeStyle('end'), at: -1 },
  ],
} as const;
/**
 * The order of the edges is the order of the layers, which puts the end on top.
 */
const { ID, EDGES } = ROUTE_EDGE_FEATURES;

export const edgesToGeojson = ({ geometry, name }: SelectedItem) =>
  collectionOf(
    EDGES.flatMap(({ ID: id, at }) => {
      // For a round trip [10, 59], [11, 59], [10, 59] the indexes 0 and -1 both give [10, 59], so
      // two features share one spot. A point, a missing geometry or an empty line gives undefined
      // and thus no feature.
      const position = geometry?.type === 'LineString' ? geometry.coordinates.at(at) : undefined;
      // The layers' filters compare this id; without it neither layer would find its feature in
      // the shared source.
      return position ? pointFeature(position, { id, name }) : [];
    }),
  );

/** Marks where the selected route or track begins and ends. */
const MapRouteEdgesSource = memo(function MapRouteEdgesSource({
  selectedItem,
}: {
  selectedItem: SelectedItem;
}) {
  const shape = useMemo(() => edgesToGeojson(selectedItem), [selectedItem]);
  return (
    <ShapeSource id={ID} shape={shape}>
      {EDGES.map(({ ID: id, STYLE }) => (
        <MapLayer
          key={id}
          id={id}
          type="symbol"
          minZoomLevel={4}
          filter={['==', ['get', 'id'], id]}
          style={STYLE}
        />
      ))}
    </ShapeSource>
  );
});

export const routeEdgesLayer: ChartLayer = {
  key: 'routeEdges',
  // The route editor is left out even while a route is selected.
  isDrawn: (state) =>
    isTypeSelected(state, [ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK, TRACK_TYPES.SAVED_TRACK]) &&
    !isInMode(state, [ROOT_MODE.ROUTE_EDITOR]),
  Layer: () => {
    const selectedItem = useSelector(getSelectedItem);
    return selectedItem && <MapRouteEdgesSource selectedItem={selectedItem} />;
  },
};
