import { setSelectionCamera } from '@/chart/camera/cameraActions';
import { type SelectedItem, VESSEL_TYPES } from '@/chart/selection/selectedItem';
import { updateSelection } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { AppThunk, RootState } from '@/core/store/types';
import { isNumeric } from '@/measures/validators';
import { isRecord } from '@/platform/isRecord';
import { getIsAISEnabled, getIsTrafficEnabled } from './trafficState';

/** What the traffic service last heard of a vessel. */
interface VesselMessage {
  tracking_id: string;
  loc: { lat: number; lon: number };
  boat_name?: string;
  timestamp?: string;
  /** Degrees, and metres per second. */
  heading?: number;
  speed?: number;
  meta?: Record<string, unknown>;
}

const isMessage = (value: unknown): value is VesselMessage =>
  isRecord(value) && isRecord(value.loc) && isNumeric(value.loc.lat) && isNumeric(value.loc.lon);

const toVessel = (message: VesselMessage): SelectedItem => ({
  item_type: VESSEL_TYPES.VESSEL,
  _id: message.tracking_id,
  name: message.boat_name,
  modified_at: message.timestamp,
  geometry: { type: 'Point', coordinates: [message.loc.lon, message.loc.lat] },
  heading: message.heading,
  speed: message.speed,
  details: message.meta ?? {},
});

/** Nothing while the chart shows no vessels at all. */
export const getVesselById = (state: RootState, id?: string): SelectedItem | null => {
  const { radarVessels } = state.radar;
  if (!id || !Array.isArray(radarVessels) || !(getIsTrafficEnabled(state) || getIsAISEnabled(state))) {
    return null;
  }
  const message = radarVessels.filter(isMessage).find(({ tracking_id }) => tracking_id === id);
  return message ? toVessel(message) : null;
};

/** Keeps to the selected vessel when others have moved. One that has gone is no longer selected. */
export const setVesselSelectionCamera = (): AppThunk => (dispatch, getState) => {
  const selected = getSelectedItem(getState());
  if (selected?.item_type === VESSEL_TYPES.VESSEL) {
    const vessel = getVesselById(getState(), selected._id);
    // In place of its last position, which would stay marked on the chart.
    dispatch(updateSelection(vessel && { ...vessel, item_zoom_level: selected.item_zoom_level }, true));
    dispatch(setSelectionCamera());
  }
};
