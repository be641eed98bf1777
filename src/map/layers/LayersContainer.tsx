import { memo } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import { LAYER_ROWS } from './layerRows';

export const getDrawnLayers = (state: RootState) =>
  LAYER_ROWS.filter(({ isDrawn }) => isDrawn?.(state) ?? true);

/** The application's own data on the chart, each kind where the present mode wants it. */
export const LayersContainer = memo(function LayersContainer({ mapColor }: { mapColor: string }) {
  return useSelector(getDrawnLayers, shallowEqual).map(({ key, Layer }) => (
    <Layer key={key} color={mapColor} />
  ));
});
