import { expect, it, vi } from 'vitest';
import { type ExportedItem, generateGpx } from './gpx';

const GPX = 'http://www.topografix.com/GPX/1/1';
const POINT = 'ele time magvar geoidheight name cmt desc src link sym type fix extensions';

/** What may stand in each element of the format, in its order. */
const STRUCTURE: Record<string, string> = {
  gpx: 'metadata wpt rte trk extensions',
  metadata: 'name desc author copyright link time keywords bounds extensions',
  link: 'text type',
  wpt: POINT,
  rte: 'name cmt desc src link number type extensions rtept',
  rtept: POINT,
  trk: 'name cmt desc src link number type extensions trkseg',
  trkseg: 'trkpt extensions',
  trkpt: POINT,
};
const REPEATED = ['wpt', 'rte', 'rtept', 'trk', 'trkseg', 'trkpt'];
const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

const checkElement = (element: Element) => {
  const name = element.localName;
  expect(element.namespaceURI).toBe(GPX);
  if (STRUCTURE[name] === POINT) {
    expect(element.getAttributeNames()).toEqual(['lat', 'lon']);
    expect(Math.abs(Number(element.getAttribute('lat')))).toBeLessThanOrEqual(90);
    expect(Math.abs(Number(element.getAttribute('lon')))).toBeLessThanOrEqual(180);
  }
  if (name === 'time') {
    expect(element.textContent).toMatch(TIME);
  }
  const children = [...element.children].map(({ localName }) => localName);
  const places = children.map((child) => (STRUCTURE[name]?.split(' ') ?? []).indexOf(child));
  expect(places, `${name}: ${new Set(children)}`).not.toContain(-1);
  expect(places).toEqual([...places].sort((one, other) => one - other));
  const single = children.filter((child) => !REPEATED.includes(child));
  expect(new Set(single).size).toBe(single.length);
};

const parse = (text: string) => {
  const file = new DOMParser().parseFromString(text, 'application/xml');
  expect(file.querySelector('parsererror')?.textContent).toBeUndefined();
  return file;
};

/** Reads the file as a strict program does, and answers the texts at a path. */
const read = (text: string) => {
  const file = parse(text);
  expect(file.documentElement.getAttribute('version')).toBe('1.1');
  for (const element of [file.documentElement, ...file.querySelectorAll('*')]) {
    checkElement(element);
  }
  return (path: string) => [...file.querySelectorAll(path)].map(({ textContent }) => textContent);
};

const created_at = '2024-03-07T10:00:00+01:00';
const at = (coordinates: unknown) => ({ created_at, geometry: { coordinates } });
const COVE: ExportedItem = { _id: 'p1', title: 'Cove', ...at([10.5, 59.9]) };
const LINE = [
  [10.5, 59.9],
  [10.123456789, -59.8],
];

it('writes places, routes and tracks as the format wants them', async () => {
  vi.useFakeTimers({ now: Date.parse('2024-03-08T00:00:00Z') });
  const text = await generateGpx(
    [{ ...COVE, description: "Skipper's", category_id: 'Anchoring', color_id: 0 }],
    [{ _id: 'r1', name: 'Out', ...at(LINE) }],
    [{ _id: 't1', name: 'Back', ...at(LINE) }],
  );
  read(text);
  expect(text).toMatchInlineSnapshot(`
    "<?xml version="1.0" encoding="UTF-8"?>
    <gpx xmlns="http://www.topografix.com/GPX/1/1" version="1.1" creator="Tovric Orvane APP">
      <metadata>
        <link href="https://www.tovric.example"><text>TOVRIC</text></link>
        <time>2024-03-08T00:00:00.000Z</time>
      </metadata>
      <wpt lat="59.900000" lon="10.500000">
        <time>2024-03-07T09:00:00.000Z</time>
        <name>Cove</name>
        <cmt>id:p1</cmt>
        <desc>Skipper&apos;s</desc>
        <sym>{"category_id":"Anchoring","color_id":0}</sym>
      </wpt>
      <rte>
        <name>Out</name>
        <cmt>id:r1</cmt>
        <desc></desc>
        <rtept lat="59.900000" lon="10.500000"><time>2024-03-07T09:00:00.000Z</time></rtept>
        <rtept lat="-59.800000" lon="10.123457"><time>2024-03-07T09:00:00.000Z</time></rtept>
      </rte>
      <trk>
        <name>Back</name>
        <desc></desc>
        <trkseg>
        <trkpt lat="59.900000" lon="10.500000"><time>2024-03-07T09:00:00.000Z</time></trkpt>
        <trkpt lat="-59.800000" lon="10.123457"><time>2024-03-07T09:00:00.000Z</time></trkpt>
        </trkseg>
      </trk>
    </gpx>"
  `);
});

it('carries whatever people have typed, and nothing that would break the file', async () => {
  const names = ['Fish & <Chips>', '</name></wpt> ]]>', '"Ægir’s" \'rest\' ⚓️🐟', '&amp;', '', 'two\nlines'];
  const texts = read(
    await generateGpx([
      ...names.map((title) => ({ ...COVE, title, description: title })),
      { ...COVE, title: 'bell\u0007, half \ud83d a fish', _id: '<id>&', category_id: '</sym>&' },
    ]),
  );
  expect(texts('wpt > name')).toEqual([...names, 'bell, half  a fish']);
  expect(texts('wpt > desc')).toEqual([...names, '']);
  expect(texts('wpt > cmt').at(-1)).toBe('id:<id>&');
  expect(JSON.parse(texts('wpt > sym').at(-1) ?? '')).toEqual({ category_id: '</sym>&' });
});

it('writes the places of a long life at sea, and routes without a point', async () => {
  const places = Array.from({ length: 10_000 }, (_, index) => ({ ...COVE, title: `Cove & ${index}` }));
  const file = parse(await generateGpx(places, [{ _id: 'r1', ...at([]) }]));
  expect(['wpt', 'rte', 'rtept'].map((name) => file.getElementsByTagName(name).length)).toEqual([
    10_000, 1, 0,
  ]);
});

it.each<[fault: string, message: string, ...Parameters<typeof generateGpx>]>([
  ['place without a date', 'Invalid place missing created_at p1', [{ _id: 'p1' }]],
  [
    'place without a position',
    'Invalid geometry for place placeId=p1 geometry={"coordinates":[10]}',
    [COVE, { _id: 'p1', ...at([10]) }],
  ],
  ['route without a date', 'Invalid route missing created_at r1', [], [{ _id: 'r1' }]],
  ['route without a line', 'Route r1 has not any coordinates', [], [{ _id: 'r1', created_at }]],
  ['route with half a point', 'Invalid coordinates=[10]', [], [{ _id: 'r1', ...at([[10]]) }]],
  ['track without a date', 'Invalid track missing created_at t1', [], [], [{ _id: 't1' }]],
  ['track without a line', 'Track t1 has not any coordinates', [], [], [{ _id: 't1', created_at }]],
  ['date that is none', 'Invalid time value', [{ ...COVE, created_at: 'yesterday' }]],
])('refuses a %s', async (_fault, message, ...items) => {
  await expect(generateGpx(...items)).rejects.toThrow(message);
});
