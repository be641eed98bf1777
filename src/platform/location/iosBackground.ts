import {
  type LocationObject,
  type LocationOptions,
  startLocationUpdatesAsync,
  stopLocationUpdatesAsync,
} from 'expo-location';
import { defineTask } from 'expo-task-manager';
import { Platform } from 'react-native';
import { createTurns } from '../inTurn';

const TASK = 'position';

/** Milliseconds until a watch begins anew that the system has ended, or refused to begin. */
export const PAUSE = 10_000;

interface Watch {
  options: LocationOptions;
  onLocation(location: LocationObject): void;
  onError(message: string): void;
  /** When the last one was found. */
  last?: number;
  /** Goes on until there is a new one: several who ask meanwhile get the same. */
  current?: Promise<LocationObject>;
}

/** Starting and ending are answered late, and must not overtake each other. */
const inTurn = createTurns();
let watch: Watch | undefined;
/** Those who asked for the position of the moment. */
const waiting = new Set<(location: LocationObject) => void>();

const start = (options: LocationOptions) =>
  inTurn(() =>
    startLocationUpdatesAsync(TASK, {
      ...options,
      showsBackgroundLocationIndicator: true,
      // The system would decide that a boat at anchor needs no more positions.
      pausesUpdatesAutomatically: false,
    }),
  );
const stop = () => inTurn(() => stopLocationUpdatesAsync(TASK)).catch(() => {});

if (Platform.OS === 'ios') {
  defineTask<{ locations: LocationObject[] } | null>(TASK, async ({ data, error }) => {
    if (error) {
      watch?.onError(error.message);
    }
    for (const location of data?.locations ?? []) {
      // Each start of the updates gives the last one again.
      if (location.timestamp !== watch?.last) {
        for (const take of [...waiting]) take(location);
      }
      if (watch) watch.last = location.timestamp;
      watch?.onLocation(location);
    }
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

const findCurrent = async (asked: Watch) => {
  const { distanceInterval: _, ...anywhere } = asked.options;
  const found = new Promise<LocationObject>((resolve) => {
    const take = (location: LocationObject) => {
      waiting.delete(take);
      resolve(location);
    };
    waiting.add(take);
  });
  await start(anywhere);
  const location = await found;
  if (watch === asked) {
    start(asked.options).catch((error) => asked.onError(String(error)));
  }
  return location;
};

/** Only the watch hears positions in the background, and none of a boat that lies still: so it drops its distance. */
export const currentInIosBackground = async (): Promise<LocationObject | undefined> => {
  const asked = watch;
  if (!asked) return undefined;
  asked.current ??= findCurrent(asked).finally(() => {
    asked.current = undefined;
  });
  return asked.current;
};
