import { requireOptionalNativeModule } from 'expo';
import {
  Accuracy,
  enableNetworkProviderAsync,
  getCurrentPositionAsync,
  hasServicesEnabledAsync,
  type LocationObject,
  type LocationOptions,
  watchPositionAsync,
} from 'expo-location';
import { AppState, Platform } from 'react-native';
import { currentInIosBackground, PAUSE, watchInIosBackground } from './iosBackground';
import {
  type DevicePosition,
  EVERY_SECOND,
  type Locations,
  type PositionWish,
  roundedPosition,
} from './location';

/** The phones say -1 for a heading or speed that they don't know. */
const known = (value: number | null) => Math.max(value ?? 0, 0);

const toPosition = ({ coords, timestamp }: LocationObject): DevicePosition =>
  roundedPosition({
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy ?? undefined,
    altitude: coords.altitude ?? 0,
    heading: known(coords.heading),
    speed: known(coords.speed),
    time: timestamp,
  });

const ACCURACIES = {
  low: Platform.OS === 'ios' ? Accuracy.Low : Accuracy.Lowest,
  medium: Accuracy.Balanced,
  high: Accuracy.BestForNavigation,
};

const toOptions = ({ interval, distance, accuracy }: PositionWish): LocationOptions => ({
  accuracy: ACCURACIES[accuracy],
  timeInterval: interval,
  distanceInterval: distance,
  // Android would ask for better accuracy too, and give no positions to whoever refuses that.
  mayShowUserSettingsDialog: false,
});

/** Once in a run: Android's dialog covers us for a moment, and watches begin anew when it has gone. */
let hasOffered = false;

const offerToTurnOn = async () => {
  if (!hasOffered && !(await hasServicesEnabledAsync())) {
    hasOffered = true;
    await enableNetworkProviderAsync();
  }
};

type Watch = (
  options: LocationOptions,
  onLocation: (location: LocationObject) => void,
  onError: (message: string) => void,
) => () => void;

const watchInFront: Watch = (options, onLocation, onError) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isEnded = false;
  /** An iPhone ends a watch with an error. Both systems may refuse to begin one. */
  const onFailure = (message: string) => {
    if (isEnded) return;
    onError(message);
    clearTimeout(timer);
    timer = setTimeout(() => {
      end();
      end = begin();
    }, PAUSE);
  };
  const begin = () => {
    const subscription = watchPositionAsync(options, onLocation, onFailure);
    subscription.catch((error) => onFailure(String(error)));
    return () => {
      subscription.then(
        (watch) => watch.remove(),
        () => {},
      );
    };
  };
  let end = begin();
  return () => {
    isEnded = true;
    clearTimeout(timer);
    end();
  };
};

/** Written in `modules/wake-lock`, for Android alone. */
const wakeLock = requireOptionalNativeModule<{ holdBriefly(milliseconds: number): void }>('WakeLock');

/** Milliseconds after which the package has surely ended what it ends when the application leaves the front. */
const UNTIL_ENDED = 1000;
/** Milliseconds within which the next watch has surely begun. From then on the receiver wakes the phone. */
const UNTIL_BEGUN = 5000;

/** Android's side of the package ends its watches when the application leaves the front. One begun after that lasts. */
const watchInAndroidBackground: Watch = (...given) => {
  let end = watchInFront(...given);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const subscription = AppState.addEventListener('change', (state) => {
    clearTimeout(timer);
    if (state === 'background') {
      // In between nothing keeps a locked phone from its sleep, in which no timer runs.
      wakeLock?.holdBriefly(UNTIL_BEGUN);
      timer = setTimeout(() => {
        end();
        end = watchInFront(...given);
      }, UNTIL_ENDED);
    }
  });
  return () => {
    clearTimeout(timer);
    subscription.remove();
    end();
  };
};

const watchInBackground = Platform.OS === 'ios' ? watchInIosBackground : watchInAndroidBackground;

export const location: Locations = {
  watch(onPosition, onError, wish = EVERY_SECOND) {
    // Nothing waits for the answer: whoever turns location on later has positions from then on.
    offerToTurnOn().catch(() => {});
    const begin = wish.inBackground ? watchInBackground : watchInFront;
    return begin(toOptions(wish), (found) => onPosition(toPosition(found)), onError);
  },
  current: async () => {
    const isBehind = Platform.OS === 'ios' && AppState.currentState !== 'active';
    const found =
      (isBehind ? await currentInIosBackground() : undefined) ??
      (await getCurrentPositionAsync(toOptions({ ...EVERY_SECOND, interval: 0 })));
    return toPosition(found);
  },
  // A phone's settings are an application of their own.
  onPermissionChange: () => () => {},
};
