import { memo } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { layerContainerState } from './layerContainerState';
import { drawLayers } from './layerRows';

/** The application's own data on the chart, each kind where the present mode wants it. */
export const LayersContainer = memo(function LayersContainer({ mapColor }: { mapColor: string }) {
  const state = useSelector(layerContainerState, shallowEqual);
  return drawLayers({ ...state, color: mapColor });
});
