import isEqual from 'fast-deep-equal';
import { devError } from '@/core/liveLog/developmentLog';
import type { LocationRecord } from '@/core/location/locationState';
import { hasLocationPermission, isAuthorized } from '@/core/location/permission';
import { perRun } from '@/core/store/holder';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { transformAndValidateGeoLocation } from '@/measures/validators';
import { platform } from '@/platform';
import type { DevicePosition, PositionWish } from '@/platform/location/location';
import { LOCATION_CONFIGURATIONS, type LocationUse, mergeWishes, type PowerSaving } from './locationUses';

// The phone has one watch for positions. Whoever needs them registers a use; the watch runs as the most demanding one
// wants it, and every other use gets as many of its positions as it asked for.

export interface LocationListener {
  onLocation(location: LocationRecord): void;
  onError(message: string): void;
  /** True when the user allows no positions at all, false when only those in the background are missing. */
  onBackgroundPermissionNotGranted(isBlocked: boolean): void;
  /** The user has something else in front, or is back. */
  onBackgroundStateChange?(isBackground: boolean): void;
}

export interface UseParameters {
  locationType: LocationUse;
  /** How the use is ended before its user signs out, and what the user is asked then. */
  onClose?: { action: () => void; header: string; description: string; buttonText: string };
  /** Of the notice that Android shows while a use goes on in the background. */
  notificationButton?: { action: () => void; text: string };
}

interface Registered {
  parameters: UseParameters;
  listener: LocationListener;
  /** The last one that it got. */
  last?: LocationRecord;
}

/** Of the time between two positions that a use wants: one that comes a little early counts. */
const LEAST_SHARE = 0.9;

/** Milliseconds by which a position may be ahead of the phone's clock. Satellites know the time better. */
const CLOCK_ERROR = 10_000;
const isFuture = ({ time }: LocationRecord) => time > Date.now() + CLOCK_ERROR;

/** One position with a time that hasn't come yet, or a clock put right, must not hold up all that follow. */
const beginsAnew = (last: LocationRecord, next: LocationRecord) => isFuture(last) && !isFuture(next);

/** Phones and browsers may give the last position again, for as long as they find no other. */
export const isNews = (last: LocationRecord | null | undefined, next: LocationRecord) =>
  !last || next.time > last.time || beginsAnew(last, next);

const createLocationManager = () => {
  const uses = new Map<number, Registered>();
  // Ids count from 2, and are never given again.
  let lastId = 1;
  let level: PowerSaving = 'normal';
  let last: LocationRecord | undefined;
  /** One whose last word was an error may have ended: so a browser's does without the permission. */
  let watch: { wish: PositionWish; end: () => void; hasFailed: boolean } | undefined;
  /** The newest attempt to start the watch. */
  let attempt: object | undefined;
  let noticeOf: LocationUse | undefined;
  let isListening = false;

  /** A use that fails must not keep anything from the others: one of them may be the anchor alarm. */
  const tell = (say: (registered: Registered) => void) => {
    for (const registered of [...uses.values()]) {
      try {
        say(registered);
      } catch (error) {
        dispatchCatchError(error);
      }
    }
  };

  const onPosition = (position: DevicePosition) => {
    if (watch) watch.hasFailed = false;
    const location: LocationRecord = transformAndValidateGeoLocation(position);
    if (!isNews(last, location)) {
      return;
    }
    last = location;
    tell((registered) => {
      const { last: earlier, parameters, listener } = registered;
      const { interval } = LOCATION_CONFIGURATIONS[parameters.locationType].wishes[level];
      const isDue =
        !earlier || location.time - earlier.time >= LEAST_SHARE * interval || beginsAnew(earlier, location);
      if (isDue) {
        registered.last = location;
        listener.onLocation(location);
      }
    });
  };
  const onError = (message: string) => tell(({ listener }) => listener.onError(message));

  const stop = () => {
    attempt = undefined;
    watch?.end();
    watch = undefined;
  };

  const types = () => [...uses.values()].map(({ parameters }) => parameters.locationType);
  const inBackground = () => types().filter((type) => LOCATION_CONFIGURATIONS[type].inBackground);

  /** Android lets positions come in the background while it shows a notice of that. */
  const showNotice = async () => {
    const shown = Math.max(...inBackground());
    const use = inBackground().find((type) => type === shown);
    if (use === noticeOf) {
      return;
    }
    noticeOf = use;
    const { backgroundWork } = platform();
    if (use === undefined) {
      await backgroundWork.end('position');
      return;
    }
    const button = [...uses.values()].findLast(({ parameters }) => parameters.notificationButton)?.parameters
      .notificationButton;
    const notice = {
      title: t(LOCATION_CONFIGURATIONS[use].title),
      text: '',
      button: button && { text: button.text, onPress: button.action },
    };
    try {
      await backgroundWork.show('position', notice);
    } catch (error) {
      devError('No positions will come in the background', error);
      // The next start of the watch tries again: the user may have allowed it by then.
      noticeOf = noticeOf === use ? undefined : noticeOf;
    }
  };

  const start = async () => {
    const own = {};
    attempt = own;
    // A browser would ask for the permission, at a moment when the user wants something else.
    const isAllowed = await hasLocationPermission();
    if (attempt !== own) {
      return;
    }
    attempt = undefined;
    if (isAllowed && uses.size > 0) {
      const wish = mergeWishes(types(), level);
      const { location } = platform();
      const onFailure = (message: string) => {
        if (watch) watch.hasFailed = true;
        onError(message);
      };
      const own = { wish, end: location.watch(onPosition, onFailure, wish), hasFailed: false };
      watch = own;
      location.current().then(
        (position) => watch === own && onPosition(position),
        (error) => watch === own && onError(String(error)),
      );
    }
    await showNotice();
  };

  const isNeeded = () => uses.size > 0 && (platform().appState.isActive() || inBackground().length > 0);

  /** Lets the watch run as it has to by now. */
  const restart = async (isForced = false) => {
    const isRight =
      watch && !watch.hasFailed && isNeeded() && isEqual(watch.wish, mergeWishes(types(), level));
    if (isRight && !isForced) {
      await showNotice();
      return;
    }
    stop();
    await (isNeeded() ? start() : showNotice());
  };
  const restartLater = (isForced?: boolean) => {
    restart(isForced).catch(dispatchCatchError);
  };

  const onActiveChange = (isActive: boolean) => {
    tell(({ listener }) => listener.onBackgroundStateChange?.(!isActive));
    if (inBackground().length === 0) {
      restartLater(isActive);
    } else if (isActive) {
      // The user may come from the settings, where positions were allowed.
      restartLater();
    }
  };

  return {
    add(listener: LocationListener, parameters: UseParameters) {
      lastId += 1;
      uses.set(lastId, { listener, parameters });
      if (!isListening) {
        isListening = true;
        platform().appState.subscribe(onActiveChange);
        platform().location.onPermissionChange(() => restartLater(true));
      }
      restartLater();
      return lastId;
    },
    remove(id: number) {
      if (uses.delete(id)) {
        restartLater(true);
      }
    },
    setLevel(next: PowerSaving) {
      level = next;
    },
    restart: restartLater,
    /** The uses that a sign-out has to end, in the order in which they began. */
    closable: () =>
      [...uses.values()].flatMap(({ parameters }) =>
        parameters.onClose && LOCATION_CONFIGURATIONS[parameters.locationType].inBackground
          ? [parameters.onClose]
          : [],
      ),
  };
};
const manager = perRun(createLocationManager);

/**
 * Tells a use what the user doesn't allow. It is registered all the same, and has positions once that changes. What goes
 * on in the background was begun by the user, who is asked then.
 */
const checkPermissions = async (listener: LocationListener, { locationType }: UseParameters) => {
  const { appState, device, permissions } = platform();
  const { inBackground } = LOCATION_CONFIGURATIONS[locationType];
  const known = await permissions.status('location');
  const isAsked = known === 'denied' && inBackground && appState.isActive();
  const status = isAsked ? await permissions.request('location') : known;
  if (status === 'blocked') {
    listener.onBackgroundPermissionNotGranted(true);
    listener.onError('Location permissions blocked by the user');
  } else if (status === 'denied' && inBackground) {
    listener.onBackgroundPermissionNotGranted(true);
    listener.onError('Location permissions denied by the user');
  } else if (status === 'denied') {
    listener.onError('Permissions to access to the location not granted');
  } else if (
    inBackground &&
    device.os === 'ios' &&
    !isAuthorized(await permissions.status('locationAlways'))
  ) {
    listener.onBackgroundPermissionNotGranted(false);
    listener.onError('Permissions to access to the location in background not granted');
  }
};

/** Gives the id by which the use is ended. */
export const addLocationListener = async (listener: LocationListener, parameters: UseParameters) => {
  await checkPermissions(listener, parameters);
  return manager().add(listener, parameters);
};
export const removeLocationListener = (id: number) => manager().remove(id);

/** Only says at which level of power saving the first use begins. */
export const initializeLocationService = (level: PowerSaving) => manager().setLevel(level);
export const updateLocationSettings = (level: PowerSaving) => {
  manager().setLevel(level);
  manager().restart();
};
/** For when the user may have allowed positions. */
export const restartLocationService = () => manager().restart();
export const getClosableUses = () => manager().closable();
