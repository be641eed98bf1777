import type { Run } from '@/app/testing/run';
import { BoatNetwork } from '../../../../../simulators/boat/network/boatNetwork';
import { trollingMotor } from '../../../../../simulators/boat/units/trollingMotor';
import { getDevicesSuccess } from '../../../registry/deviceActions';
import { select } from '../../../registry/managedDeviceState';
import { device } from '../../../registry/testing/deviceCloud';

export const MOTOR = 'bow';

/** The phone is near newer trolling motors, which its user has registered. The page of the first one is open. */
export const goNearMotor = (run: Run, ids: readonly string[] = [MOTOR]) => {
  const boat = new BoatNetwork();
  for (const id of ids) {
    boat.add(
      trollingMotor({
        id,
        address: '127.0.0.26',
        details: { name: 'Dravel', version: '1.2.3', language: 'en', serialNumber: 'D26' },
      }),
    );
  }
  run.phone.goAboard(boat.phone('skerry'));
  const motors = ids.map((id, index) => ({
    ...device(String(7 + index), id),
    device_type_id: 'quessa-trolling',
    properties: { type: 'trolling', addressId: { android: id, ios: '' } },
  }));
  run.store.dispatch(getDevicesSuccess(motors));
  run.store.dispatch(select('7'));
  return boat;
};
