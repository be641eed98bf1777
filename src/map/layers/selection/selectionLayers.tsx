/*
 * Decides from the state which marks of a selection are on the chart: the selection itself, the
 * inspector's pointer and the halo. Each entry pairs a test on the state with a component that
 * draws. The tests lean on each other, so that an inspected point or a highlighted neighbour
 * doesn't get the plain selection mark as well.
 */
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import {
  INSPECTOR_MODES,
  isDataManagementMode,
  PLACES_EDIT_MODES,
  ROUTES_EDIT_MODES,
} from '@/chart/modes/rootModes';
import { isPointSelected } from '@/chart/selection/selectedItem';
import { getHighlightedNearbyItem, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getIsAutoRouteModeEnabled } from '@/content/routes/autoRoute/autoRouteActions';
import { getIsMeasureDistanceActive } from '@/content/routes/measureDistance/measureDistanceMode';
import { getSelectedTrackProperty } from '@/content/tracks/tracksState';
import { SelectionHighlightSource } from './SelectionHighlightSource';
import { SelectionSource } from './SelectionSource';
import { TelvarMiniInspectorSelectionSource } from './TelvarMiniInspectorSelectionSource';

export const selectionLayer: ChartLayer = {
  key: 'selection',
  // All conditions must hold. A selected route stays marked in an inspector, while a point there
  // is left to the inspector's own layer; measuring, automatic routing and the edit modes hide the
  // mark for both.
  isDrawn: (state) => {
    const item = getSelectedItem(state);
    return (
      item !== null &&
      !getHighlightedNearbyItem(state) &&
      !getIsAutoRouteModeEnabled(state) &&
      !getIsMeasureDistanceActive(state) &&
      !(isInMode(state, INSPECTOR_MODES) && isPointSelected(item)) &&
      !isInMode(state, [...PLACES_EDIT_MODES, ...ROUTES_EDIT_MODES])
    );
  },
  Layer: ({ color }) => {
    const selectedItem = useSelector(getSelectedItem);
    const overlayRootMode = useSelector(getMapOverlayRootMode);
    const selectedTrackProperty = useSelector(getSelectedTrackProperty);
    // The item is read again here and may be null, so the check guards the component, which takes
    // its geometry apart at once.
    return (
      selectedItem && <SelectionSource {...{ selectedItem, color, selectedTrackProperty, overlayRootMode }} />
    );
  },
};

export const miniInspectorLayer: ChartLayer = {
  key: 'miniInspector',
  // This lets routes in too; the component itself draws nothing for them.
  isDrawn: (state) => isInMode(state, INSPECTOR_MODES) && getSelectedItem(state) !== null,
  Layer: () => {
    const selectedItem = useSelector(getSelectedItem);
    return selectedItem && <TelvarMiniInspectorSelectionSource selectedItem={selectedItem} />;
  },
};

export const highlightLayer: ChartLayer = {
  key: 'highlight',
  // No item is asked for here, as the component returns null when there is nothing to highlight.
  isDrawn: (state) => isInMode(state, INSPECTOR_MODES) || isDataManagementMode(getMapOverlayRootMode(state)),
  Layer: SelectionHighlightSource,
};
