import { createSelector } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { RootState } from '@/core/store/types';
import { findStored } from '../items/itemLists';
import { getComputedTrackData } from '../tracks/recording/recordingSelectors';
import { isTrack, type Track } from '../tracks/track';
import type { Place } from './place';
import { getAllNonDeletedPlaces, getAllPlaces } from './placesState';

// Places that belong to a track, or came about on the way.

const namedBy = (item: object | null | undefined, places: Place[]): Place[] => {
  const recorded = item && 'recorded_places' in item ? item.recorded_places : undefined;
  return Array.isArray(recorded) ? places.filter(({ _id }) => _id && recorded.includes(_id)) : [];
};

/** The places that the selected track names as its own. */
export const getSelectedTrackPlaces = createSelector(
  [getAllNonDeletedPlaces, getSelectedItem],
  (places, item) => namedBy(item, places),
);

/**
 * All places of a track: the cloud sends them with it, but the newest ones only once it has heard of them. The user's own are
 * as their list has them: since then they may have been changed, or deleted on another device.
 */
export const getPlacesOfTrack = createSelector(
  [getAllPlaces, (_state: RootState, track?: Track) => track],
  (places, track): Place[] => {
    const sent = (track?.places ?? []).map((place) => findStored(places, place) ?? place);
    const others = namedBy(track, places).filter((place) => !findStored(sent, place));
    return [...sent, ...others].filter(({ deleted }) => !deleted);
  },
);

/** Those made in the seconds before a moment, that moment itself left out. */
const madeBefore = (places: Place[], end: number, seconds: number): Place[] =>
  places.filter(({ created_at }) => {
    const time = Date.parse(created_at ?? '');
    return time > end - seconds * 1000 && time < end;
  });

export const getPlacesRecordedWhileSelectedTrack = createSelector(
  [getAllPlaces, getSelectedItem],
  (places, track): Place[] =>
    isTrack(track) ? madeBefore(places, Date.parse(track.created_at ?? ''), track.duration ?? 0) : [],
);

/** Those of a recording that was stopped and waits to be saved. */
export const getNewTrackPlaces = createSelector(
  [getAllNonDeletedPlaces, getComputedTrackData],
  (places, recorded): Place[] =>
    recorded ? madeBefore(places, Date.parse(recorded.client_timestamp), recorded.duration) : [],
);
