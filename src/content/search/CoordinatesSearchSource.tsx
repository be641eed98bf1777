/*
 * Draws the position held by the coordinate search on the chart, as a symbol once it is a point
 * and as a line otherwise. The store gives the typed halves, the kind follows from them, and the
 * shape is built from both. The layer entry at the end pairs the component with the condition for
 * drawing it.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getSearchedCoordinates } from '@/chart/coordinateSearch/searchByCoordinatesState';
import {
  getGeojsonShape,
  getSelectionType,
  POINT_SELECTION_TYPE,
} from '@/chart/coordinateSearch/searchedPosition';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { selectionLine } from '@/chart/layers/layerStyles';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';

const POINT_SELECTION: MapLayerStyle = {
  iconImage: 'CursorReticle',
  iconAllowOverlap: true,
  iconSize: 0.9,
};

/** The position that is being typed; the parallel or meridian as long as one half of it is missing. */
export const CoordinatesSearchSource = memo(function CoordinatesSearchSource({ color }: { color: string }) {
  const searched = useSelector(getSearchedCoordinates);
  const kind = getSelectionType(searched);
  const { latitude, longitude } = searched;
  // The two halves are dependencies by value, so a new object in the store with equal numbers
  // keeps the same shape.
  const shape = useMemo(() => getGeojsonShape({ latitude, longitude }, kind), [latitude, longitude, kind]);
  const lineStyle = useMemo(() => selectionLine(color), [color]);
  // Hooks stand above this return because React needs them called in the same order on each
  // render.
  if (!shape) {
    return null;
  }
  const isPoint = kind === POINT_SELECTION_TYPE;
  return (
    <ShapeSource id="COORDINATE_SEARCH_SOURCE" shape={shape}>
      <MapLayer
        // The two kinds are different layers under one name.
        key={kind}
        id="COORDINATE_SEARCH_INDICATOR"
        type={isPoint ? 'symbol' : 'line'}
        style={isPoint ? POINT_SELECTION : lineStyle}
      />
    </ShapeSource>
  );
});

export const coordinatesSearchLayer: ChartLayer = {
  key: 'coordinatesSearch',
  // Hidden in this one mode, drawn in the others.
  isDrawn: (state) => !isInMode(state, [ROOT_MODE.ROUTE_EDIT_LOCATION_SBC]),
  Layer: CoordinatesSearchSource,
};
