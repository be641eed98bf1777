/*
 * Builds the sailed tracks of a user from the fixed passages, dated back from today. Each track is
 * recorded along the points of its passage, and its start and duration are put into a trip id. The
 * trip read back from that id then yields the sensor data and the statistics, so they agree with
 * what is later served for the same id.
 */
import { TRIP_DATA } from '../cloud/addresses';
import { recorded } from '../cloud/example/trip';
import type { User } from '../cloud/users';
import { measured, PASSAGES, type Trip, tripId, tripOf } from './trip';
import { processorOf, rowsOf } from './tripData';

const DAY = 24 * 3600 * 1000;

/** In the order of the passages. */
const SAILED = [
  { name: 'Across the Breiangen', from: 'Holmestrand', to: 'Drøbak', daysAgo: 5, speed: 3.1 },
  { name: 'Down to Tønsberg', from: 'Horten', to: 'Tønsberg', daysAgo: 9, speed: 2.6 },
  { name: 'Out to sea', from: 'Fredrikstad', to: 'Færder', daysAgo: 16, speed: 3.8 },
];

/** Below this the wind comes from ahead, above the other from behind. */
const [CLOSE, BROAD] = [60, 120];

const statisticsOf = (trip: Trip) => {
  const winds = Array.from({ length: 100 }, (_, part) => {
    // A hundredth of the trip is 10 * seconds in milliseconds: 7200 seconds give a sample every
    // 72, the last at 99 percent of the way.
    const { slow } = measured(trip, trip.start + part * 10 * trip.seconds);
    return {
      angle: Math.abs(slow['True Wind Angle']),
      speed: slow['True Wind Speed'],
      direction: slow['True Wind Direction'],
    };
  });
  const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  // Counts true as 1 and false as 0, so the mean is a share from 0 to 1. The three ranges neither
  // overlap nor leave a gap, so their shares add up to 1.
  const share = (isSo: (angle: number) => boolean) => mean(winds.map(({ angle }) => Number(isSo(angle))));
  return {
    avgTrueWindSpeed: 1.852 * mean(winds.map(({ speed }) => speed)),
    avgTrueWindDirection: mean(winds.map(({ direction }) => direction)),
    percentUpwind: share((angle) => angle < CLOSE),
    percentReaching: share((angle) => angle >= CLOSE && angle <= BROAD),
    percentDownwind: share((angle) => angle > BROAD),
  };
};

/** Tracks of somebody whose sailing processor was on board: what the phone would save, and what the cloud adds. */
export const sailedTracks = ({ quarn_id }: User) =>
  SAILED.flatMap(({ daysAgo, speed, ...names }, passage) => {
    const points = PASSAGES[passage]?.points ?? [];
    // At nine in the morning, Norwegian summer time.
    const start = DAY * Math.floor(Date.now() / DAY - daysAgo) + 7 * 3_600_000;
    const track = recorded({ points, speed }, start);
    const trip = tripOf(tripId(passage, start, track.duration));
    // The size is estimated from 100 rows times 100, which stands for 10,000 rows without making
    // them all. An id that gives no trip drops the track.
    return trip
      ? {
          daysAgo,
          track: { ...names, ...track },
          measured: {
            sensor_data: {
              tripId: trip.id,
              deviceId: processorOf(quarn_id),
              lorvexUrl: TRIP_DATA + trip.id,
              data_size: 100 * JSON.stringify(rowsOf(trip, start, start + 1000 * trip.seconds, 100)).length,
              time_zone: 'Europe/Oslo',
            },
            statistics: statisticsOf(trip),
          },
        }
      : [];
  });
