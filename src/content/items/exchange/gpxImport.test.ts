import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { handleOpenURL } from '@/app/incomingLinks/handleOpenURL';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { loginSuccess, logoutSuccess } from '@/core/session/authActions';
import { resolveLoginComplete } from '@/core/session/loginComplete';
import { getPlacesArray, getPlacesSuccess } from '../../places/placesState';
import { getRoutes } from '../../routes/routesState';
import { dataImportReducer, setFeatures, skipFeature } from './dataImportState';
import { type ExportedItem, generateGpx } from './gpx';
import { convertFeatureToPlace, convertFeatureToRouteV4, readGpx } from './gpxFeatures';
import { getImportedGPXFile } from './importedFile';

const gpx = (content: string) =>
  `<?xml version="1.0"?><gpx xmlns="http://www.topografix.com/GPX/1/1" version="1.1">${content}</gpx>`;
const waypoint = (lon: number, name = 'Bay', more = '') =>
  `<wpt lat="59.9" lon="${lon}"><name>${name}</name>${more}</wpt>`;
const route = (name: string, ...longitudes: number[]) =>
  `<rte><name>${name}</name>${longitudes.map((lon) => `<rtept lat="59.9" lon="${lon}"/>`).join('')}</rte>`;

let run: Run;
const cloud: { places: ExportedItem[]; routes: ExportedItem[]; refusal?: CloudAnswer } = {
  places: [],
  routes: [],
};
const start = async (os: 'android' | 'ios' = 'android') => {
  run = await Run.start({
    prepare: ({ scripted }) => {
      scripted.os = os;
    },
    answer: ({ address }) =>
      cloud.refusal ?? [200, address.includes('/routes?') ? cloud.routes : cloud.places],
  });
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  resolveLoginComplete();
};
// Its code comes when there is a file.
beforeAll(() => import('./gpxImport'));
beforeEach(() => {
  Object.assign(cloud, { places: [], routes: [], refusal: undefined });
  return start();
});
afterEach(() => run.end());

const files = () => run.phone.disk.files;
const left = () => [...files().keys()].filter((path) => path.endsWith('.gpx'));
const ask = async (address?: string) => {
  const end = run.store.dispatch(getImportedGPXFile(address));
  await vi.advanceTimersByTimeAsync(1);
  return end;
};
/** What the user has read since the last time. */
const told = () => run.phone.alerts.splice(0).map(({ title, message }) => `${title}: ${message}`);
const press = async (button: string) => {
  const request = run.phone.alerts.find(({ buttons }) => buttons.some(({ text }) => text === button));
  run.phone.alerts.splice(0);
  request?.buttons.find(({ text }) => text === button)?.onPress?.();
  await vi.advanceTimersByTimeAsync(1);
};
const titles = () => getPlacesArray(run.state).map(({ title }) => title);

describe('a file that another application hands over', () => {
  const ADDRESS = 'content://mail/attachments/7/..%2F..%2Ftrip.gpx';
  const CONTENT = gpx(waypoint(10, 'Skjærgård') + waypoint(11) + waypoint(12) + route('Out', 10, 11));
  const hand = async (content = CONTENT) => {
    files().set(ADDRESS, content);
    const first = ask(ADDRESS);
    // The start and the return to the foreground look for files as well.
    ask();
    await first;
  };

  it('is offered once, and becomes places and routes if the user agrees', async () => {
    cloud.places = [
      { geometry: { coordinates: [12, 59.9] } },
      { deleted: true, geometry: { coordinates: [11, 59.9] } },
    ];
    // One that can't be read keeps nothing from being brought.
    cloud.routes = [{ geometry: JSON.parse('{"coordinates":[null]}') }];
    hand();
    await vi.advanceTimersByTimeAsync(1);
    expect(run.phone.alerts.map(({ message }) => message)).toEqual([
      'The GPX import is in progress',
      expect.stringMatching(/\n\nPlaces \(2\)\nRoutes \(1\)$/),
    ]);
    await press('Import');
    expect(told()).toEqual(['Import complete: Places (2)\nRoutes (1)']);
    expect(titles()).toEqual(['Skjærgård', 'Bay']);
    const [out] = getRoutes(run.state, true);
    expect(out).toMatchObject({ name: 'Out', flags: 2, legs: [{}], route_places: [{}, {}] });
    expect(run.state.offline.outbox).toHaveLength(2);
    expect(left()).toEqual([ADDRESS]);

    // What it brought is still on its way to the cloud.
    await hand();
    expect(told().at(-1)).toMatch(/^Nothing new to import/);
  });

  it('is taken in at once while nobody is signed in, and offered after the sign-in', async () => {
    run.store.dispatch(logoutSuccess(undefined));
    await hand();
    expect(told()).toEqual([]);
    files().delete(ADDRESS);
    run.store.dispatch(loginSuccess({ _id: 'u' }));
    ask();
    await vi.advanceTimersByTimeAsync(1);
    await press('Import');
    expect([titles().length, left()]).toEqual([3, []]);
  });

  it('says before the import which routes it can not read whole', async () => {
    const whole = '<rte><name>Whole</name><rtept lat="59,9" lon="349.5"/><rtept lat="59.8" lon="10"/></rte>';
    const point = '<rtept lat="59.9" lon="10"/>';
    const cut = `<rte><name>Cut</name>${point}<rtept lat="north" lon="10"/>${point}</rte>`;
    hand(gpx(whole + cut));
    await vi.advanceTimersByTimeAsync(1);
    expect(run.phone.alerts.at(-1)?.message).toMatch(/Routes \(2\)\n\nSome points .*: Cut\./);
    await press('Import');
    const lines = getRoutes(run.state, true).map(({ geometry }) => geometry?.coordinates);
    expect(lines).toContainEqual([
      [-10.5, 59.9],
      [10, 59.8],
    ]);
  });

  it('is forgotten once it is read, though the user declines', async () => {
    hand();
    await vi.advanceTimersByTimeAsync(1);
    // What is in a file may end the application, which would meet it again at each start.
    expect(left()).toEqual([ADDRESS]);
    await press('Cancel');
    expect([titles(), told()]).toEqual([[], []]);
  });

  it('waits for the next start when the cloud can not be asked what is there already', async () => {
    cloud.refusal = [500, {}];
    await hand();
    expect(told().at(-1)).toMatch(/^Import error/);
    expect(left()).toHaveLength(2);
    await ask();
    expect(told()).toEqual([]);

    cloud.refusal = undefined;
    ask();
    await vi.advanceTimersByTimeAsync(1);
    await press('Import');
    expect(titles()).toHaveLength(3);
  });

  it.each([
    ['is broken', '<gpx><wpt', 'Import error'],
    ['brings more than the chart can show', gpx(waypoint(10) + waypoint(11)), 'Warning'],
    ['has only tracks', gpx('<trk><trkseg/></trk>'), 'Import GPX data: This file has no places or routes'],
  ])('goes, and leaves all as it was, when it %s', async (_what, content, title) => {
    run.store.dispatch(getPlacesSuccess(Array.from({ length: 9999 }, (_, index) => ({ _id: `p${index}` }))));
    await hand(content);
    expect(told().at(-1)).toMatch(new RegExp(`^${title}`));
    expect([titles().length, left()]).toEqual([9999, [ADDRESS]]);
  });
});

it('gives each file that waits its turn, also after one that is too large', async () => {
  run.end();
  await start('ios');
  const inbox = '/documents/Inbox';
  const padded = (size: number) => gpx(waypoint(10, 'Large')).padEnd(size);
  files().set(`${inbox}/large.gpx`, padded(2_097_153));
  files().set(`${inbox}/full.GPX`, padded(2_097_152));
  files().set(`${inbox}/full (1).gpx`, padded(100_000));
  files().set(`${inbox}/notes.txt`, '');
  ask();
  await vi.advanceTimersByTimeAsync(1);
  expect(run.phone.alerts.map(({ title }) => title)).toEqual([
    'The GPX file is too large',
    'Import GPX data',
  ]);
  await press('Import');
  // The same once more, under another name.
  expect(told().at(-1)).toMatch(/^Nothing new to import/);
  expect([titles(), [...files().keys()]]).toEqual([['Large'], [`${inbox}/notes.txt`]]);
});

it('knows the file that a link names on an iPhone, whatever signs are in its name', async () => {
  run.end();
  await start('ios');
  // The start has looked for files by then.
  await vi.advanceTimersByTimeAsync(1);
  // Larger than one that nobody has asked for may be.
  files().set('/documents/Inbox/my+trip 2.gpx', gpx(waypoint(10)).padEnd(2_097_200));
  handleOpenURL('file:///documents/Inbox/my+trip%202.gpx');
  await vi.advanceTimersByTimeAsync(1);
  await press('Import');
  expect(titles()).toEqual(['Bay']);
});

it('brings our own export back as it was, and only where it lacks', async () => {
  const created_at = '2019-05-04T06:00:00.000Z';
  const at = (...coordinates: number[]) => ({ created_at, geometry: { coordinates } });
  cloud.places = [
    { _id: 'p1', title: 'Cove', description: 'Mud & sand,\ngood', category_id: 'Anchoring', color_id: 3 },
    { _id: 'p2', title: 'Date line', category_id: 'Note', color_id: 0, ...at(180, -17.00000004) },
  ].map((place) => ({ ...at(10.123456789, 59.9), ...place }));
  const line = [
    [179.99999999, -17],
    [-179.5, -17.1234567],
  ];
  cloud.routes = [
    { _id: 'r1', name: 'Over', description: 'By day', created_at, geometry: { coordinates: line } },
  ];
  const withoutIds = (text: string) => text.replace(/<metadata>.*?<\/metadata>|id:[\w-]*/gs, '');
  const exported = await generateGpx(cloud.places, cloud.routes);
  const hand = () => {
    files().set('/documents/export.gpx', exported);
    return ask();
  };
  await hand();
  expect(told().at(-1)).toMatch(/^Nothing new to import/);

  Object.assign(cloud, { places: [], routes: [] });
  hand();
  await vi.advanceTimersByTimeAsync(1);
  await press('Import');
  expect(withoutIds(await generateGpx(getPlacesArray(run.state), getRoutes(run.state, true)))).toBe(
    withoutIds(exported),
  );
});

it('brings back what another device has deleted since this one last heard of it', async () => {
  run.store.dispatch(getPlacesSuccess([{ _id: 'p', geometry: { coordinates: [10, 59.9] } }]));
  files().set('/documents/trip.gpx', gpx(waypoint(10)));
  ask();
  await vi.advanceTimersByTimeAsync(1);
  await press('Import');
  expect(titles()).toEqual([undefined, 'Bay']);
});

it('reads what other programs write', () => {
  const file = `\uFEFF<?xml version="1.0" encoding="utf-8"?>
    <gpx xmlns="http://www.topografix.com/GPX/1/1" xmlns:x="http://plotter.example/x" version="1.1" creator="Plotter">
      <wpt lat=" 59.5" lon="10.5"><ele>2.5</ele><name> Vågen
 </name><sym>Anchor</sym>
        <extensions><x:name>No</x:name><x:mark x:scale="2"/></extensions></wpt>
      <wpt lat="59.6" lon="10.6"><ele>?</ele><cmt>Mud</cmt><desc>Mud</desc><sym>null</sym></wpt>
      <wpt lat="N59" lon="10.6"/><wpt lat="" lon="10"/><wpt lat="91" lon="10"/>
      <rte><rtept lat="1" lon="2"><name>Start</name></rtept><rtept lat="x" lon="3"/><rtept lat="3" lon="4"/></rte>
      <rte><name>Stub</name><rtept lat="1" lon="2"/><rtept lat="200" lon="2"/></rte>
      <trk><name>Sailed</name><trkseg><trkpt lat="1" lon="2"/><trkpt lat="3" lon="4"/></trkseg></trk>
    </gpx>`.replaceAll('\n', '\r\n');
  const { places, routes } = readGpx(file);
  expect(places.map(convertFeatureToPlace)).toMatchObject([
    { title: 'Vågen', category_id: 'Note', color_id: 0, geometry: { coordinates: [10.5, 59.5, 2.5] } },
    { title: undefined, description: 'Mud', category_id: 'Note', geometry: { coordinates: [10.6, 59.6] } },
  ]);
  expect(
    readGpx('<x:gpx xmlns:x="x"><x:wpt lat="1" lon="2"><x:name>A</x:name></x:wpt></x:gpx>').places,
  ).toMatchObject([{ properties: { name: 'A' } }]);
  expect(routes.map(convertFeatureToRouteV4)).toMatchObject([
    {
      name: 'Start',
      geometry: {
        coordinates: [
          [2, 1],
          [4, 3],
        ],
      },
    },
  ]);
});

it('takes routes within a route, and their points, for none', () => {
  const within = `${'<rte><rtept lat="1" lon="2"><name>Deep</name></rtept><rtept lat="3" lon="4"/>'.repeat(50)}${'</rte>'.repeat(50)}`;
  const { routes } = readGpx(gpx(within));
  expect(routes).toMatchObject([
    {
      properties: { name: 'Deep' },
      geometry: {
        coordinates: [
          [2, 1],
          [4, 3],
        ],
      },
    },
  ]);
});

it('keeps the review of features in its order', () => {
  const { places, routes } = readGpx(gpx(waypoint(10) + route('Out', 10, 11)));
  const track = {
    geometry: { type: 'MultiLineString' as const, coordinates: [[[10, 59]], [[11, 59]]] },
    properties: { origin: 'trk' as const },
  };
  const state = [setFeatures([...places, track, ...routes]), skipFeature('1-1')].reduce(
    dataImportReducer,
    undefined,
  );
  expect(state?.features.map(({ id, skipItem }) => [id, skipItem])).toEqual([
    [0, false],
    ['1-0', false],
    ['1-1', true],
    [3, false],
  ]);
});
