import { toSelectedItem } from '@/chart/selection/selectedItem';
import { measuredRead, renewSelectedItem } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { AppThunk, RootState } from '@/core/store/types';
import { findStored } from '../items/itemLists';
import { wholeTrack } from './measured/wholeTrack';
import { isTrack, type Track } from './track';
import { getLorvex, getLorvexStructure } from './tracksState';
import { getLorvexDownloadedPercentage } from './trip/tripFiles';

export const getSelectedTrack = (state: RootState): Track | undefined => {
  const item = getSelectedItem(state);
  return isTrack(item) ? item : undefined;
};

/** A track that was selected when something opened, as the list has it now. */
export const getTrackOfNow = (state: RootState, track?: Track) =>
  track && (findStored(state.tracks.tracks, track) ?? track);

/** Shows the selected track as the list has it now. */
export const renewSelectedTrack = (): AppThunk => (dispatch, getState) => {
  const shown = getSelectedItem(getState());
  const track = isTrack(shown) && findStored(getState().tracks.tracks, shown);
  if (track) {
    dispatch(renewSelectedItem({ ...toSelectedItem(track), item_zoom_level: shown.item_zoom_level }));
  }
};

/** Brings all that was measured along a selected track: of a long one the list has a part. */
export const readSelectedTrack =
  (track: Track): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { measured: name } = track;
    if (name) {
      const { geometry, speed_distribution } = toSelectedItem(await wholeTrack(track));
      dispatch(measuredRead({ name, geometry, speed_distribution }));
    }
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
