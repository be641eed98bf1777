import {
  type LocationObject,
  type LocationOptions,
  startLocationUpdatesAsync,
  stopLocationUpdatesAsync,
} from 'expo-location';
import { defineTask } from 'expo-task-manager';
import { Platform } from 'react-native';
import { getDistanceToCoordinates } from '@/measures/geodesy';
import { createTurns } from '../inTurn';

const TASK = 'position';

/** Milliseconds until a watch begins anew that the system has ended, or refused to begin. */
export const PAUSE = 10_000;

interface Watch {
  options: LocationOptions;
  onLocation(location: LocationObject): void;
  onError(message: string): void;
  /** The last one that it was told. */
  told?: LocationObject;
  /** When the last one was found. */
  last?: number;
}

/** Starting and ending are answered late, and must not overtake each other. */
const inTurn = createTurns();
let watch: Watch | undefined;
/** Those who asked for the position of the moment. */
const waiting = new Set<(location: LocationObject) => void>();

/** The system lets an application sleep that wants no positions of a boat that lies still: so we have them all, and choose. */
const start = ({ distanceInterval: _, ...options }: LocationOptions) =>
  inTurn(() =>
    startLocationUpdatesAsync(TASK, {
      ...options,
      showsBackgroundLocationIndicator: true,
      // The system would decide that a boat at anchor needs no more positions.
      pausesUpdatesAutomatically: false,
    }),
  );
const stop = () => inTurn(() => stopLocationUpdatesAsync(TASK)).catch(() => {});

const metresBetween = ({ coords: from }: LocationObject, { coords: to }: LocationObject) =>
  1000 * getDistanceToCoordinates([from.longitude, from.latitude], [to.longitude, to.latitude]);

const takeIn = (location: LocationObject) => {
  // Each start of the updates gives the last one again.
  if (location.timestamp !== watch?.last) {
    for (const take of waiting) take(location);
    waiting.clear();
  }
  if (!watch) return;
  watch.last = location.timestamp;
  const { told, options } = watch;
  if (!told || metresBetween(told, location) >= (options.distanceInterval ?? 0)) {
    watch.told = location;
    watch.onLocation(location);
  }
};

if (Platform.OS === 'ios') {
  defineTask<{ locations: LocationObject[] } | null>(TASK, async ({ data, error }) => {
    if (error) {
      watch?.onError(error.message);
    }
    for (const location of data?.locations ?? []) takeIn(location);
  });
  // The system goes on with what a run began that was ended amid it.
  stop();
}

export const watchInIosBackground = (
  options: LocationOptions,
  onLocation: Watch['onLocation'],
  onError: Watch['onError'],
) => {
  const begun: Watch = { options, onLocation, onError };
  watch = begun;
  const begin = () => {
    start(options).catch((error) => {
      onError(String(error));
      setTimeout(() => watch === begun && begin(), PAUSE);
    });
  };
  begin();
  return () => {
    if (watch === begun) {
      watch = undefined;
      stop();
    }
  };
};

/** Only the watch hears positions in the background. */
export const currentInIosBackground = async (): Promise<LocationObject | undefined> =>
  watch && new Promise((resolve) => waiting.add(resolve));
