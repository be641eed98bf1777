/*
 * Checks the measured trips through a running server, from the saved track to the rows behind its
 * address. The setup signs in, changes a track without its measured parts and reads it again, and
 * both tests use that track. The first compares structure, times, rows and statistics with each
 * other; the second checks who is turned away.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Simulators, startSimulators } from '../server';
import { clientOf } from '../testing/client';
import { signOnClient } from '../testing/signOn';

interface Track {
  _id: string;
  distance: number;
  sensor_data: { tripId: string; deviceId: string; lorvexUrl: string; data_size: number };
  statistics: Record<string, number>;
}

let simulators: Simulators;
let track: Track;
let getAs: (email: string) => Promise<(address: string) => Promise<Response>>;

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the addresses below are built from what the
  // server returns.
  simulators = await startSimulators({ port: 0, hasLife: true });
  const call = clientOf(simulators);
  const body = { source: 'local', email: 'skipper@example.com', password: 'sailing-away' };
  const { token } = (await call('POST', 'v1/tokens', { body })).body;
  const tracks: Track[] = (await call('GET', 'v1/tracks', { token })).body;
  const sailed = tracks.filter(({ sensor_data }) => sensor_data);
  expect(sailed).toHaveLength(3);
  // What the cloud has added survives a change that leaves it out.
  const changed = { ...sailed[0], sensor_data: undefined, statistics: undefined };
  await call('PUT', `v1/tracks/${sailed[0]?._id}`, { token, body: changed });
  track = (await call('GET', `v1/tracks/${sailed[0]?._id}`, { token })).body;

  getAs = async (email) => {
    const accounts = signOnClient(simulators);
    const { code } = Object.assign(
      { code: '' },
      await accounts.send({ step: 'sign-in', email, password: 'sailing-away' }),
    );
    const { access_token } = (await accounts.redeem(code)).body;
    return (address) => fetch(address, { headers: { authorization: `Bearer ${access_token}` } });
  };
});
afterAll(() => simulators.close());

it('tells what was measured on a trip, and its 10,000 rows from beginning to end', async () => {
  const get = await getAs('skipper@example.com');
  const { deviceId, tripId, lorvexUrl, data_size } = track.sensor_data;
  const trip = `${simulators.origin}/account-service/lorvex/dovrak/${deviceId}/trips/${tripId}`;
  const names = Object.keys(await (await get(`${trip}/structure`)).json());
  // The 5 quantities of the quick group and the 21 of the slow one.
  expect(names).toHaveLength(26);
  const { startTime, finishTime } = await (await get(trip)).json();

  const query = new URLSearchParams({ from: startTime, to: finishTime, limit: '10000', type: 'value' });
  const text = await (await get(`${lorvexUrl}?${query}`)).text();
  // With 0 digits the ratio may differ from 1 by less than a half, as the size is only an
  // estimate.
  expect(data_size / text.length).toBeCloseTo(1, 0);
  const rows: { timestamp: string; value: Record<string, number> }[] = JSON.parse(text);
  expect([rows.length, rows[0]?.timestamp, rows.at(-1)?.timestamp]).toEqual([10_000, startTime, finishTime]);
  expect(new Set(rows.map(({ timestamp }) => timestamp)).size).toBe(10_000);
  // The order counts too. The first row carries both groups, quick before slow, as the structure
  // does.
  expect(Object.keys(rows[0]?.value ?? {})).toEqual(names);
  // A NaN would arrive as null in JSON, which is not finite either, so it is caught here.
  expect(rows.every(({ value }) => Object.values(value).every(Number.isFinite))).toBe(true);

  const hours = (Date.parse(finishTime) - Date.parse(startTime)) / 3_600_000;
  const speed = rows.reduce((sum, { value }) => sum + (value['Boat Speed'] ?? 0), 0) / rows.length;
  // Knots times hours are nautical miles, and 1.852 makes them kilometres. The -1 digits allow a
  // difference of less than 5.
  expect(speed * hours * 1.852).toBeCloseTo(track.distance, -1);
  const { percentUpwind = 0, percentReaching = 0, percentDownwind = 0 } = track.statistics;
  expect(percentUpwind + percentReaching + percentDownwind).toBeCloseTo(1);
});

it('tells it to nobody whose account has not linked the processor', async () => {
  const { deviceId, tripId, lorvexUrl } = track.sensor_data;
  const trip = `${simulators.origin}/account-service/lorvex/dovrak/${deviceId}/trips/${tripId}`;
  // This account is signed in but has another processor, hence 403. The requests without a token
  // end earlier, with 401.
  const get = await getAs('mate@example.com');
  expect((await get(`${trip}/structure`)).status).toBe(403);
  expect((await fetch(trip)).status).toBe(401);
  expect((await fetch(lorvexUrl)).status).toBe(401);
});
