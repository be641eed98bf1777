import {
  Accuracy,
  enableNetworkProviderAsync,
  hasServicesEnabledAsync,
  watchPositionAsync,
} from 'expo-location';
import type { Locations } from './location';

/** The phones say -1 for a heading or speed that they don't know. */
const known = (value: number | null) => Math.max(value ?? 0, 0);

/** Once in a run: Android's dialog covers us for a moment, and watches begin anew when it has gone. */
let hasOffered = false;

const offerToTurnOn = async () => {
  if (!hasOffered && !(await hasServicesEnabledAsync())) {
    hasOffered = true;
    await enableNetworkProviderAsync();
  }
};

export const location: Locations = {
  watch(onPosition, onError) {
    // Nothing waits for the answer: whoever turns location on later has positions from then on.
    offerToTurnOn().catch(() => {});
    const subscription = watchPositionAsync(
      {
        accuracy: Accuracy.BestForNavigation,
        timeInterval: 1000,
        distanceInterval: 0,
        // Android would ask for better accuracy too, and give no positions to whoever refuses that.
        mayShowUserSettingsDialog: false,
      },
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
