import type { LocationRecord } from '@/core/location/locationState';
import { getDistanceForCoordinates } from '@/measures/geodesy';
import { positionOf, type RecordedTrackData, type RecordingTrackState } from './recordingState';

/** Kilometres. */
export const MINIMUM_TRACK_LENGTH = 0.05;

const MILLIMETRE = 1e-6;

/** One that nobody would want to keep. */
export const getIsTrackInvalid = ({ distance }: Pick<RecordingTrackState, 'distance'>) =>
  distance < MINIMUM_TRACK_LENGTH + MILLIMETRE;

/** Seconds. The satellites have told the times: the phone's clock, which has that of the start, may be wrong by minutes. */
const durationOf = ([first, ...others]: LocationRecord[]) =>
  first ? ((others.at(-1) ?? first).time - first.time) / 1000 : 0;

/** Sums up a recording that was stopped at that time, in milliseconds since 1970. */
export const computeRecordedTrack = (
  locations: LocationRecord[],
  { startTimestamp, locationTimestamp }: Pick<RecordingTrackState, 'startTimestamp' | 'locationTimestamp'>,
  stoppedAt = Date.now(),
): RecordedTrackData => {
  const coordinates = locations.map(positionOf);
  const distance = getDistanceForCoordinates(coordinates);
  // The line may begin where the boat was before the start. How long the trip took is known from the next position on.
  const begin = locationTimestamp === startTimestamp ? 0 : 1;
  const duration = durationOf(locations.slice(begin));
  const timedDistance = getDistanceForCoordinates(coordinates.slice(begin));
  return {
    client_timestamp: new Date(stoppedAt).toISOString(),
    duration,
    geometry: { type: 'LineString', coordinates },
    distance,
    average_speed: duration > 0 ? (timedDistance / duration) * 1000 : 0,
    // A day has more positions than a call takes arguments.
    max_speed: locations.reduce((highest, { speed }) => Math.max(highest, speed), 0),
    speed_distribution: locations,
  };
};
