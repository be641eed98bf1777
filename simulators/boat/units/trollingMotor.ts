import { MotorAboard } from '../motors/motorAboard';
import type { Unit } from '../network/unit';
import type { Make } from './make';

const PERIPHERALS = [
  { index: 0, status: 0, deviceModel: 'Wendrel Remote', serialNumber: 'R-0117', softwareVersion: '1.1.0' },
  {
    index: 1,
    status: 1,
    deviceModel: 'Quindra Foot Pedal',
    serialNumber: 'P-0442',
    softwareVersion: '1.0.3',
  },
];

/** Holds the boat where it is. It is on no network: phones reach it by Bluetooth alone. */
export const trollingMotor = ({ id, address, details }: Pick<Make, 'id' | 'address' | 'details'>): Unit => {
  const all = {
    ...details,
    mode: 0,
    propMode: 0,
    propRPM: 0,
    cruise: 0,
    speed: 0.4,
    errors: '',
    calibrates: true,
    // What it makes of firmware that has come whole, and whether it runs that after its restart.
    upgradeResult: 1,
    installs: true,
  };
  return { id, address, ports: {}, details: all, motor: new MotorAboard(PERIPHERALS, all) };
};
