/*
 * Runs the monitor against a simulated boat and phone and compares the list of detected units in
 * the store with who can be reached. Each test gets a new run, whose clock moves only when `later`
 * moves it, so the waits are chosen around the periods of the links, the hearing and the scans.
 * Units are changed through the boat, by replacing their ports, or by mocking what the phone
 * finds; the monitor has to notice by itself. The last group sends the app to the background and
 * checks what rests there, what goes on and what is caught up on return.
 */
import type { Duplex } from 'node:stream';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import { onBackgroundStateChange } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { loginSuccess } from '@/core/session/authActions';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { BOAT_WIFI } from '../../../../simulators/boat/network/boatWifi';
import { webPort } from '../../../../simulators/boat/network/ports';
import { chartplotter } from '../../../../simulators/boat/units/chartplotter';
import { monitorPort } from '../../../../simulators/boat/units/monitorPort';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { BRIVEL_BRAND } from '../../device/vocabulary';
import { mfdMirroringSession } from '../../mirroring/mirroringState';
import { reset, start as startAdding } from '../../registry/addingState';
import { upsertDevice } from '../../registry/deviceOperations';
import { select } from '../../registry/managedDeviceState';
import { getAllDevices, getDeviceById } from '../../registry/registrySelectors';
import { device } from '../../registry/testing/deviceCloud';
import { end as endSync, start as startSync } from '../../sync/syncState';
import { removeInstallVerification, startInstallVerification } from '../../updates/softwareUpdates';
import {
  getMfdForSerialNumber,
  getMfdMonitorDetectedMfds,
  isMfdMonitorScanning,
  mfdMonitorCurrentNetwork,
} from '../devicesMonitorState';
import {
  connectAndMonitorDevice,
  scanNetworkForMFDs,
  startMFDMonitorService,
  stopMFDMonitorService,
} from './monitor';
import { checkZorvikDeviceInNetworkTopology } from './newerUnits';
import { onDisconnectedFromMfd, onDiscoveredDevice } from './unitLinks';

/**
 * Written out again because chartplotterLink.ts keeps its own to itself: a change of the bytes
 * sent there fails here. The leading 0, 6 counts the six bytes after it.
 */
const QUESTION = [0, 6, 0, 1, 0x6d, 0x6f, 0x6e, 0x74];
const SKIPPER = { _id: 'u', email: 'skipper@example.com' };

let run: Run;
let boat: BoatNetwork;
let phone: ReturnType<BoatNetwork['phone']>;
// The order matters: the boat is attached to the run, and the phone is taken from that boat.
beforeEach(async () => {
  run = await Run.start();
  boat = goAboard(run);
  phone = boat.phone('skerry');
});
// Stopping also closes the links and ends the hearing of tests that merely scanned and never
// started the service. It comes first because all of that is held per run.
afterEach(() => {
  run.store.dispatch(stopMFDMonitorService());
  run.end();
});

/**
 * Fires the timers that fall due and lets promises settle in between. With 0 it still lets pending
 * promises finish.
 */
const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
/**
 * Sorted, since the order in which units are found is not fixed. Expected lists must be sorted in
 * the same way.
 */
const names = () =>
  getMfdMonitorDetectedMfds(run.state)
    .map(({ Name }) => Name)
    .sort();
/**
 * Starting the service returns nothing to wait for, so a fixed time has to cover the first look at
 * the Wi-Fi and the scan that follows.
 */
const start = async () => {
  run.store.dispatch(startMFDMonitorService());
  await later(7000);
};

it('keeps the list of those who are on the Wi-Fi that the phone has joined', async () => {
  const join = vi.spyOn(phone, 'connectTcp');
  await start();
  expect([names(), mfdMonitorCurrentNetwork(run.state)]).toEqual([
    ['Cockpit', 'Førerhus', 'Helm'],
    BOAT_WIFI.name,
  ]);
  // What the phone tells of its internet is no other Wi-Fi.
  const asked = join.mock.calls.length;
  // A second start does nothing while the monitor runs, and the report leads to a look that finds
  // the same name and address as before. Neither may open a connection or begin a sweep.
  run.store.dispatch(startMFDMonitorService());
  run.phone.heard.network.tell({ ...run.phone.scripted.network, isInternetReachable: true });
  await later(100);
  expect([join.mock.calls.length, isMfdMonitorScanning(run.state)]).toEqual([asked, false]);

  // With a hotspot of its own Cockpit is no longer on the shared Wi-Fi. It must vanish from the
  // list there, and be the one unit left once the phone has joined that hotspot.
  boat.change('cockpit', { hasHotspot: true });
  await later(13_000);
  expect(names()).toEqual(['Førerhus', 'Helm']);
  await phone.wifi.join({ name: 'Cockpit-23', passphrase: 'half-hitch' });
  await later(7000);
  expect(names()).toEqual(['Cockpit']);
  // The Wi-Fi goes before the report does, because the report sets off the look that reads it. No
  // name and no address then mean that the phone has left, which empties the list without waiting
  // for any timer.
  phone.joined = undefined;
  run.phone.setOnline(false);
  await later(0);
  expect([names(), mfdMonitorCurrentNetwork(run.state)]).toEqual([[], null]);
});

it('lists everybody again on an iPhone whose Wi-Fi was gone for two seconds', async () => {
  run.phone.scripted.os = 'ios';
  await start();
  // The cut lines take the chartplotters off the list, and a new scan is needed to bring them
  // back. The service scans only a network that differs from the last one, so it must have noticed
  // the two seconds without an address; otherwise the return would count as the same Wi-Fi.
  phone.joined = undefined;
  boat.cutLines();
  run.phone.setOnline(false);
  await later(2000);
  phone.joined = BOAT_WIFI.name;
  run.phone.setOnline(true);
  await later(7000);
  expect(names()).toEqual(['Cockpit', 'Førerhus', 'Helm']);
});

it('asks a chartplotter every three seconds, and misses the answers only of one that has ever answered', async () => {
  const heard: number[][] = [];
  const helm = boat.units.find(({ id }) => id === 'helm');
  // Read anew for every question, so that the test can switch the answers on and off while the
  // connection stands.
  const unit = { isMute: true };
  Object.assign(helm?.ports ?? {}, {
    6633: {
      serve: (line: Duplex) =>
        line.on('data', (bytes: Buffer) => {
          heard.push([...bytes]);
          if (!unit.isMute) line.write('yes');
        }),
    },
  });
  await start();
  // A link starts its 5 seconds of patience only after a first answer, so a mute unit stays.
  // Thirty seconds at one question every 3 make the ten that are expected below.
  await later(30_000);
  expect(names()).toContain('Helm');
  expect(heard.slice(0, 3)).toEqual([QUESTION, QUESTION, QUESTION]);
  expect(heard.length).toBeGreaterThanOrEqual(10);

  unit.isMute = false;
  await later(3000);
  unit.isMute = true;
  const before = heard.length;
  // Steps of 10 ms find the first unanswered question to within 10 ms. Patience runs from there,
  // and later questions don't prolong it: after 4980 ms more at most about 4990 have passed and
  // the unit stays, after another 30 at least about 5010 and it is gone.
  while (heard.length === before) await later(10);
  await later(4980);
  expect(names()).toContain('Helm');
  await later(30);
  expect(names()).not.toContain('Helm');
});

it.each([
  ['breaks the connection', () => boat.change('helm', { isAway: true })],
  ['closes the connection', undefined],
])('drops a chartplotter that %s', async (_how, go) => {
  const lines: Duplex[] = [];
  const helm = boat.units.find(({ id }) => id === 'helm');
  // Reading the lines, though nothing is done with the bytes, lets their end arrive. This unit
  // never answers, so its patience never starts and the end of the connection alone can take it
  // off.
  Object.assign(helm?.ports ?? {}, {
    6633: { serve: (line: Duplex) => lines.push(line.resume()) },
  });
  await start();
  expect(names()).toContain('Helm');
  if (go) go();
  else for (const line of lines) line.end();
  await later(10);
  expect(names()).toEqual(['Cockpit', 'Førerhus']);
});

it('keeps a chartplotter that has another address when the link to the old one ends', async () => {
  // It offers no more than the port that a link needs. That Helm is to be found there comes from
  // the record dispatched below, a copy of the detected one with the other address.
  boat.add({ id: 'moved', address: '127.0.0.31', ports: { 6633: monitorPort } });
  run.store.dispatch(scanNetworkForMFDs());
  await later(2000);
  const [helm] = getMfdMonitorDetectedMfds(run.state).filter(({ Name }) => Name === 'Helm');
  run.store.dispatch(onDiscoveredDevice({ ...helm!, IP: '127.0.0.31' }));
  await later(100);
  // Ends the link to the first address. What that link reports must not remove an entry that has
  // the second address by now.
  boat.change('helm', { isAway: true });
  await later(10_000);
  expect(getMfdMonitorDetectedMfds(run.state).map(({ IP }) => IP)).toContain('127.0.0.31');
});

it('keeps a chartplotter that is on cable and Wi-Fi at once while one of them stands, and its address until then', async () => {
  run.store.dispatch(upsertDevice({ ...device('a', 'Helm'), serial_number: '21004711' }));
  const hotspot = { name: 'Helm-21', passphrase: 'starboard' };
  const make = { model: 'Strait 12', brand: BRIVEL_BRAND, keys: [], hotspot };
  const details = { name: 'Helm', version: '2.1.0', language: 'en', serialNumber: 21_004_711 };
  // Has the same serial number as the Helm that is aboard already, so the two addresses belong to
  // one chartplotter.
  boat.add(chartplotter(boat, { id: 'cable', address: '127.0.0.31', ...make, details }));
  await start();
  const addresses = [getDeviceById(run.state, 'a')?.properties.ip];
  // Collects each change of the address, so that a switch there and back between two checks would
  // show as well.
  run.store.subscribe(() => {
    const ip = getDeviceById(run.state, 'a')?.properties.ip;
    if (ip !== addresses.at(-1)) addresses.push(ip);
  });
  await later(30_000);
  expect(addresses).toHaveLength(1);
  // Which address is found first is not fixed. The test takes away the one in use, whichever it
  // is, and expects a move to the other.
  const isOnWifi = addresses[0] === '127.0.0.21';
  boat.change(isOnWifi ? 'helm' : 'cable', { isAway: true });
  await later(10_000);
  expect([names(), new Set(addresses)]).toEqual([
    expect.arrayContaining(['Helm']),
    new Set(['127.0.0.21', '127.0.0.31']),
  ]);
  // One move and no more: a record that went back and forth would have the same set of addresses
  // but a longer list.
  expect(addresses).toHaveLength(2);
  boat.change(isOnWifi ? 'cable' : 'helm', { isAway: true });
  await later(10_000);
  expect(names()).not.toContain('Helm');
});

it('watches a sailing processor for those who may, until it has been silent for six seconds', async () => {
  await start();
  expect(names()).not.toContain('Regatta');
  run.store.dispatch(loginSuccess({ ...SKIPPER, email: 'mate@crew.tovric.example' }));
  // A start is ignored while the monitor runs, so it has to stop before it can scan again for the
  // user who has logged in now.
  run.store.dispatch(stopMFDMonitorService());
  await start();
  expect(names()).toContain('Regatta');
  await later(60_000);
  expect(names()).toContain('Regatta');
  boat.change('processor', { isSilent: true });
  // Patience is 6 seconds from the last word, not from the moment of silence. At 2.9 seconds the
  // unit stays as long as that word came less than 3.1 seconds before the silence; at 6.1 patience
  // has run out in any case.
  await later(2900);
  expect(names()).toContain('Regatta');
  await later(3200);
  expect(names()).not.toContain('Regatta');
});

it('gives a sailing processor up that takes the connection and says nothing, and tries it with the next scan', async () => {
  run.store.dispatch(loginSuccess({ ...SKIPPER, email: 'mate@crew.tovric.example' }));
  const processor = boat.units.find(({ id }) => id === 'processor');
  const { ports } = processor ?? {};
  let tries = 0;
  // Accepts the connection and counts the requests for a heartbeat, but never sends a word, so the
  // link can end only by its patience.
  const silent = webPort({
    connect: (socket) => {
      socket.on('message', (text) => {
        if (String(text) === '{"EventReg":[44]}') tries += 1;
      });
    },
  });
  Object.assign(processor ?? {}, { ports: { 2053: silent } });
  run.store.dispatch(scanNetworkForMFDs());
  await later(15_000);
  // One try in 15 seconds, although patience was over after 6: a unit that has failed is not tried
  // again within the same scan. Cockpit is missing because this scan doesn't look for the newer
  // platform.
  expect([tries, names()]).toEqual([1, ['Førerhus', 'Helm']]);
  Object.assign(processor ?? {}, { ports });
  // A scan begins by forgetting the failures, which gives the processor, now with its own ports
  // again, another chance.
  run.store.dispatch(scanNetworkForMFDs());
  await later(1500);
  expect(names()).toContain('Regatta');
});

it('lets nobody who refuses the phone hide the others, and opens one connection to each', async () => {
  const connected = vi.spyOn(phone, 'connectTcp');
  // Without this port the wheelhouse refuses the link, and a unit is listed only once its link
  // stands.
  Object.assign(boat.units.find(({ id }) => id === 'wheelhouse')?.ports ?? {}, { 6633: undefined });
  const heard = vi.spyOn(phone.datagrams, 'hear');
  run.store.dispatch(scanNetworkForMFDs());
  await later(10_000);
  expect(names()).toEqual(['Helm']);
  // One attempt for Helm and one for the wheelhouse, however often they are found during the ten
  // seconds. The refused one is not repeated either.
  expect(connected.mock.calls.filter(([{ port }]) => port === 6633)).toHaveLength(2);
  expect(heard).toHaveBeenCalledTimes(1);
});

it('takes a unit off that the user is done with, and leaves it off until the next scan', async () => {
  run.store.dispatch(scanNetworkForMFDs());
  await later(2000);
  const helm = { ...device('a', 'Helm'), serial_number: '21004711' };
  run.store.dispatch(onDisconnectedFromMfd(helm));
  // Helm is still aboard and the hearing goes on, since the first unit heard has cleared its
  // timer. It has to be kept off the list on purpose.
  await later(10_000);
  expect(names()).toEqual(['Førerhus']);
  run.store.dispatch(scanNetworkForMFDs());
  await later(2000);
  expect(names()).toEqual(['Førerhus', 'Helm']);
});

it('leaves a unit of the newer platform off, too, while another one is there', async () => {
  const unit = (name: string, serialno: string) => ({
    name,
    addresses: ['127.0.0.23'],
    port: 8444,
    txt: { serialno, model: 'QZR' },
  });
  // Both have the same address, so taking Cockpit off must go by its serial number; going by the
  // address would remove Flybridge, too.
  vi.spyOn(boat, 'servicesFor').mockReturnValue([unit('Cockpit', '24001806'), unit('Flybridge', '2')]);
  run.store.dispatch(scanNetworkForMFDs(true));
  await later(4000);
  expect(names()).toEqual(['Cockpit', 'Flybridge']);
  run.store.dispatch(onDisconnectedFromMfd({ ...device('b', 'Cockpit'), serial_number: '24001806' }));
  await later(30_000);
  expect(names()).toEqual(['Flybridge']);
  run.store.dispatch(scanNetworkForMFDs(true));
  await later(4000);
  expect(names()).toEqual(['Cockpit', 'Flybridge']);
});

it('takes nobody for gone by a look that has begun on another Wi-Fi', async () => {
  boat.change('cockpit', { hasHotspot: true });
  await phone.wifi.join({ name: 'Cockpit-23', passphrase: 'half-hitch' });
  run.store.dispatch(scanNetworkForMFDs(true));
  await later(11_000);
  expect(names()).toEqual(['Cockpit']);
  // The service isn't running, so nothing reacts to the change of Wi-Fi. A look that began on the
  // hotspot ends here, where Cockpit can't be seen, and must not count as its absence. A later
  // look, begun on this Wi-Fi, does count.
  await phone.wifi.join({ name: BOAT_WIFI.name, passphrase: BOAT_WIFI.passphrase });
  await later(6500);
  expect(names()).toEqual(['Cockpit']);
  await later(11_000);
  expect(names()).toEqual([]);
});

it('finds units also where the phone does not tell the name of its Wi-Fi', async () => {
  vi.spyOn(phone.wifi, 'currentName').mockRejectedValue(new Error('No name without the location'));
  run.store.dispatch(scanNetworkForMFDs(true));
  // Without a name there is no sweep. The first scan finds Cockpit by looking for the newer
  // platform, this one finds the others by hearing them, so it takes both to list the three.
  run.store.dispatch(scanNetworkForMFDs());
  await later(4000);
  expect([names(), isMfdMonitorScanning(run.state)]).toEqual([['Cockpit', 'Førerhus', 'Helm'], false]);
});

it('leaves the record of a unit alone that tells what is known', async () => {
  const known = { ssid: 'Helm-21', type: 'mfd', last_seen_on_network: BOAT_WIFI.name };
  // The leading zeros of the serial number must not keep the record from being matched with the
  // 21004711 of the unit.
  const helm = {
    ...device('a', 'Helm'),
    serial_number: '0021004711',
    device_software_version: '2.1.0',
    properties: { ...known, ip: '127.0.0.21', brand: 'Brivel', model: 'Strait 12' },
  };
  // The name differs from what the unit tells, Cockpit: one that is given in the app is no reason
  // to write the record.
  const cockpit = {
    ...device('b', 'My own name'),
    serial_number: '24001806',
    device_software_version: '2.4.118',
    properties: { ...known, ip: '127.0.0.23', brand: 'Caldrin', model: 'QZR' },
  };
  run.store.dispatch(upsertDevice(helm));
  run.store.dispatch(upsertDevice(cockpit));
  // The unit puts its platform before the version and the record doesn't. QZR-2.1.0 and 2.1.0 have
  // to count as equal, or the record would be written and get an `updated_at`.
  Object.assign(boat.units[0]?.details ?? {}, { version: 'QZR-2.1.0' });
  await start();
  run.store.dispatch(scanNetworkForMFDs());
  await later(60_000);
  expect(getAllDevices(run.state)).toEqual([helm, cockpit]);

  Object.assign(boat.units[0]?.details ?? {}, { version: 'QZR-2.2.0' });
  await later(1000);
  expect(getDeviceById(run.state, 'a')).toMatchObject({
    device_software_version: '2.2.0',
    properties: { ...helm.properties, updated_at: expect.any(String) },
  });
});

it('looks for units of the newer platform in turn, under both names, at an address that it can use', async () => {
  const cockpit = boat.units.find(({ id }) => id === 'cockpit');
  Object.assign(cockpit?.details ?? {}, { awaitsUpdate: true });
  const record = { ...device('b', 'Cockpit'), serial_number: '24001806' };
  run.store.dispatch(scanNetworkForMFDs(true));
  await later(1000);
  // Asked while the look of the scan is under way, so it has to wait for its turn. Awaiting it
  // here would never end, because the clock moves only through the calls of `later` below.
  const isThere = checkZorvikDeviceInNetworkTopology(record);
  await later(5000);
  // One entry, though two looks are after the same unit. The others are missing because the sweep
  // ends early while the monitor isn't running and the phone can hear announcements.
  expect(getMfdMonitorDetectedMfds(run.state)).toEqual([
    {
      IP: '127.0.0.23',
      Name: 'Cockpit',
      Model: 'QZR',
      Brand: 'Caldrin',
      VersionName: 'QZR-2.4.118',
      SerialNumber: '24001806',
    },
  ]);
  await later(6000);
  expect(await isThere).toBe(true);

  // One is listed under its second address, as the first is of the link-local IPv6 kind. Two has
  // no other kind and Three has no serial number, so neither may appear; the match below also
  // fails on any extra entry.
  vi.spyOn(boat, 'servicesFor').mockReturnValue([
    { name: 'One', addresses: ['fe80::1', '192.168.4.1'], port: 8444, txt: { serialno: '1', model: 'QZR' } },
    { name: 'Two', addresses: ['fe80::2'], port: 8444, txt: { serialno: '2', model: 'QZR' } },
    { name: 'Three', addresses: ['192.168.4.3'], port: 8444, txt: { model: 'QZR' } },
  ]);
  await later(13_000);
  expect(getMfdMonitorDetectedMfds(run.state)).toMatchObject([{ Name: 'One', IP: '192.168.4.1' }]);
});

it('joins the Wi-Fi of a unit, and fails when the unit is not there', async () => {
  run.phone.scripted.os = 'ios';
  boat.change('cockpit', { hasHotspot: true });
  const cockpit = {
    ...device('b', 'Cockpit'),
    serial_number: '24001806',
    properties: { type: 'mfd', ssid: 'Cockpit-23', passphrase: 'half-hitch' },
  };
  const connect = async (record: RegisteredDevice) => {
    // The outcome becomes a string before the clock moves, so a rejection during the 20 seconds
    // already has its handler.
    const connected = run.store.dispatch(connectAndMonitorDevice(record)).then(
      () => 'found',
      ({ message }) => message,
    );
    await later(20_000);
    return connected;
  };
  expect(await connect(cockpit)).toBe('found');
  // Here the Wi-Fi can be joined but holds no unit with this serial number. In the case after it
  // the joining itself fails, which has a message of its own.
  expect(await connect({ ...cockpit, serial_number: '1' })).toBe(
    'Failed to connect or discover device on network',
  );
  expect(await connect({ ...cockpit, properties: { ...cockpit.properties, ssid: 'Away' } })).toBe(
    'CONNECTION FAILED',
  );
});

describe('while its user looks at something else', () => {
  // Sets the state that can be asked for, tells those who subscribed to it, and informs the store.
  // The state comes first, so that whoever is told and asks again gets the same answer.
  const look = (isActive: boolean) => {
    run.phone.scripted.isActive = isActive;
    run.phone.heard.appState.tell(isActive);
    run.store.dispatch(onBackgroundStateChange(!isActive));
  };
  /** The lines to the helm by which the phone knows that it is there. */
  const watchHelm = () => {
    // Has to be called before the start, or the first link would reach the original port. The
    // array goes on growing with every new link, so its first entry is the oldest one.
    const lines: Duplex[] = [];
    const helm = boat.units.find(({ id }) => id === 'helm');
    Object.assign(helm?.ports ?? {}, { 6633: { serve: (line: Duplex) => lines.push(line.resume()) } });
    return lines;
  };

  it('has nothing to do with the units, takes none for gone, and finds out on return who is still there', async () => {
    await start();
    // Spied on after the start, so that only connections and hearing from the background on are
    // counted; there must be none in more than an hour.
    const lines = vi.spyOn(phone, 'connectTcp');
    const hearing = vi.spyOn(phone.datagrams, 'hear');
    look(false);
    await later(61_000);
    boat.change('helm', { isAway: true });
    boat.change('wheelhouse', { isAway: true });
    boat.change('wheelhouse', { isAway: false, version: '64.3.0' });
    await later(3_600_000);
    expect(names()).toEqual(['Cockpit', 'Førerhus', 'Helm']);
    expect([lines.mock.calls.length, hearing.mock.calls.length]).toEqual([0, 0]);
    look(true);
    await later(5000);
    expect(names()).toEqual(['Cockpit', 'Førerhus']);
    // The wheelhouse was away and came back with this version while nobody looked. The list must
    // hold what it tells now, not what was known before.
    expect(getMfdForSerialNumber('19000322', run.state)?.AppVersion).toBe('64.3.0');
    // The Wi-Fi is the same as before, for which the service starts no scan of its own.
    boat.change('helm', { isAway: false });
    run.store.dispatch(scanNetworkForMFDs());
    await later(5000);
    expect(names()).toEqual(['Cockpit', 'Førerhus', 'Helm']);
  });

  it.each([
    ['at once', 0],
    ['when its user is back', 3_600_000],
  ])('keeps a unit whose link the sleeping phone ends and tells so %s', async (_when, late) => {
    const lines = watchHelm();
    const helm = { ...device('a', 'Helm'), serial_number: '21004711' };
    run.store.dispatch(upsertDevice(helm));
    run.store.dispatch(select(helm.local_id));
    await start();
    look(false);
    if (!late) lines[0]?.end();
    await later(10);
    // No timer runs meanwhile.
    vi.setSystemTime(Date.now() + late);
    look(true);
    lines[0]?.end();
    await later(5000);
    expect(names()).toEqual(['Cockpit', 'Førerhus', 'Helm']);
    // The link that ended through the sleep must have been replaced: it takes a new one to notice
    // that Helm really leaves now.
    boat.change('helm', { isAway: true });
    await later(10_000);
    expect(names()).toEqual(['Cockpit', 'Førerhus']);
  });

  it('lists who is there afterwards, also at an address that another unit had', async () => {
    await start();
    look(false);
    await later(61_000);
    const [helm, wheelhouse] = boat.units;
    // Copied before it is overwritten, so that the two units swap their addresses. A unit can't be
    // recognized afterwards by the address it had.
    const { address } = { ...helm };
    Object.assign(helm ?? {}, { address: wheelhouse?.address });
    Object.assign(wheelhouse ?? {}, { address });
    look(true);
    await later(5000);
    const found = getMfdMonitorDetectedMfds(run.state).map(({ Name, IP }) => [Name, IP]);
    expect(Object.fromEntries(found)).toEqual({
      Cockpit: '127.0.0.23',
      Førerhus: '127.0.0.21',
      Helm: '127.0.0.22',
    });
  });

  it('takes nobody along to another boat, where a stranger has the same address', async () => {
    await start();
    look(false);
    await later(61_000);
    const hotspot = { name: 'Neighbor', passphrase: 'reef-knot' };
    const details = { name: 'Stranger', version: '64.10.1', language: 'en', serialNumber: 5 };
    const make = { model: 'Strait 12', brand: BRIVEL_BRAND, keys: [], hotspot, details };
    // Has the address that Helm had on the other boat. A connection to it would succeed, which
    // proves nothing about Helm.
    boat.add(chartplotter(boat, { id: 'stranger', address: '127.0.0.21', ...make }));
    boat.change('stranger', { hasHotspot: true });
    await phone.wifi.join(hotspot);
    run.phone.heard.network.tell(run.phone.scripted.network);
    await later(3_600_000);
    look(true);
    await later(10_000);
    expect(names()).toEqual(['Stranger']);
  });

  it.each([
    ['stays on its Wi-Fi', BOAT_WIFI.name],
    ['comes back to it', undefined],
  ])(
    'knows who is there where the phone %s, though the system hides its name meanwhile',
    async (_how, joined) => {
      await start();
      look(false);
      const name = vi
        .spyOn(phone.wifi, 'currentName')
        .mockRejectedValue(new Error('Not while in the background'));
      // If the phone stays, its unchanged address lets the last known network stand in for the
      // hidden name. If it leaves, that network is dropped, and the return remains unnoticed until
      // the app is in front and can read the name.
      phone.joined = joined;
      run.phone.setOnline(joined !== undefined);
      await later(60_000);
      phone.joined = BOAT_WIFI.name;
      run.phone.setOnline(true);
      await later(60_000);
      // Restored before the return, because coming to the front reads the name at once.
      name.mockRestore();
      look(true);
      await later(10_000);
      expect(names()).toEqual(['Cockpit', 'Førerhus', 'Helm']);
    },
  );

  it('asks for the PIN of a sailing processor once, however often its user leaves', async () => {
    run.store.dispatch(loginSuccess({ ...SKIPPER, email: 'mate@crew.tovric.example' }));
    const regatta = {
      ...device('a', 'Regatta'),
      serial_number: '120046113',
      properties: { type: 'processor', last_seen_on_network: BOAT_WIFI.name },
    };
    run.store.dispatch(upsertDevice(regatta));
    // Selected as the managed unit, like a processor in use, before the service links to it.
    run.store.dispatch(select(regatta.local_id));
    const navigate = vi.spyOn(navigationUtils, 'navigate');
    await start();
    look(false);
    await later(120_000);
    look(true);
    await later(5000);
    expect(names()).toContain('Regatta');
    // The whole list of calls is compared, so a second request for the PIN, after the new link on
    // return, would fail.
    expect(navigate.mock.calls.map(([name]) => name)).toEqual(['LorvexPinInputScreen']);
  });

  it('goes on hearing afterwards, also where nobody is there just now', async () => {
    run.store.dispatch(scanNetworkForMFDs());
    await later(10_000);
    look(false);
    for (const { id } of boat.units) boat.change(id, { isAway: true });
    await later(5000);
    look(true);
    // Three times the 20 seconds of patience in announcementWatch.ts. The hearing outlasts them,
    // as the first unit heard has cleared that timer and resuming sets no new one.
    await later(60_000);
    expect(names()).toEqual([]);
    boat.change('helm', { isAway: false });
    await later(3000);
    expect(names()).toEqual(['Helm']);
  });

  it.each([
    ['a sync', startSync('21004711'), endSync('21004711')],
    ['the mirroring of one', mfdMirroringSession.started('s'), mfdMirroringSession.stopped('s')],
    ['the adding of one', startAdding('mfd'), reset()],
    ['the check of an update', startInstallVerification('1'), removeInstallVerification('1')],
  ])('goes on for %s, and no longer', async (_what, begin, end) => {
    const lines = watchHelm();
    await start();
    // The activity has to be under way before the app leaves the front. It then keeps a line to
    // Helm for ten minutes, and 61 seconds after its end none may be left.
    run.store.dispatch(begin);
    look(false);
    await later(600_000);
    // The end of a line shows here only because `watchHelm` reads the lines.
    const isLinked = () => lines.some((line) => !line.destroyed && !line.readableEnded);
    expect(isLinked()).toBe(true);
    run.store.dispatch(end);
    await later(61_000);
    expect(isLinked()).toBe(false);
  });
});
