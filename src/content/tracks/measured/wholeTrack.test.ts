import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { ChangeRequest } from '@/core/outbox/queuedChange';
import { saveUserTokens } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { createDisk } from '@/platform/testing/testPlatform';
import { dataExportSetLoading, ExportType } from '../../items/exchange/exportRequest';
import { getSelectedTrack, readSelectedTrack, renewSelectedTrack } from '../selectedTrack';
import type { Track } from '../track';
import { changeTrack } from '../trackOperations';
import { getTracksSuccess } from '../tracksActions';
import { adoptTracks, putTracksRequest } from '../tracksCloud';
import { nameOf } from './nameOf';

const positions = Array.from({ length: 3000 }, (_, index) => [10 + index / 10_000, 59]);
const MEASURED = {
  geometry: { type: 'LineString' as const, coordinates: positions },
  speed_distribution: positions.map(([longitude = 0, latitude = 0], time) => ({
    ...{ time, longitude, latitude, speed: 3 },
  })),
};
/** A long track as the list has it. */
const DAY: Track = {
  ...{ _id: 't', client_id: 'c', item_type: 'TRACK', name: 'Out', created_at: '2027-06-01T12:00:00Z' },
  ...{
    measured: nameOf(MEASURED),
    line: [
      [10, 59],
      [10.3, 59],
    ],
    length: 17,
    recorded_places: ['p', 'q'],
  },
};
const HOME = { ...DAY, name: 'Home' };

let run: Run;
/** The track as the cloud has it, if it has. */
let inCloud: object | undefined;
const answer = ({ method, body, address }: SentRequest): CloudAnswer => {
  if (method !== 'GET') {
    inCloud = [JSON.parse(String(body))].flat()[0];
    return [200, inCloud];
  }
  const isOne = address.endsWith('/t');
  return isOne && inCloud ? [200, inCloud] : [isOne ? 404 : 501, {}];
};
const wait = (seconds = 60) => vi.advanceTimersByTimeAsync(1000 * seconds);

/** Without its second piece, or with half of that, the rest still fits together. */
const [FIRST, SECOND = '', THIRD] = JSON.stringify(MEASURED).split(/(?=\{"time":[12]000,)/);
type Pieces = readonly (string | undefined)[];
const WHOLE: Pieces = [SECOND, THIRD];
const DAMAGED: Pieces[] = [
  [SECOND, undefined],
  [undefined, THIRD],
  // An iPhone reads a text up to where a page has only zeros.
  [SECOND.slice(0, SECOND.indexOf('{"time":1500,')), THIRD],
];

const begin = async (further = WHOLE) => {
  const disk = createDisk();
  disk.entries.set(`measuredTracks/${DAY.measured}`, `3 ${FIRST}`);
  for (const [index, piece] of further.entries()) {
    if (piece) disk.entries.set(`measuredTracks/${DAY.measured}.${index + 1}`, piece);
  }
  run = await Run.start({ disk, answer });
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(getTracksSuccess([DAY]));
};
beforeEach(() => {
  const { measured: _measured, line: _line, length: _length, ...rest } = DAY;
  inCloud = { ...rest, ...MEASURED };
});
afterEach(() => run.end());

it.each<[string, () => AppThunk | ChangeRequest]>([
  ['renamed', () => changeTrack(DAY, { name: 'Home' })],
  [
    'renamed on its card',
    () => changeTrack({ ...toSelectedItem(DAY), geometry: undefined }, { name: 'Home' }),
  ],
  ['hidden with others', () => putTracksRequest([HOME], [HOME], [], 'token')],
  ['taken from a chartplotter', () => adoptTracks([HOME])],
])('sends all of a long track that is %s, offline and with its entry damaged', async (_how, change) => {
  for (const pieces of [WHOLE, ...DAMAGED]) {
    await begin(pieces);
    const action = change();
    typeof action === 'function' ? run.store.dispatch(action) : run.store.dispatch(action);
    await wait();
    run = await run.restart();
    run.store.dispatch(saveUserTokens({ token: 'token' }));
    run.phone.setOnline(true);
    await wait();
    expect(nameOf({ ...inCloud })).toBe(nameOf(MEASURED));
    expect(inCloud).toMatchObject({ name: 'Home', recorded_places: DAY.recorded_places });
    expect(Object.keys({ ...inCloud })).not.toContain('measured');
    expect(run.state.offline.outbox).toEqual([]);
    run.end();
  }
});

it('sends nothing of a track whose measurements neither the disk nor the cloud has', async () => {
  await begin([]);
  inCloud = undefined;
  run.store.dispatch(changeTrack(DAY, { name: 'Home' }));
  run.phone.setOnline(true);
  await wait();
  expect(run.sent.filter(({ method }) => method !== 'GET')).toEqual([]);
  expect(run.phone.alerts).toHaveLength(1);
});

it('has all of a long track on its open card, also after that was renewed, and in a file', async () => {
  await begin();
  run.store.dispatch(selectItemSuccess(toSelectedItem(DAY)));
  expect(getSelectedItem(run.state)?.geometry?.coordinates).toHaveLength(2);
  await run.store.dispatch(readSelectedTrack(DAY));
  run.store.dispatch(changeTrack(DAY, { name: 'Home' }));
  run.store.dispatch(renewSelectedTrack());
  expect(getSelectedItem(run.state)?.name).toBe('Home');
  expect(nameOf({ ...getSelectedTrack(run.state) })).toBe(nameOf(MEASURED));

  // A phone can't have all of a season in its memory.
  const season = Array.from({ length: 25 }, () => run.state.tracks.tracks).flat();
  const append = vi.spyOn(run.phone.platform.files, 'appendBytes');
  run.store.dispatch(dataExportSetLoading(ExportType.Tracks, season));
  await wait();
  const [file = '', ...others] = run.phone.disk.files.values();
  expect(String(file).match(/<trkpt/g)).toHaveLength(season.length * positions.length);
  expect(String(file)).toMatch(/<gpx.*<\/gpx>$/s);
  expect([append.mock.calls.length, others]).toEqual([2, []]);
});
