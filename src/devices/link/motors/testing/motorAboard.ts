import type { Run } from '@/app/testing/run';
import { BoatNetwork } from '../../../../../simulators/boat/network/boatNetwork';
import { trollingMotor } from '../../../../../simulators/boat/units/trollingMotor';
import { getDevicesSuccess } from '../../../registry/deviceActions';
import { select } from '../../../registry/managedDeviceState';
import { device } from '../../../registry/testing/deviceCloud';

export const MOTOR = 'bow';

/** The phone is near a newer trolling motor, which its user has registered and whose page is open. */
export const goNearMotor = (run: Run) => {
  const boat = new BoatNetwork();
  const unit = trollingMotor({
    id: MOTOR,
    address: '127.0.0.26',
    details: { name: 'Dravel', version: '1.2.3', language: 'en', serialNumber: 'D26' },
  });
  boat.add(unit);
  run.phone.goAboard(boat.phone('skerry'));
  const motor = {
    ...device('7', 'Bow'),
    device_type_id: 'quessa-trolling',
    properties: { type: 'trolling', addressId: { android: MOTOR, ios: '' } },
  };
  run.store.dispatch(getDevicesSuccess([motor]));
  run.store.dispatch(select(motor.local_id));
  return boat;
};
