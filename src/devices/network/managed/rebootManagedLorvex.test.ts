import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { requestLorvexAuthenticationWithPin } from '../../link/lorvex/lorvexCommands';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { addAuthentication } from '../../registry/deviceActions';
import { postDevice } from '../../registry/deviceOperations';
import { select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import { getMfdMonitorDetectedMfds, mfdMonitorConnected } from '../devicesMonitorState';
import { rebootManagedLorvex } from './rebootManagedLorvex';

const IP = '127.0.0.24';
const CODE = '120046113FE127112';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
});
afterEach(() => run.end());

it('restarts the sailing processor with its token, also where that was kept without the product code', async () => {
  const asked = sendWebsocketCommandToMfd(IP, requestLorvexAuthenticationWithPin('1234'));
  await vi.advanceTimersByTimeAsync(100);
  const { token } = JSON.parse(await asked).Authentication;
  const { properties, ...processor } = device(CODE, 'Regatta');
  run.store.dispatch(
    // Its address of another day.
    postDevice({ ...processor, serial_number: '120046113', properties: { ...properties, ip: '127.0.0.9' } }),
  );
  run.store.dispatch(select(CODE));
  run.store.dispatch(
    addAuthentication({
      registeredDeviceID: '12004611347093',
      authenticationRequired: true,
      authenticated: true,
      data: { token },
    }),
  );
  run.store.dispatch(mfdMonitorConnected({ IP, Name: 'Regatta', SerialNumber: '120046113' }));

  run.store.dispatch(rebootManagedLorvex());
  await vi.advanceTimersByTimeAsync(1000);
  expect(boat.stateOf({ id: 'processor' }).isAway).toBe(true);
  expect(getMfdMonitorDetectedMfds(run.state)).toEqual([]);
});
