import { memo } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { InRow } from '@/chart/view/parts';
import type { RootState } from '@/core/store/types';
import { CHART_LAYERS } from './layerRows';

export const getDrawnLayers = (state: RootState) =>
  CHART_LAYERS.filter(({ isDrawn }) => isDrawn?.(state) ?? true);

/** The application's own data on the chart, each kind where the present mode wants it. */
export const LayersContainer = memo(function LayersContainer({ mapColor }: { mapColor: string }) {
  return useSelector(getDrawnLayers, shallowEqual).map(({ key, Layer }) => (
    <InRow key={key} row={key}>
      <Layer color={mapColor} />
    </InRow>
  ));
});
