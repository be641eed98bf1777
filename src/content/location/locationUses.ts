import type { UserSettings } from '@/core/settings/userSettings';
import type { TextKey } from '@/i18n/texts';
import type { PositionWish } from '@/platform/location/location';

/** What positions are used for. Of those that go on in the background, the highest number names the phone's notice. */
export const LOCATION_USES = {
  ANCHORING_SET_UP: 8,
  LOCATION_FOREGROUND: 9,
  ANCHORING_FOREGROUND: 10,
  TRACKING_FOREGROUND: 11,
} as const;
export type LocationUse = (typeof LOCATION_USES)[keyof typeof LOCATION_USES];

export type PowerSaving = UserSettings['powerSavingUnit'];

/** How a use wants its positions at one level of power saving. */
type Wish = Pick<PositionWish, 'interval' | 'distance' | 'accuracy'>;

interface UseConfiguration {
  /** Goes on while the user has something else in front, and insists on the permission for that. */
  inBackground: boolean;
  /** Of the notice that Android shows for as long. */
  title: TextKey;
  wishes: Record<PowerSaving, Wish>;
  /** Milliseconds without a position after which the phone is asked for one: of a boat that lies still it tells none. */
  longestSilence: number;
}

const wish = (seconds: number, distance: number, accuracy: Wish['accuracy']): Wish => ({
  interval: 1000 * seconds,
  distance,
  accuracy,
});

const { ANCHORING_SET_UP, LOCATION_FOREGROUND, ANCHORING_FOREGROUND, TRACKING_FOREGROUND } = LOCATION_USES;

const exact = wish(5, 5, 'high');

export const LOCATION_CONFIGURATIONS: Record<LocationUse, UseConfiguration> = {
  // Whoever saves power must not sleep beside a circle that lies elsewhere.
  [ANCHORING_SET_UP]: {
    inBackground: false,
    title: 'set_up_anchor_alarm',
    wishes: { normal: exact, extra: exact, extreme: exact },
    longestSilence: 15_000,
  },
  [LOCATION_FOREGROUND]: {
    inBackground: false,
    title: 'current_location',
    wishes: { normal: wish(5, 5, 'high'), extra: wish(30, 10, 'medium'), extreme: wish(60, 40, 'low') },
    longestSilence: 3 * 60_000,
  },
  [TRACKING_FOREGROUND]: {
    inBackground: true,
    title: 'track_recording.recording_your_track',
    wishes: { normal: wish(1, 5, 'high'), extra: wish(15, 10, 'high'), extreme: wish(30, 40, 'medium') },
    longestSilence: 10 * 60_000,
  },
  [ANCHORING_FOREGROUND]: {
    inBackground: true,
    title: 'active_anchor_alarm',
    // People sleep under it: less exact positions would warn them all night, and sound the siren for nothing.
    wishes: { normal: wish(5, 5, 'high'), extra: wish(30, 10, 'high'), extreme: wish(60, 40, 'high') },
    longestSilence: 60_000,
  },
};

const ACCURACIES = ['low', 'medium', 'high'] as const;

/** The one watch that serves them all. Each use drops what comes too soon for it. */
export const mergeWishes = (uses: readonly LocationUse[], level: PowerSaving): PositionWish => {
  const configurations = uses.map((use) => LOCATION_CONFIGURATIONS[use]);
  const wishes = configurations.map(({ wishes: byLevel }) => byLevel[level]);
  const ranks = wishes.map(({ accuracy }) => ACCURACIES.indexOf(accuracy));
  return {
    interval: Math.min(...wishes.map(({ interval }) => interval)),
    distance: Math.min(...wishes.map(({ distance }) => distance)),
    accuracy: ACCURACIES[Math.max(...ranks)] ?? 'low',
    inBackground: configurations.some(({ inBackground }) => inBackground),
  };
};
