import type { Background } from './background';
import type { Clock } from './clock';
import { GRANTED } from './device';
import type { Answers } from './nativeSide';

export type Place = readonly [longitude: number, latitude: number];

/** Milliseconds. */
const UNTIL_FOUND = 300;

interface Wish {
  /** Milliseconds. */
  timeInterval: number;
  /** Metres that have to lie between two positions. */
  distanceInterval: number;
}

const metresBetween = ([east, north]: Place, [toEast, toNorth]: Place) =>
  111_000 * Math.hypot((toEast - east) * Math.cos((north * Math.PI) / 180), toNorth - north);

/** Plays a phone's receiver of positions, and the package that hands them on. */
export const createReceiver = (
  clock: Clock,
  { mayLocate, wake }: Pick<Background, 'mayLocate' | 'wake'>,
  tell: (event: string, details: object) => void,
) => {
  const watches = new Map<number, { timer: number; isPaused: boolean }>();
  let place: Place | undefined;
  const found = ([longitude, latitude]: Place) => ({
    coords: { latitude, longitude, altitude: 0, accuracy: 5, heading: 0, speed: 0 },
    timestamp: Date.now(),
  });

  const watch = (watchId: number, { timeInterval, distanceInterval }: Wish) => {
    let last: Place | undefined;
    const look = () => {
      const isWanted = mayLocate() && !watches.get(watchId)?.isPaused;
      if (isWanted && place && (!last || metresBetween(last, place) >= distanceInterval)) {
        last = place;
        wake();
        tell('Expo.locationChanged', { watchId, location: found(place) });
      }
    };
    watches.set(watchId, {
      timer: clock.start(look, timeInterval, { isRepeated: true }),
      isPaused: false,
    });
  };

  const answers: Answers = {
    ExpoLocation: {
      getForegroundPermissionsAsync: () => GRANTED,
      requestForegroundPermissionsAsync: () => GRANTED,
      hasServicesEnabledAsync: () => true,
      watchPositionImplAsync: watch,
      removeWatchAsync(watchId: number) {
        clock.cancel(watches.get(watchId)?.timer ?? 0);
        watches.delete(watchId);
      },
      getCurrentPositionAsync: () =>
        new Promise((resolve, reject) => {
          clock.start(() => {
            if (place && mayLocate()) resolve(found(place));
            else reject(new Error('Current location is unavailable'));
          }, UNTIL_FOUND);
        }),
    },
  };
  return {
    answers,
    /** The package lets its watches rest when the application leaves the front, but for those that begin after that. */
    rest(isPaused: boolean) {
      for (const each of watches.values()) each.isPaused = isPaused;
    },
    /** The boat is there from now on; nowhere where the receiver finds nothing. */
    moveTo(next: Place | undefined) {
      place = next;
    },
  };
};
