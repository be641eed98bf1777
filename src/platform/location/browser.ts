import type { Locations } from './location';

export const location: Locations = {
  watch(onPosition, onError) {
    const watch = navigator.geolocation.watchPosition(
      ({ coords, timestamp }) =>
        onPosition({
          latitude: coords.latitude,
          longitude: coords.longitude,
          accuracy: coords.accuracy,
          altitude: coords.altitude ?? 0,
          heading: coords.heading || 0,
          speed: coords.speed ?? 0,
          time: timestamp,
        }),
      ({ message }) => onError(message),
      { enableHighAccuracy: true },
    );
    return () => navigator.geolocation.clearWatch(watch);
  },
};
