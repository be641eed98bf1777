import { createSelector } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getComputedTrackData } from '../tracks/recording/recordingSelectors';
import { isTrack } from '../tracks/track';
import type { Place } from './place';
import { getAllNonDeletedPlaces, getAllPlaces } from './placesState';

// Places that belong to a track, or came about on the way.

/** The places that the selected track names as its own. */
export const getSelectedTrackPlaces = createSelector(
  [getAllNonDeletedPlaces, getSelectedItem],
  (places, item): Place[] => {
    const recorded = item && 'recorded_places' in item ? item.recorded_places : undefined;
    return Array.isArray(recorded) ? places.filter(({ _id }) => _id && recorded.includes(_id)) : [];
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
