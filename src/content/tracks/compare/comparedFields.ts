import type { RootState } from '@/core/store/types';
import { phoneProperties, tripProperties } from '../graph/properties';
import { getIsStillDownloading, getSelectedStructure, getSelectedTrack } from '../selectedTrack';

/** More of them would be too small to read. */
export const MAX_GRAPHS_TO_COMPARE = 3;

const lorvexDefaultDataToCompare = ['Boat_Speed', 'True_Wind_Angle', 'True_Wind_Direction'];
const nonLorvexDefaultDataToCompare = ['speed', 'wind', 'waves', 'depth', 'tide', 'waterTemp'];

/** What is compared until the user chooses: what matters most, as far as the track has it. */
export const firstFieldsToCompare = (state: RootState): string[] => {
  const track = getSelectedTrack(state);
  if (!track) {
    return [];
  }
  const structure = getSelectedStructure(state);
  if (!track.sensor_data) {
    const offered = phoneProperties(track).map(({ value }) => value);
    return nonLorvexDefaultDataToCompare
      .filter((field) => offered.includes(field))
      .slice(0, MAX_GRAPHS_TO_COMPARE);
  }
  if (!structure || getIsStillDownloading(state)) {
    return lorvexDefaultDataToCompare;
  }
  const offered = tripProperties(structure).map(({ value }) => value);
  const preferred = lorvexDefaultDataToCompare.filter((field) => offered.includes(field));
  return [...new Set([...preferred, ...offered])].slice(0, MAX_GRAPHS_TO_COMPARE);
};
