import type { Unit } from '../network/unit';
import type { Make } from './make';

/** Holds the boat where it is. It is on no network: phones reach it by Bluetooth alone. */
export const trollingMotor = ({ id, address, details }: Pick<Make, 'id' | 'address' | 'details'>): Unit => ({
  id,
  address,
  ports: {},
  details,
  motor: {
    peripherals: [
      {
        index: 0,
        status: 0,
        deviceModel: 'Wendrel Remote',
        serialNumber: 'R-0117',
        softwareVersion: '1.1.0',
      },
      {
        index: 1,
        status: 1,
        deviceModel: 'Quindra Foot Pedal',
        serialNumber: 'P-0442',
        softwareVersion: '1.0.3',
      },
    ],
  },
});
