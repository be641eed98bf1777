/*
 * Lets a unit turn up on several Wi-Fi networks, and checks when something of the user's may go to
 * it. Each step sets the phone's network, reports the unit as found there, and then begins a
 * transfer with a scripted answer. The known networks stay in the store from step to step, so the
 * order of the meetings matters within a test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { loginSuccess } from '@/core/session/authActions';
import { upsertDevice } from '../registry/deviceOperations';
import { getAllDevices } from '../registry/registrySelectors';
import { device } from '../registry/testing/deviceCloud';
import { deviceMonitorConnectedToSsid } from './devicesMonitorState';
import { updatePairedDeviceState } from './discovery/foundUnits';
import { isKnownHere, mayGiveTo } from './familiarNetwork';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  run.store.dispatch(upsertDevice({ ...device('helm', 'Helm'), serial_number: '7' }));
});
afterEach(() => run.end());

const helm = () => getAllDevices(run.state)[0]!;
/** The unit, or whoever announces its number, is found on that Wi-Fi. */
const meetOn = (network: string) => {
  run.phone.scripted.wifi = network;
  // For an empty name the store is told nothing: it stays with the network before, while the phone
  // itself names none.
  if (network) run.store.dispatch(deviceMonitorConnectedToSsid(network));
  run.store.dispatch(updatePairedDeviceState({ SerialNumber: 7 }));
};
/** What the user is asked, and whether the unit may get something after that answer. */
const begin = async (answer: 'Cancel' | 'Continue') => {
  const end = run.store.dispatch(mayGiveTo(helm()));
  // Lets the question appear. Awaiting the result first would never end, since that waits for a
  // button.
  await vi.advanceTimersByTimeAsync(1);
  // Taken out, so that the next call counts only its own questions.
  const asked = run.phone.alerts.splice(0);
  for (const { buttons } of asked) buttons.find(({ text }) => text === answer)?.onPress?.();
  return [asked.length, await end];
};

it('asks once for each Wi-Fi on which a known unit turns up, and lets nothing go there by itself before', async () => {
  meetOn('Skjærgård');
  expect(await begin('Cancel')).toEqual([0, true]);
  meetOn('Harbor');
  meetOn('Skjærgård');
  meetOn('Harbor');
  // Turning up at Harbor twice is no consent: the record still lists only Skjærgård as known.
  expect(await isKnownHere(helm())).toBe(false);
  expect(await begin('Cancel')).toEqual([1, false]);
  // The refusal stored nothing, so the question comes again. This consent adds Harbor, and the
  // next call asks no more.
  expect(await begin('Continue')).toEqual([1, true]);
  expect(await begin('Cancel')).toEqual([0, true]);
  expect(await isKnownHere(helm())).toBe(true);
  meetOn('Skjærgård');
  expect(await begin('Cancel')).toEqual([0, true]);
  meetOn('Elsewhere');
  expect(await isKnownHere(helm())).toBe(false);
});

it('asks neither on a Wi-Fi whose name the phone is not told, nor on that of the unit itself', async () => {
  meetOn('Skjærgård');
  meetOn('');
  expect(await begin('Cancel')).toEqual([0, true]);
  const { properties } = helm();
  // A network that equals the ssid in the unit's record counts as known without being in the list.
  run.store.dispatch(upsertDevice({ ...helm(), properties: { ...properties, ssid: 'Helm-21' } }));
  meetOn('Helm-21');
  expect(await begin('Cancel')).toEqual([0, true]);
});
