/*
 * Checks which of a hub's announced addresses is picked for the subnet of the phone, and which
 * statuses a SardelService passes on between its start and its stop. Each test gets a new run and
 * a simulated boat.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import type { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { translateServiceToRovaneAddress } from './hubs';
import { SardelService } from './SardelService';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
});
afterEach(() => run.end());

it.each([
  ['10.0.3.5', '255.255.254.0', ['fe80::1', '10.0.4.7', '10.0.2.9', '10.0.3.1'], '10.0.2.9'],
  ['10.0.3.5', '255.255.255.128', ['10.0.3.200', '10.0.3.100'], '10.0.3.100'],
  ['10.0.3.5', '255.255.255.0', ['192.168.0.20', '192.168.1.20'], '192.168.0.20'],
  ['10.0.3.5', '255.255.255.0', ['fd12::1'], 'fd12::1'],
  [undefined, '', ['fd12::1', '10.0.3.1'], 'fd12::1'],
  ['10.0.3.5', '255.255.255.0', [], ''],
])('a phone at %s/%s reaches a hub at %j by %s', async (address, subnetMask, addresses, reached) => {
  run.phone.platform.wifi.subnet = async () => (address ? { address, subnetMask } : undefined);
  const hub = { name: 'Helm', addresses, port: 8080, txt: {} };
  expect(await translateServiceToRovaneAddress([hub])).toEqual([{ name: 'Helm', ip: reached, port: 8080 }]);
});

it('follows what is known of the watch until it is stopped', async () => {
  const heard: unknown[] = [];
  const service = new SardelService();
  await service.start((event) => heard.push(event.action === 'statusChange' ? event.status : event.error));
  expect(heard).toEqual([1, 3, 7]);
  boat.change('watch', { isAway: true });
  expect([heard.at(-1), service.isReadyToCommunicate]).toEqual([3, true]);
  boat.change('watch', { hasApp: false });
  expect([heard.at(-1), service.isReadyToCommunicate]).toEqual([1, false]);
  service.stop();
  boat.change('watch', { hasApp: true });
  // Three from the start and one for each change before the stop; the last change adds none.
  expect(heard).toHaveLength(5);
});
