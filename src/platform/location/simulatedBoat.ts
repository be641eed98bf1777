import { isRecord } from '../isRecord';

type Coordinate = Exclude<keyof GeolocationCoordinates, 'toJSON'>;

const toPosition = (sent: Record<string, unknown>): GeolocationPosition => {
  const known = (name: Coordinate) => Number(sent[name] ?? 0);
  const coords = {
    latitude: known('latitude'),
    longitude: known('longitude'),
    accuracy: known('accuracy'),
    altitude: null,
    altitudeAccuracy: null,
    heading: known('heading'),
    speed: known('speed'),
  };
  const timestamp = Date.now();
  return { coords: { ...coords, toJSON: () => coords }, timestamp, toJSON: () => ({ coords, timestamp }) };
};

/**
 * For a page that is being developed: while the boat of the simulated world sails, the page is where it is and not where
 * the desk stands.
 */
export const goAboard = (services: string) => {
  if (!('geolocation' in navigator)) {
    return;
  }
  const device = navigator.geolocation;
  const watches = new Map<number, PositionCallback>();
  let boat: GeolocationPosition | undefined;

  const connect = () => {
    const socket = new WebSocket(`${services.replace(/^http/, 'ws')}/simulators/boat`);
    socket.onmessage = ({ data }) => {
      const sent: unknown = JSON.parse(String(data));
      const position = isRecord(sent) ? toPosition(sent) : undefined;
      boat = position;
      for (const onPosition of watches.values()) {
        if (position) onPosition(position);
      }
    };
    socket.onclose = () => setTimeout(connect, 5000);
  };
  connect();

  const geolocation: Geolocation = {
    watchPosition(onPosition, onError, options) {
      const watch = device.watchPosition(
        (position) => boat ?? onPosition(position),
        (error) => boat ?? onError?.(error),
        options,
      );
      watches.set(watch, onPosition);
      return watch;
    },
    clearWatch(watch) {
      watches.delete(watch);
      device.clearWatch(watch);
    },
    getCurrentPosition(onPosition, onError, options) {
      if (boat) {
        onPosition(boat);
      } else {
        device.getCurrentPosition(onPosition, onError, options);
      }
    },
  };
  Object.defineProperty(navigator, 'geolocation', { value: geolocation });
};
