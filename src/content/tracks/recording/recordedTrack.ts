import type { LocationRecord } from '@/core/location/locationState';
import { getDistanceForCoordinates } from '@/measures/geodesy';
import { positionOf, type RecordedTrackData, type RecordingTrackState } from './recordingState';

/** Kilometres. */
export const MINIMUM_TRACK_LENGTH = 0.05;

const MILLIMETRE = 1e-6;

/** One that nobody would want to keep. */
export const getIsTrackInvalid = ({ distance }: Pick<RecordingTrackState, 'distance'>) =>
  distance < MINIMUM_TRACK_LENGTH + MILLIMETRE;

/**
 * Seconds from the first position that came after the start to the last one. The satellites have told their times: the
 * phone's clock, which has that of the start, may be wrong by minutes.
 */
const durationOf = (
  locations: LocationRecord[],
  { startTimestamp, locationTimestamp }: Pick<RecordingTrackState, 'startTimestamp' | 'locationTimestamp'>,
) => {
  const first = locations[locationTimestamp === startTimestamp ? 0 : 1]?.time ?? 0;
  return ((locations.at(-1)?.time ?? first) - first) / 1000;
};

export const computeRecordedTrack = (
  locations: LocationRecord[],
  recording: Parameters<typeof durationOf>[1],
): RecordedTrackData => {
  const coordinates = locations.map(positionOf);
  const distance = getDistanceForCoordinates(coordinates);
  const duration = durationOf(locations, recording);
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
