import type { LocationRecord } from '@/core/location/locationState';
import { getDistanceForCoordinates } from '@/measures/geodesy';
import { positionOf, type RecordedTrackData, type RecordingTrackState } from './recordingState';

/** Kilometres. */
export const MINIMUM_TRACK_LENGTH = 0.05;

const MILLIMETRE = 1e-6;

/** One that nobody would want to keep. */
export const getIsTrackInvalid = ({ distance }: Pick<RecordingTrackState, 'distance'>) =>
  distance < MINIMUM_TRACK_LENGTH + MILLIMETRE;

export const computeRecordedTrack = (
  locations: LocationRecord[],
  startTimestamp: number,
): RecordedTrackData => {
  const coordinates = locations.map(positionOf);
  const distance = getDistanceForCoordinates(coordinates);
  // The phone's clock may have been put right on the way.
  const duration = Math.max((locations.at(-1)?.time ?? startTimestamp) - startTimestamp, 0) / 1000;
  return {
    client_timestamp: new Date().toISOString(),
    duration,
    geometry: { type: 'LineString', coordinates },
    distance,
    average_speed: duration > 0 ? (distance / duration) * 1000 : 0,
    // A day has more positions than a call takes arguments.
    max_speed: locations.reduce((highest, { speed }) => Math.max(highest, speed), 0),
    speed_distribution: locations,
  };
};
