import { type GorlinIconsType, IllustrationIcons } from '@/design/icons';
import { type Position, toRadians } from '@/measures/geodesy';
import { ONE_DAY_IN_MILLISECONDS } from '@/measures/time';

/** In their order, from the new moon on. The pictures show them as seen from the north. */
const PHASES = [
  { label: 'moon_phase_new_moon', image: IllustrationIcons.moon_1of4 },
  { label: 'moon_phase_waxing_crescent', image: IllustrationIcons.moon_waxxing_crescent },
  { label: 'moon_phase_first_quarter', image: IllustrationIcons.moon_2of4 },
  { label: 'moon_phase_waxing_gibbous', image: IllustrationIcons.moon_waxxing_gibbous },
  { label: 'moon_phase_full_moon', image: IllustrationIcons.moon_4of4 },
  { label: 'moon_phase_waning_gibbous', image: IllustrationIcons.moon_waning_gibbous },
  { label: 'moon_phase_last_quarter', image: IllustrationIcons.moon_3of4 },
  { label: 'moon_phase_waning_crescent', image: IllustrationIcons.moon_waning_crescent },
] as const;

const J2000 = Date.UTC(2000, 0, 1, 12);
/** Degrees before and after a quarter that still count as it: about a day. */
const QUARTER = 7;

/**
 * Degrees by which the moon has left the sun behind, from 0 at new moon. The mean motion with its largest deviations,
 * after Meeus, is good to less than an hour of the moon's way.
 */
const elongationAt = (date: Date) => {
  const days = (date.getTime() - J2000) / ONE_DAY_IN_MILLISECONDS;
  const mean = 297.8501921 + 12.190749117 * days;
  const sun = toRadians(357.5291092 + 0.9856002831 * days);
  const moon = toRadians(134.9633964 + 13.06499295 * days);
  const twice = toRadians(2 * mean);
  const ahead =
    6.289 * Math.sin(moon) -
    2.1 * Math.sin(sun) +
    1.274 * Math.sin(twice - moon) +
    0.658 * Math.sin(twice) +
    0.214 * Math.sin(2 * moon) +
    0.11 * Math.sin(toRadians(mean));
  return (((mean + ahead) % 360) + 360) % 360;
};

interface MoonPhase {
  image: GorlinIconsType;
  /** Percent of the disc. */
  illumination: number;
  /** The key of its name. */
  label: (typeof PHASES)[number]['label'];
}

export const calculateMoonPhase = (date: Date): MoonPhase => {
  const elongation = elongationAt(date);
  const quarter = Math.round(elongation / 90);
  const isQuarter = Math.abs(elongation - 90 * quarter) <= QUARTER;
  const index = isQuarter ? (2 * quarter) % PHASES.length : 2 * Math.floor(elongation / 90) + 1;
  const { label, image } = PHASES[index] ?? PHASES[0];
  return { label, image, illumination: Math.round(50 * (1 - Math.cos(toRadians(elongation)))) };
};

/** In the south the moon stands on its head. */
export const isNorthernHemisphere = ([, latitude]: Position) => latitude > 0;
