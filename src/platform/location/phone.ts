import { Accuracy, watchPositionAsync } from 'expo-location';
import type { Locations } from './location';

/** The phones say -1 for a heading or speed that they don't know. */
const known = (value: number | null) => Math.max(value ?? 0, 0);

export const location: Locations = {
  watch(onPosition, onError) {
    const subscription = watchPositionAsync(
      { accuracy: Accuracy.BestForNavigation, timeInterval: 1000, distanceInterval: 0 },
      ({ coords, timestamp }) =>
        onPosition({
          latitude: coords.latitude,
          longitude: coords.longitude,
          accuracy: coords.accuracy ?? undefined,
          altitude: coords.altitude ?? 0,
          heading: known(coords.heading),
          speed: known(coords.speed),
          time: timestamp,
        }),
      onError,
    );
    subscription.catch((error) => onError(String(error)));
    return () => {
      subscription.then(
        (watch) => watch.remove(),
        () => {},
      );
    };
  },
};
