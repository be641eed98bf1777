import { type DevicePosition, EVERY_SECOND, type Locations, roundedPosition } from './location';

const toPosition = ({ coords, timestamp }: GeolocationPosition): DevicePosition =>
  roundedPosition({
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy,
    altitude: coords.altitude ?? 0,
    heading: coords.heading || 0,
    speed: coords.speed ?? 0,
    time: timestamp,
  });

export const location: Locations = {
  watch(onPosition, onError, { accuracy } = EVERY_SECOND) {
    const watch = navigator.geolocation.watchPosition(
      (position) => onPosition(toPosition(position)),
      ({ message }) => onError(message),
      { enableHighAccuracy: accuracy === 'high' },
    );
    return () => navigator.geolocation.clearWatch(watch);
  },
  current: () =>
    new Promise((resolve, reject) => {
      navigator.geolocation.getCurrentPosition(
        (position) => resolve(toPosition(position)),
        ({ message }) => reject(new Error(message)),
        { enableHighAccuracy: true, maximumAge: 0 },
      );
    }),
  onPermissionChange(listener) {
    const ending = new AbortController();
    // Older browsers don't tell of it.
    Promise.resolve(navigator.permissions?.query({ name: 'geolocation' }))
      .then((permission) => permission?.addEventListener('change', listener, { signal: ending.signal }))
      .catch(() => {});
    return () => ending.abort();
  },
};
