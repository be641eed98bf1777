import type { TextKey } from '@/i18n/texts';
import { getConvertedSpeed } from '@/measures/units/speed';
import { SPEED_UNITS } from '@/measures/units/unitValues';
import { isInvalidValue, truncateToOneDecimal } from '../../device/motorReadings';
import type { LiveData } from '../../link/motors/liveData';
import { MODE_ICONS, type ModeIcon } from './modeIcons';

/** What it is called while its propeller rests is the third; without one nothing rests. */
const MODES: Readonly<Record<number, [icon: ModeIcon, text: TextKey, paused?: TextKey]>> = {
  0: ['manual', 'quessa_intro_card.manual'],
  1: ['stowed', 'quessa_intro_card.stowed', 'quessa_intro_card.paused'],
  2: ['manual', 'quessa_intro_card.manual'],
  3: ['headingLock', 'quessa_intro_card.heading_lock', 'quessa_intro_card.paused'],
  4: ['courseLock', 'quessa_intro_card.course_lock', 'quessa_intro_card.paused'],
  5: ['pointNavigation', 'quessa_intro_card.navigating', 'quessa_intro_card.paused'],
  6: ['anchor', 'quessa_intro_card.anchor_lock', 'quessa_intro_card.paused'],
  10: ['stowed', 'quessa_intro_card.stowed', 'quessa_intro_card.paused'],
  12: ['routeFollow', 'quessa_intro_card.route_follow', 'quessa_intro_card.paused'],
  13: ['orbit', 'quessa_intro_card.orbit', 'quessa_intro_card.paused'],
  14: ['pointNavigation', 'quessa_intro_card.go_to_anchor', 'quessa_intro_card.paused'],
};
const STOWED = 1;
const PAUSED = 3;
/** In these the motor head points where it is told to, whatever it steers. */
const AT_REST = [STOWED, 6, 10];
const ON_THE_WAY = [12, 14];

interface Reading {
  label: TextKey;
  value: string;
}

const NONE = '---';
const LABELS = {
  [SPEED_UNITS.KNOTS]: ['quessa_intro_card.sog_kn', 'quessa_intro_card.target_kn'],
  [SPEED_UNITS.MPH]: ['quessa_intro_card.sog_mph', 'quessa_intro_card.target_mph'],
  [SPEED_UNITS.KMH]: ['quessa_intro_card.sog_kph', 'quessa_intro_card.target_kph'],
} as const;
type BoatSpeedUnit = keyof typeof LABELS;
const isBoatSpeedUnit = (unit: string | undefined): unit is BoatSpeedUnit =>
  unit !== undefined && Object.hasOwn(LABELS, unit);

/** More than 100 percent is none. */
const shareOf = (percent = 0) => (Math.abs(percent) % 101) / 100;

/** Whether the motor holds a speed, and tells by `cruise` which. */
const holdsSpeed = (mode: number, propMode: number) =>
  (mode === 4 && (propMode === 0 || propMode === 2)) || (mode === 3 && propMode === 2);
const tellsPower = (mode: number, propMode: number, propRPM: number) =>
  (propMode !== 0 && propRPM >= 0) || mode === 0 || (propMode === 0 && [2, 10, 12, 13, 14].includes(mode));

/** What the page of a newer trolling motor says of it, from what it reports. */
export const dashboardOf = ({ systemData, customData }: LiveData, isConnected: boolean, unit?: string) => {
  const { mode = -1, propMode = -1, propRPM = -1, cruise, navigationPct } = systemData ?? {};
  const speedUnit = isBoatSpeedUnit(unit) ? unit : SPEED_UNITS.MPH;
  const [speedLabel, targetLabel] = LABELS[speedUnit];
  const hasPosition = isConnected && !isInvalidValue(customData?.currentLatitude);
  const speedText = (speed?: number) =>
    hasPosition && speed !== undefined && !isInvalidValue(speed)
      ? truncateToOneDecimal(getConvertedSpeed(speed, speedUnit))
      : '0.0';

  const [icon, text, paused] = MODES[mode] ?? (['manual'] as const);
  const isMoving = isConnected && mode !== STOWED;
  const power = (): Reading => {
    const label = 'quessa_intro_card.prop_percentage';
    if (!isMoving) return { label, value: NONE };
    if (holdsSpeed(mode, propMode)) return { label: targetLabel, value: speedText(cruise) };
    if (propMode === 0 && mode === 3) return { label, value: '0' };
    const isTold = systemData?.propRPM !== undefined && tellsPower(mode, propMode, propRPM);
    return { label, value: isTold ? String(Math.abs(propRPM)) : NONE };
  };

  return {
    icon: isConnected ? MODE_ICONS[icon] : MODE_ICONS.notConnected,
    text: isConnected
      ? (propMode === PAUSED && paused) || text
      : ('quessa_intro_card.not_connected' as const),
    speed: { label: speedLabel, value: isConnected ? speedText(customData?.speedOverGround) : NONE },
    power: power(),
    hasPosition,
    /** From 0 to 1. */
    powerShare: isMoving ? shareOf(systemData?.propRPM) : 0,
    wayShare: isConnected && ON_THE_WAY.includes(mode) ? shareOf(navigationPct) : undefined,
    isIdle: isConnected && propMode === 0,
    /** Absent while there is nothing to turn. */
    propeller: isConnected && ![-1, 0, PAUSED].includes(propMode) ? { isTurning: propRPM > 0 } : undefined,
    /** Degrees. Nothing where it goes back at once. */
    steering: isConnected && !AT_REST.includes(mode) ? (systemData?.steeringActual ?? 0) : undefined,
  };
};
