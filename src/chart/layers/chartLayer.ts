import type { ComponentType } from 'react';
import type { RootState } from '@/core/store/types';
import { getMapOverlayRootMode } from '../modes/overlayState';
import type { RootMode } from '../modes/rootModes';
import { getSelectedItem } from '../selection/selectionSelectors';

/** Something of ours that is drawn on the chart. `src/map/layers/layerRows.ts` lists all of it, the lowest first. */
export interface ChartLayer {
  key: string;
  /** Asked at every change of the store. Without it, the layer is always there. */
  isDrawn?: (state: RootState) => boolean;
  /** A `ShapeSource` with its `MapLayer`s. `color` is the mode of the chart's colours. */
  Layer: ComponentType<{ color: string }>;
}

export const isInMode = (state: RootState, modes: readonly RootMode[]) =>
  modes.includes(getMapOverlayRootMode(state));
export const isTypeSelected = (state: RootState, types: readonly string[]) =>
  types.includes(getSelectedItem(state)?.item_type ?? '');
