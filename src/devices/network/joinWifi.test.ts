/*
 * Checks how the phone gets on and off the Wi-Fi of a unit, with a scripted phone whose network
 * name and address change under way. A join is started without awaiting it, the clock is moved by
 * hand, and the outcome is read at exact moments. The numbers therefore pin down the timing: the
 * panel after one second, looks half a second apart, the end after ten seconds.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { delay } from '@/measures/time';
import type { NetworkReport } from '@/platform';
import { getMiniToast } from '@/ui/popups/miniToastState';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { device } from '../registry/testing/deviceCloud';
import {
  connectToNetwork,
  disconnectFromWifi,
  getSSID,
  getWifiAPDetails,
  isConnectedToWifi,
  prepareConnectToNetwork,
  reachNetwork,
} from './joinWifi';
import { isConnectedToMfd } from './managed/managedUnitWifi';
import { extractNetworkDetailFromDevice } from './networkDetails';

const helm = { ssid: 'Helm-21', passphrase: 'starboard' };
const elsewhere = { ssid: 'Marina', ip: '10.0.0.5' };

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // Each test begins on a foreign network that has an address, so being on some Wi-Fi is not
  // enough for a success.
  run.phone.scripted.wifi = elsewhere.ssid;
  run.phone.scripted.wifiAddress = elsewhere.ip;
});
afterEach(() => run.end());

const facilities = () => run.phone.platform;
/**
 * Moves the clock and lets waiting promises go on, which awaiting a join alone would not do.
 */
const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
/** What comes of a join, and when: in half seconds. */
const outcome = (joining: Promise<string>) => {
  // Handed out before the join has settled: the text stays undefined while it is pending. Success
  // and failure land in the same field, and a rejection is handled here, so a test can look at it
  // whenever it likes.
  const seen: { text?: string } = {};
  joining.then(
    (text) => {
      seen.text = text;
    },
    (error) => {
      seen.text = error.message;
    },
  );
  return seen;
};

it('lets the user join on newer Android phones: the password is copied, then the panel opens', async () => {
  const joining = outcome(connectToNetwork(helm));
  // One millisecond short of the panel: by now the password is copied and the message shown, so
  // the user has both before the panel covers the app.
  await later(999);
  expect(getMiniToast(run.state).message).toContain('Helm-21');
  expect(facilities().copyText).toHaveBeenCalledWith('starboard');
  expect(facilities().links.openAndroidPanel).not.toHaveBeenCalled();
  await later(1);
  expect(facilities().links.openAndroidPanel).toHaveBeenCalledWith('android.settings.panel.action.WIFI');
  expect(facilities().wifi.join).not.toHaveBeenCalled();

  // On the network at once, with an address a little later.
  Object.assign(run.phone.scripted, { wifi: 'Helm-21', wifiAddress: undefined });
  // The right name without an address is not yet a connection, however many looks find it.
  await later(2000);
  expect(joining.text).toBeUndefined();
  run.phone.scripted.wifiAddress = '192.168.76.2';
  // The address came at 3000 milliseconds, and the look due by 3500 finds it.
  await later(500);
  expect(joining.text).toBe('CONNECTION SUCCESS');
  // The subnet is the address up to and including its last dot.
  expect(await getWifiAPDetails()).toEqual({ ssid: 'Helm-21', ip: '192.168.76.2', subnet: '192.168.76.' });
});

it.each([
  ['nobody picks it', {}],
  ['the phone gets no address there', { wifi: helm.ssid, wifiAddress: undefined }],
  ['the system does not tell where the phone is', { wifi: '' }],
])('gives up after twenty looks when %s', async (_why, phone) => {
  Object.assign(run.phone.scripted, phone);
  const joining = outcome(connectToNetwork(helm));
  // Twenty looks at 500 milliseconds make 10,000, counted from the call, with the second before
  // the panel included. So at 9999 it is still pending, and one millisecond later it has failed.
  await later(9999);
  expect(joining.text).toBeUndefined();
  await later(1);
  expect(joining.text).toBe('CONNECTION FAILED');
});

it('asks the system of other phones to join, and takes only a refusal of the user for an answer', async () => {
  run.phone.scripted.os = 'ios';
  const join = vi.mocked(facilities().wifi.join);
  // This refusal of the system does not end the join: the phone may still get there, as it does
  // before 1500 milliseconds are over.
  join.mockRejectedValueOnce(new Error('unable to connect'));
  const slow = outcome(connectToNetwork(helm));
  await later(1000);
  expect(join).toHaveBeenCalledWith({ name: 'Helm-21', passphrase: 'starboard' });
  run.phone.scripted.wifi = 'Helm-21';
  await later(500);
  expect(slow.text).toBe('CONNECTION SUCCESS');

  run.phone.scripted.wifi = 'Marina';
  // The wording of the error tells that the user declined. It ends the join without moving the
  // clock, although the looks would have gone on.
  join.mockRejectedValueOnce(new Error("failed to get user's approval."));
  const refused = outcome(connectToNetwork(helm));
  await later(0);
  expect(refused.text).toBe('CancelledByUser');
  expect(facilities().copyText).not.toHaveBeenCalled();
});

it('can be abandoned, before it begins and before the panel opens', async () => {
  // An abort from before the call still lets the Wi-Fi be switched on, but nothing reaches the
  // clipboard.
  const early = outcome(connectToNetwork(helm, AbortSignal.abort()));
  await later(0);
  expect(early.text).toBe('CancelledByUser');
  expect(facilities().wifi.switchOn).toHaveBeenCalledWith(true);
  expect(facilities().copyText).not.toHaveBeenCalled();

  const cancel = new AbortController();
  const joining = outcome(connectToNetwork(helm, cancel.signal));
  // At 700 milliseconds the password is copied, and the panel is due only at 1000.
  await later(700);
  cancel.abort();
  // Longer than a whole join of ten seconds, so a panel or another outcome that came late would
  // show.
  await later(20_000);
  expect(joining.text).toBe('CancelledByUser');
  expect(facilities().links.openAndroidPanel).not.toHaveBeenCalled();
});

it.each([
  ['has joined', async () => helm.ssid, 550],
  ['is on some network', () => Promise.reject(new Error('No name without the location')), 10_150],
])('can be abandoned while the system says that the phone %s', async (_what, tell, time) => {
  // Each answer takes 100 milliseconds, so that the abort falls while a question is open. What
  // arrives after it, the right name or an error, must not turn the outcome into a success or a
  // failure.
  vi.spyOn(facilities().wifi, 'currentName').mockImplementation(() => delay(100).then(tell));
  const cancel = new AbortController();
  const joining = outcome(reachNetwork(helm, cancel.signal));
  await later(time);
  cancel.abort();
  await later(20_000);
  expect(joining.text).toBe('CancelledByUser');
});

it('fails at once when the password can not be copied', async () => {
  // Without the copy the user would have nothing to paste in the panel, so there is no wait for
  // looks that can't succeed.
  vi.mocked(facilities().copyText).mockRejectedValueOnce(new Error('no clipboard'));
  const joining = outcome(connectToNetwork(helm));
  await later(0);
  expect(joining.text).toBe('CONNECTION FAILED');
});

it('has the user forget old settings that are in the way', async () => {
  expect(await prepareConnectToNetwork(helm)).toBe(true);
  vi.mocked(facilities().wifi.forget).mockResolvedValueOnce(false);
  const preparing = prepareConnectToNetwork(helm);
  // Not awaited yet, because the preparation waits for the button of the alert.
  await later(0);
  const [alert] = run.phone.alerts;
  expect(alert?.message).toContain('Helm-21');
  expect(facilities().links.openAndroidPanel).not.toHaveBeenCalled();
  alert?.buttons[0]?.onPress?.();
  // False even after the user has gone to the panel: the old settings were still there when it was
  // asked, so the caller can't take the network as ready.
  expect(await preparing).toBe(false);
  expect(facilities().links.openAndroidPanel).toHaveBeenCalled();
});

it('answers where the phone is and whether it has left, whatever the system says', async () => {
  expect([await isConnectedToWifi({ ssid: 'Marina' }), await isConnectedToWifi(helm)]).toEqual([true, false]);
  vi.mocked(facilities().wifi.leave).mockRejectedValueOnce(
    new Error('can not removeConfiguredNetwork Helm-21'),
  );
  // The first call meets the error and answers false instead of rejecting; the second finds the
  // system willing again.
  expect([await disconnectFromWifi(helm), await disconnectFromWifi(helm)]).toEqual([false, true]);
  run.phone.scripted.wifi = '';
  // An empty name means that the network is unknown, so it doesn't even match a network whose ssid
  // is empty.
  expect([await getSSID(), await isConnectedToWifi({ ssid: '' })]).toEqual([undefined, false]);
});

it('knows the networks of units alone, and a password that was stored under another name', async () => {
  const helmOnMarina = device('helm', 'Helm');
  helmOnMarina.properties.ssid = 'Marina';
  expect(await isConnectedToMfd(helmOnMarina)).toBe(true);
  // The ssid still matches; the type alone makes the difference.
  helmOnMarina.properties.type = 'trolling';
  expect(await isConnectedToMfd(helmOnMarina)).toBe(false);

  // The misspelt key is meant: records may hold the password there, and the empty one under the
  // right key must not win over it.
  const stored = { ssid: 'Helm-21', passphrase: '', passhprase: 'starboard' };
  expect(extractNetworkDetailFromDevice(stored)).toMatchObject(helm);
});

it('is on the Wi-Fi of a unit once the user has pasted what was copied', async () => {
  const boat = new BoatNetwork();
  boat.add({
    id: 'helm',
    address: '127.0.0.21',
    ports: {},
    hotspot: { name: helm.ssid, passphrase: helm.passphrase },
  });
  boat.change('helm', { hasHotspot: true });
  const phone = boat.phone('skerry');
  run.phone.goAboard(phone);
  const joining = outcome(connectToNetwork(helm));
  await later(1000);
  // The arguments of the last copy are a list of one, which String turns into its text:
  // ['starboard'] gives 'starboard'. So the phone joins with what was really copied, not with what
  // the test knows.
  await phone.wifi.join({
    name: helm.ssid,
    passphrase: String(vi.mocked(facilities().copyText).mock.lastCall),
  });
  await later(500);
  expect(joining.text).toBe('CONNECTION SUCCESS');
  const reports: NetworkReport[] = [];
  facilities().network.subscribe((report) => reports.push(report));
  // The subscriber has its first report without any move of the clock, and it must name the same
  // address as the direct question.
  expect(reports[0]?.wifi?.address).toBe((await getWifiAPDetails()).ip);
});
