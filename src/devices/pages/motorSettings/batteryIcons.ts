import { SystemBatteryStatus } from '../../link/motors/motorValues';

const LOW = '#F1C40F';
const VERY_LOW = '#F01600';

/** One step down is yellow, the lowest are red; a good charge takes the colour of what stands beside it. */
const battery = (size: number, box: string, bars: number, color = 'currentColor') => {
  const bar = Array.from({ length: bars }, (_, index) => `<path d="M${9 + 5 * index} 14v5"/>`).join('');
  return `<svg width="${size}" height="${size}" viewBox="0 0 32 32" fill="none" xmlns="http://www.w3.org/2000/svg"><g stroke="${color}" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">${box}<g stroke-width="3">${bar}</g></g></svg>`;
};

const WITH_POSTS = '<rect x="4" y="9" width="24" height="15" rx="2"/><path d="M8 9V6h3v3M21 9V6h3v3"/>';
const CELL = '<rect x="5" y="10" width="22" height="13" rx="2"/><path d="M2 14.5v4"/>';

const motor = (bars: number, color?: string) => battery(32, WITH_POSTS, bars, color);
const cell = (bars: number, color?: string) => battery(40, CELL, bars, color);

interface BatteryIcon {
  svg: string;
  flashing: boolean;
}

const MOTOR: Record<number, string> = {
  [SystemBatteryStatus.VERY_LOW]: motor(1, VERY_LOW),
  [SystemBatteryStatus.LOW]: motor(2, LOW),
};
const PERIPHERAL: Record<number, string> = {
  [SystemBatteryStatus.VERY_LOW]: cell(1, VERY_LOW),
  [SystemBatteryStatus.LOW]: cell(1, VERY_LOW),
  [SystemBatteryStatus.HALF]: cell(2, LOW),
};
const FULL_MOTOR = motor(3);
const FULL_CELL = cell(3);

/** The charge of a newer motor and of what is attached to it, as the motor tells it: its own first. */
export const getQuessaBatteryStatus = (batteries?: readonly number[]) => ({
  motorBattery: (): BatteryIcon | undefined => {
    const [own = SystemBatteryStatus.NORMAL] = batteries ?? [];
    return batteries && { svg: MOTOR[own] ?? FULL_MOTOR, flashing: false };
  },
  getPeripheralBatteryByIndex: (index?: number): BatteryIcon | undefined => {
    const own = index === undefined ? undefined : batteries?.[index + 1];
    return own === undefined || own === SystemBatteryStatus.NOT_AVAILABLE
      ? undefined
      : { svg: PERIPHERAL[own] ?? FULL_CELL, flashing: own === SystemBatteryStatus.VERY_LOW };
  },
});
