import { createSelector } from '@reduxjs/toolkit';
import type { LocationRecord } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';

export const getRecordingTrack = ({ recordingTrack }: RootState) => recordingTrack;
export const getIsRecordingEnabled = ({ recordingTrack }: RootState) =>
  Boolean(recordingTrack.startTimestamp);

/** Milliseconds. Positions may come late by less. */
const CLOCK_CHANGE = 120_000;
/** When the recording began, in milliseconds since 1970 by the phone's clock of now: it may have been put right since. */
export const getStartRecordingTimestamp = ({ recordingTrack }: RootState) => {
  const { startTimestamp, clockAhead: { first = 0, newest = first } = {} } = recordingTrack;
  const change = newest - first;
  return startTimestamp && startTimestamp + (Math.abs(change) > CLOCK_CHANGE ? change : 0);
};
export const getTrackingListenerId = ({ recordingTrack }: RootState) => recordingTrack.trackingListenerId;
export const getComputedTrackData = ({ recordingTrack }: RootState) => recordingTrack.computedTrackData;
/** Kilometres since the start. */
export const getRecordedDistance = ({ recordingTrack }: RootState) => recordingTrack.distance;

/** Where the boat has been since the start, oldest first, in pieces of which only the last one changes. */
export const getRecordedPieces = ({ recordingTrack }: RootState) => recordingTrack.pieces;
export const getNewestPiece = ({ recordingTrack }: RootState) => recordingTrack.pieces.at(-1);
/** All of them in one list: a copy of all of them after each new position, so nothing that draws should ask for it. */
export const getLocations = createSelector(getRecordedPieces, (pieces): LocationRecord[] => pieces.flat());
