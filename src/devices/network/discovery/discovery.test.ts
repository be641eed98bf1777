import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { upsertDevice } from '../../registry/deviceOperations';
import { getDevices } from '../../registry/fetchDevices';
import { getDeviceById } from '../../registry/registrySelectors';
import { answerFrom, type DeviceCloud, device } from '../../registry/testing/deviceCloud';
import { enumerateDevicesOnActiveNetwork } from './announcements';
import { scanForAndUpdateMFDDevicesState, updatePairedDeviceState } from './foundUnits';
import { findMfdByDeviceCodeOnActiveNetwork, findMfdBySerialNumberOnActiveNetwork } from './search';
import { discoverDevicesBySubnetScan, enumerateMfdsOnActiveNetworkBySubnetScan } from './sweep';
import { scanNetworkTopology } from './topology';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const after = async <Result>(milliseconds: number, work: Promise<Result>) => {
  await later(milliseconds);
  return work;
};

/** Tells the phone what somebody sends to the units' group, each text after the same pause. */
const hearing = (texts: (string | Uint8Array)[]) => {
  vi.spyOn(run.phone.platform.datagrams, 'hear').mockImplementation((_group, { onBytes }) => {
    texts.forEach((text, index) => {
      const bytes = typeof text === 'string' ? new TextEncoder().encode(text) : text;
      setTimeout(() => onBytes(bytes), 10 * index);
    });
    return () => {};
  });
};

it('asks at every address, 51 at a time, and gives each of them a second', async () => {
  const { connections } = run.phone;
  const batches: unknown[] = [];
  const swept = discoverDevicesBySubnetScan('192.168.1.77', (units, error) => {
    batches.push(error instanceof Error ? error.message : units.map(({ IP }) => IP));
    return true;
  });
  const answer = (host: number) => {
    const unit = connections.find(({ address }) => address === `ws://192.168.1.${host}:2053`);
    unit?.open();
    unit?.tell(JSON.stringify({ Device: { SerialNumber: host, IP: '10.0.0.1' } }));
  };
  expect(connections).toHaveLength(51);
  await later(900);
  answer(7);
  await later(200);
  answer(8);
  expect(connections).toHaveLength(102);
  await later(5000);
  await swept;
  expect(batches).toEqual([['192.168.1.7'], [], [], [], [], 'No devices found']);
  expect(connections.map(({ address }) => address)).toEqual(
    Array.from({ length: 255 }, (_, index) => `ws://192.168.1.${index + 1}:2053`),
  );
  expect(connections.every((connection) => connection.state() === 'ended')).toBe(true);
});

it('goes on after a fault of whoever hears of a batch, and ends when nobody wants more', async () => {
  const onBatch = vi.fn().mockRejectedValueOnce(new Error('no')).mockResolvedValueOnce(true);
  await after(9000, discoverDevicesBySubnetScan('192.168.1.0', onBatch.mockResolvedValue(false)));
  expect(onBatch.mock.calls).toEqual([
    [[], undefined],
    [[], new Error('no')],
    [[], undefined],
  ]);
  // Without a Wi-Fi there is nobody.
  expect(await enumerateMfdsOnActiveNetworkBySubnetScan()).toEqual([]);
});

it('takes of what is heard the units alone, each as it has told first', async () => {
  const unit = { SerialNumber: 7, IP: '192.168.1.7', Name: 'Blå' };
  const bytes = Uint8Array.from(JSON.stringify({ ...unit, SerialNumber: 8 }), (letter) =>
    letter.charCodeAt(0),
  );
  hearing([
    ...['null', '7', '[]', '{', '{"IP":"192.168.1.9"}', JSON.stringify({ ...unit, IP: 'evil.example/x' })],
    JSON.stringify(unit),
    JSON.stringify({ ...unit, Name: 'Later' }),
    bytes,
    JSON.stringify({ ...unit, SerialNumber: 9, Name: 'x'.repeat(60_000) }),
  ]);
  expect(await after(5000, enumerateDevicesOnActiveNetwork())).toEqual([
    unit,
    { ...unit, SerialNumber: 8 },
    { ...unit, SerialNumber: 9, Name: '' },
  ]);
});

it('finds a unit by its number, and sweeps only where nobody is heard at all', async () => {
  const boat = goAboard(run);
  const find = async (serialNumber: string) =>
    (await after(12_000, findMfdBySerialNumberOnActiveNetwork(serialNumber, 2000)))?.Name;
  expect([await find('021004711'), await find('4711')]).toEqual(['Helm', undefined]);

  hearing([]);
  expect(await find('21004711')).toBe('Helm');
  run.phone.scripted.os = 'ios';
  expect(await find('21004711')).toBeUndefined();
  boat.change('helm', { isSilent: true });
  run.phone.scripted.os = 'android';
  expect(await find('21004711')).toBeUndefined();
});

it.each([true, false])('finds a unit by its device code, also where none can be heard: %s', async (hears) => {
  const boat = goAboard(run);
  run.phone.platform.datagrams.hearsGroups = hears;
  const code = String(boat.units.find(({ id }) => id === 'wheelhouse')?.details?.deviceCode);
  boat.change('helm', { breaksOff: true });
  const found = await after(12_000, findMfdByDeviceCodeOnActiveNetwork(code));
  expect(found).toMatchObject({ Name: 'Førerhus', IP: '127.0.0.22', deviceNumber: code });
});

it('brings the records of the chartplotters that are heard up to date', async () => {
  goAboard(run);
  run.store.dispatch(upsertDevice({ ...device('a', 'Old name'), serial_number: '19000322' }));
  run.store.dispatch(upsertDevice({ ...device('b', 'Elsewhere'), serial_number: '1' }));
  await after(5000, run.store.dispatch(scanForAndUpdateMFDDevicesState()));
  expect(getDeviceById(run.state, 'a')).toMatchObject({
    device_name: 'Førerhus',
    device_software_version: '64.2.9',
    properties: { type: 'mfd', ip: '127.0.0.22', model: 'Reef 9', updated_at: expect.any(String) },
  });
  expect(getDeviceById(run.state, 'b')?.properties.updated_at).toBeUndefined();
});

it('undoes nothing by what a unit tells that the user has done on another phone', async () => {
  const ofUser = (passphrase: string, updated_at: string) => ({
    ...device('a', 'Helm'),
    serial_number: '7',
    properties: { type: 'mfd', passphrase, updated_at },
  });
  const cloud: DeviceCloud = new Map([['server-a', ofUser('old', '2026-05-01T00:00:00.000Z')]]);
  run.answer = (request) => answerFrom(cloud, request);
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  run.phone.setOnline(true);
  const hearAndFetch = async (IP: string) => {
    run.store.dispatch(updatePairedDeviceState({ SerialNumber: 7, IP }));
    await run.store.dispatch(getDevices());
    await later(3000);
    return [cloud.get('server-a')?.properties, getDeviceById(run.state, 'a')?.properties];
  };
  await hearAndFetch('');
  expect(await hearAndFetch('192.168.1.8')).toMatchObject([{ ip: '192.168.1.8' }, { ip: '192.168.1.8' }]);

  cloud.set('server-a', ofUser('new', '2026-05-02T00:00:00.000Z'));
  vi.setSystemTime('2026-05-03');
  expect(await hearAndFetch('192.168.1.9')).toMatchObject([{ passphrase: 'new' }, { passphrase: 'new' }]);
});

describe('the chartplotters of the boat', () => {
  const scan = async () =>
    after(
      12_000,
      scanNetworkTopology().then(
        (found) => found.map(({ Name, IP }) => [Name, IP]),
        ({ message }) => message,
      ),
    );

  it('are listed once each, with the address at which they answer, and without those that are silent', async () => {
    const boat = goAboard(run);
    // Each of them is known to the other before it tells of itself.
    expect(await scan()).toEqual([
      ['Førerhus', '127.0.0.22'],
      ['Helm', '127.0.0.21'],
    ]);
    vi.spyOn(run.phone.platform.datagrams, 'hear').mockReturnValue(() => {});
    boat.change('wheelhouse', { isAway: true });
    expect(await scan()).toEqual([['Helm', '127.0.0.21']]);

    hearing([JSON.stringify({ DeviceType: 'MFD', SerialNumber: 21_004_711, IP: '127.0.0.21' })]);
    boat.change('helm', { isSilent: true });
    expect(await scan()).toEqual([]);
    boat.change('helm', { isSilent: false, breaksOff: true });
    expect(await scan()).toContain('web socket error');
  });

  it('can not be listed by a phone that is on no Wi-Fi', async () => {
    expect(await scan()).toContain('can not got subnet');
  });
});
