/*
 * Works the two connection benches against a simulated boat: the one that hands hubs to the watch,
 * and the one that lists who is on the Wi-Fi. Besides the texts shown, the tests follow which
 * buttons can be pressed, as that tells whether something is running.
 */
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import MfdMonitorDebugListsScreen from './MfdMonitorDebugListsScreen';
import SardelDebugScreen from './SardelDebugScreen';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
});
afterEach(() => run.end());

const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  // Leaves time for a search to end before the outcome is read.
  await settle(5000);
};
const isDisabled = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';
/**
 * True stands for a button that can be pressed.
 */
const states = (...names: string[]) => names.map((name) => !isDisabled(name));

const watch = () => boat.units.find(({ id }) => id === 'watch')?.details?.displays;

it('hands the watch the hubs that are there, each time that it begins', async () => {
  await showScreen(run, SardelDebugScreen);
  const names = ['Start', 'Stop', 'Update services to watch'];
  expect(states(...names)).toEqual([true, false, false]);
  for (let turn = 0; turn < 2; turn += 1) {
    // Emptied before each start, so that the second turn cannot pass on what the first one handed
    // over.
    boat.change('watch', { displays: '' });
    await press('Start');
    expect(screen.getByText('Watch status: isReadySendForegroundMsg')).toBeTruthy();
    expect(states(...names)).toEqual([false, true, true]);
    expect(watch()).toBe('Displays');
    await press('Stop');
    expect(states(...names)).toEqual([true, false, false]);
  }

  await press('Start');
  // Set only after the start has handed over the hubs, so the refusal comes from the update alone.
  boat.change('watch', { refuses: true });
  await press('Update services to watch');
  await press('Stop');
  // Now the watch cannot even be asked, so the start itself fails, and that too has to end in an
  // alert.
  vi.spyOn(run.phone.platform.watchLink, 'ask').mockRejectedValue(new Error('No session'));
  await press('Start');
  expect(run.phone.alerts).toMatchObject([
    { title: 'sendMessage replay REFUSED', buttons: [{ text: 'OK' }] },
    { title: 'No session', buttons: [{ text: 'OK' }] },
  ]);
});

it('shows who is on the Wi-Fi, while the monitor runs or after a single scan', async () => {
  // A phone tells the name once it may. To those who listen that is no change.
  const { network, wifi } = run.phone.platform;
  // The check gives an answer taken beforehand, so the scan brings no news to those who listen.
  // The Wi-Fi details can then only appear because the button reads them itself.
  vi.spyOn(network, 'check').mockResolvedValue(await network.check());
  const name = vi.spyOn(wifi, 'currentName').mockRejectedValue(new Error('Not told'));
  await showScreen(run, MfdMonitorDebugListsScreen);
  expect(screen.getByText('Wifi AP details: {}')).toBeTruthy();
  // Opening the screen neither scans nor starts the monitor.
  expect(screen.queryByText('Cockpit - 127.0.0.23')).toBeNull();
  name.mockRestore();
  fireEvent.click(screen.getByRole('button', { name: 'Scan now' }));
  // Ten milliseconds catch the scan while it is under way, when its button has to be disabled.
  await settle(10);
  expect([screen.queryByText('Scanning Network: true') !== null, isDisabled('Scan now')]).toEqual([
    true,
    true,
  ]);
  await settle(5000);
  expect(screen.getByText(/^Wifi AP details: .*"ssid": "Skjærgård"/s)).toBeTruthy();
  expect(screen.getByText('Cockpit - 127.0.0.23')).toBeTruthy();

  await press('Start');
  // A running monitor does not stand in the way of a single scan.
  expect(states('Start', 'Stop', 'Scan now')).toEqual([false, true, true]);
  expect(screen.getByText('Helm - 127.0.0.21')).toBeTruthy();
  await press('Stop');
  expect(states('Start', 'Stop')).toEqual([true, false]);
});
