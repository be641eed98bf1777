/*
 * Drives the trip download through a running application whose cloud and phone are simulated, from
 * the first request to the rows in the database. Each test gets a fresh run, signed in and online,
 * with one track in its state. The simulated cloud looks into the shared answers at each request,
 * so a test changes them before it starts a download. Storing goes on after the start thunk has
 * ended, which is why many checks wait for the state.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { setConnection } from '@/core/deviceState/connectivity';
import { saveUserTokens } from '@/core/rest/userTokens';
import { logoutSuccess } from '@/core/session/authActions';
import { syncBackgroundDownloadTasks } from '@/core/transfers/downloader';
import { downloadTaskRequest, downloadTaskSuccess } from '@/core/transfers/downloaderState';
import { formatBytes } from '@/measures/readable/bytes';
import { delay } from '@/measures/time';
import { quoted } from '@/platform/database/database';
import { tripAction } from '../inspector/trackActions';
import type { Track } from '../track';
import { getTracksSuccess, setLorvexStatus, setLorvexStructure } from '../tracksActions';
import { withDatabase } from './tripDatabase';
import {
  checkAndStartDownload,
  fixWrongFinishDate,
  startLorvexDownload,
  stopLorvexAndDeleteFiles,
} from './tripDownload';

const TRIP = '12';
const NOON = Date.parse('2027-06-01T12:00Z');
/**
 * The changes are spread last, so a test names only the sensor data in which its track differs.
 */
const track = (changes: object = {}): Track => ({
  _id: 't',
  sensor_data: {
    tripId: TRIP,
    deviceId: 'cpu',
    lorvexUrl: 'http://trips.example/12',
    data_size: 1000,
    ...changes,
  },
});
const structure = { 'Boat Speed': 'knots', Depth: 'feet' };
/**
 * Samples lie 100 ms apart, and every second one lacks a depth. So samples(3) has the speeds 5, 6,
 * 5, and its middle row is stored with the depth 0.
 */
const samples = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    timestamp: new Date(NOON + 100 * index).toISOString(),
    value: index % 2 ? { 'Boat Speed': 6 } : { 'Boat Speed': 5, Depth: 30 },
  }));

let run: Run;
let answers: Record<string, CloudAnswer>;
/**
 * The first key that occurs in the address wins, so the order of the answers counts: the
 * structure's address contains '/trips/12' too, and '/structure' must stand before it. An address
 * without a match gets a 404.
 */
const cloud = ({ address }: SentRequest): CloudAnswer => {
  const found = Object.keys(answers).find((part) => address.includes(part));
  return found ? answers[found]! : [404, { message: 'none' }];
};
/**
 * The connection is needed as much as the tokens: without it a start ends with a dialog before any
 * request goes out.
 */
const signIn = () => {
  run.store.dispatch(saveUserTokens({ token: 'x', quarnTokenData: { quarnAccessToken: 'account token' } }));
  run.store.dispatch(setConnection({ isInternetReachable: true }));
};
/**
 * These helpers read the variable run at each call, because a restart puts another object there.
 */
const parts = (id = TRIP) => run.state.tracks.lorvex[id];
const rows = (id = TRIP) =>
  withDatabase((database) => database.read(`SELECT rowid AS id, * FROM ${quoted(id)}`));
const lastAlert = () => {
  const { title, message } = run.phone.alerts.at(-1) ?? {};
  return [title, message];
};
const fileOf = (id = TRIP) => run.phone.platform.files.exists(`${id}-0.json`);

beforeEach(async () => {
  answers = {
    '/structure': [200, structure],
    '/trips/12': [200, { startTime: '2027-06-01T12:00Z', finishTime: '2027-06-01T14:00Z' }],
    'trips.example': [200, samples(10_000)],
  };
  run = await Run.start({ answer: cloud });
  signIn();
  // The download address is plain http and so passes for no service. It is accepted only because a
  // track in the state has it.
  run.store.dispatch(getTracksSuccess([track()]));
});
afterEach(() => run.end());

it('brings a trip of 10,000 samples into the database, and leaves nothing else behind', async () => {
  await run.store.dispatch(startLorvexDownload(track(), 10_000));
  // The start resolves once the download is requested; storing follows later in the saga.
  await vi.waitFor(() => expect(parts()).toEqual({ 0: 'PROCESSED' }));
  const { address, headers } = run.sent.at(-1)!;
  expect([decodeURIComponent(address), headers]).toEqual([
    'http://trips.example/12?from=2027-06-01T12:00:00.000Z&to=2027-06-01T14:00:00.000Z&limit=10000&type=value',
    { Authorization: 'Bearer account token' },
  ]);
  // The last row has the odd index 9999, hence speed 6 and a depth filled in with 0. Row ids 1 and
  // 10,000 show that the rows were inserted in the order of their times.
  const stored = await rows();
  expect([stored.length, stored[0], stored[9999]]).toMatchObject([
    10_000,
    { id: 1, time: '2027-06-01T12:00:00.000Z', Boat_Speed: 5, Depth: 30 },
    { id: 10_000, Boat_Speed: 6, Depth: 0 },
  ]);
  // The part counts as PROCESSED before its task and file are removed, so this needs a wait of its
  // own.
  await vi.waitFor(() => expect(run.state.downloaderState.tasks).toEqual([]));
  expect(await fileOf()).toBe(false);
});

/** As it is when the application ends while the part is being stored, before or after its rows have come in. */
const endWhileStoring = async (status: 'PROCESSING' | 'PROCESSED') => {
  run.store.dispatch(downloadTaskRequest('LORVEX12-0', { url: 'u', destination: '12-0.json' }));
  run.store.dispatch(setLorvexStructure(TRIP, structure));
  run.store.dispatch(setLorvexStatus(TRIP, 0, status));
  await run.phone.platform.files.writeText('12-0.json', JSON.stringify(samples(3)));
  // The row with speed 9 is a marker that no sample file contains. If it survives, the part was
  // not stored again; if it gives way to 5, 6, 5, the part was stored from the file.
  await withDatabase(async (database) => {
    await database.run(`CREATE TABLE "12" (time TEXT PRIMARY KEY, Boat_Speed REAL, Depth REAL)`);
    await database.insert('12', ['time', 'Boat_Speed'], [[samples(1)[0]!.timestamp, 9]]);
  });
  run = await run.restart();
  // Reports the ended download once more, which sets the saga to work on the part that was left.
  run.store.dispatch(syncBackgroundDownloadTasks());
  await vi.waitFor(() => expect(run.state.downloaderState.tasks).toEqual([]));
};

// A part still PROCESSING must be stored anew and replace the marker row, while a PROCESSED one
// only has its task and file cleared away.
it.each([
  ['PROCESSING', [5, 6, 5]],
  ['PROCESSED', [9]],
] as const)('after an end while a part was %s has each sample once', async (status, speeds) => {
  await endWhileStoring(status);
  expect(parts()).toEqual({ 0: 'PROCESSED' });
  expect((await rows()).map(({ Boat_Speed }) => Boat_Speed)).toEqual(speeds);
  expect(await fileOf()).toBe(false);
});

it('stores nothing of a damaged part, says so, and clears that trip alone', async () => {
  // The third sample repeats the time of the first. Time is the table's primary key, so the insert
  // fails, and not even the two good rows may stay.
  answers['trips.example'] = [200, [...samples(2), ...samples(1)]];
  // The id 112 ends in 12, so a search for the trip by a mere piece of the task id would hit this
  // one as well.
  run.store.dispatch(setLorvexStatus('112', 0, 'PROCESSED'));
  run.store.dispatch(downloadTaskRequest('LORVEX112-0', { url: 'v', destination: '112-0.json' }));
  await run.store.dispatch(startLorvexDownload(track(), 10_000));
  // Somebody else's download ends meanwhile.
  run.store.dispatch(downloadTaskRequest('update', { url: 'w', destination: 'a.upd' }));
  // This task's id doesn't have the form of a trip part, so the saga must pass it over, and it
  // must still be listed at the end.
  run.store.dispatch(downloadTaskSuccess('update'));
  await vi.waitFor(() => expect(parts()).toEqual({ 0: 'FAILED' }));
  expect(run.state.modals.params).toMatchObject({ title: 'something_went_wrong' });
  expect(await rows()).toEqual([]);

  await run.store.dispatch(stopLorvexAndDeleteFiles(TRIP));
  expect([parts(), parts('112')]).toEqual([undefined, { 0: 'PROCESSED' }]);
  expect(run.state.downloaderState.tasks.map(({ id }) => id)).toEqual(['LORVEX112-0', 'update']);
  // A rejected read proves that the table itself is gone, where an empty result would only show
  // that its rows are.
  await expect(rows()).rejects.toThrow('no such table');
});

it('leaves nothing of a trip to the next user, though it was just being stored', async () => {
  const signedOut = new Promise<void>((resolve) => {
    // Signs out at the moment the part turns PROCESSING. The listener unsubscribes first, or the
    // next change would trigger it again, and the microtask keeps the sign-out from running inside
    // the store's own notification.
    const end = run.store.subscribe(() => {
      if (parts()?.[0] === 'PROCESSING') {
        end();
        queueMicrotask(() => resolve(void run.store.dispatch(logoutSuccess(undefined))));
      }
    });
  });
  await run.store.dispatch(startLorvexDownload(track(), 10_000));
  await signedOut;
  await expect(rows()).rejects.toThrow('no such table');
  expect(run.state.tracks.lorvex).toEqual({});
});

// Each answer takes 1000 ms. The first start is stopped at 500 and the second begins at 700. At
// 1200 the first one's structure has come and been dropped, while the second is still loading. The
// second gets its structure at 1700 and its edges at 2700, so by 3200 exactly one data request has
// gone out.
it('ends what is stopped while it still begins, and only that: the next start goes on', async () => {
  // Only the address of the data has a limit, so requests for structure and edges don't count.
  const sent = () => run.sent.filter(({ address }) => address.includes('limit=')).length;
  run.answer = async (request) => {
    await delay(1000);
    return cloud(request);
  };
  run.store.dispatch(selectItemSuccess(toSelectedItem({ ...track(), item_type: 'TRACK' })));
  const offered = () => tripAction({ ...getSelectedItem(run.state) }, run.state)?.label;
  const first = run.store.dispatch(startLorvexDownload(track(), 10_000));
  // The thunk runs without a pause up to its first request, so the action has changed before any
  // answer or task exists.
  expect(offered()).toBe('delete_additional_dataset');
  await vi.advanceTimersByTimeAsync(500);
  await run.store.dispatch(stopLorvexAndDeleteFiles(TRIP));
  expect([offered(), run.state.tracks.loading]).toEqual(['download_additional_dataset', false]);
  await vi.advanceTimersByTimeAsync(200);
  const second = run.store.dispatch(startLorvexDownload(track(), 10_000));
  await vi.advanceTimersByTimeAsync(500);
  await first;
  expect([run.state.tracks.loading, sent()]).toEqual([true, 0]);
  await vi.advanceTimersByTimeAsync(2000);
  await second;
  expect([run.state.tracks.loading, sent(), run.phone.alerts]).toEqual([false, 1, []]);
});

// Each row gives a name, the answers that differ, the sensor data that differ, and the title and
// message of the expected dialog. The last two rows are refused before any request: one id
// contains a slash, and one address belongs neither to a track in the state nor to a known
// service.
it.each<[string, Partial<typeof answers>, object, (string | undefined)[]]>([
  [
    'from a device of others',
    { '/structure': [403, {}] },
    {},
    [
      'Device not linked',
      'The device of this track is not linked to your account.\nLink the device to download the data.',
    ],
  ],
  [
    'without a structure',
    { '/structure': [500, { message: 'broken' }] },
    {},
    ['Error', 'Error trying to get trip structure: broken'],
  ],
  ['without an end', { '/trips/12': [200, { startTime: 'x' }] }, {}, ['Error', expect.any(String)]],
  ['whose id leads to another folder', {}, { tripId: '../12' }, ['Error', expect.any(String)]],
  [
    'of another user, whose address is no service of ours',
    {},
    { lorvexUrl: 'https://thief.example' },
    ['Error', expect.any(String)],
  ],
])('refuses a trip %s', async (_what, changes, data, told) => {
  // Replacing an existing key keeps its place, so '/structure' is still looked up first.
  Object.assign(answers, changes);
  await run.store.dispatch(startLorvexDownload(track(data), 10_000));
  expect(lastAlert()).toEqual(told);
  expect([run.state.tracks.loading, run.state.downloaderState.tasks]).toEqual([false, []]);
  expect(run.sent.some(({ address }) => address.includes('limit='))).toBe(false);
});

// A file that exactly fills the free space is still offered; one byte more is refused. Without a
// size the question of space isn't reached.
it.each([
  [1000, 1000, 'Do you want to download more sailing data?'],
  [1001, 1000, 'There is not enough space'],
  [undefined, 1000, 'File size unknown'],
])('asks before %s bytes go onto a phone that has %i', async (data_size, free, title) => {
  run.phone.platform.files.freeSpace = async () => free;
  await run.store.dispatch(checkAndStartDownload(track({ data_size }), 10_000));
  expect(lastAlert()[0]).toBe(title);
});

// A unit is 1024 of the one below: 1536 / 1024 gives 1.5, and whole numbers get no decimals.
it.each([
  [0, '0 Bytes'],
  [1536, '1.5 KB'],
  [5 * 1024 ** 3, '5 GB'],
])('writes %i bytes as %s', (bytes, text) => {
  expect(formatBytes(bytes)).toBe(text);
});

// The date is built from local parts and its day is read from local parts, so the expected result
// is the same in every time zone.
it('ends a trip whose end lies before its start with the day', () => {
  expect(fixWrongFinishDate(new Date(2027, 5, 1, 13)).toISOString()).toBe('2027-06-01T23:59:59.999Z');
});
