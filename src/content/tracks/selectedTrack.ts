import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { RootState } from '@/core/store/types';
import { isTrack, type Track } from './track';
import { getLorvex, getLorvexStructure } from './tracksState';
import { getLorvexDownloadedPercentage } from './trip/tripFiles';

export const getSelectedTrack = (state: RootState): Track | undefined => {
  const item = getSelectedItem(state);
  return isTrack(item) ? item : undefined;
};

const getSelectedTripId = (state: RootState) => getSelectedTrack(state)?.sensor_data?.tripId;

/** What the trip's table holds; absent before that was asked for. */
export const getSelectedStructure = (state: RootState) => {
  const tripId = getSelectedTripId(state);
  return tripId === undefined ? undefined : getLorvexStructure(state, tripId);
};

/** How much of the selected trip is in the database, in percent. */
export const getParsingPercentage = (state: RootState): number => {
  const tripId = getSelectedTripId(state);
  return tripId === undefined ? 0 : getLorvexDownloadedPercentage(getLorvex(state, tripId));
};

/** Whether a sailing processor measured more on this track than there is on the phone. */
export const getIsStillDownloading = (state: RootState) =>
  getSelectedTripId(state) !== undefined && Math.round(getParsingPercentage(state)) < 100;
