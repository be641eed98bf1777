import type { Feature, FeatureCollection } from 'geojson';
import type { LayerSpecification, StyleSpecification } from 'maplibre-gl';
import { afterEach, expect, it, vi } from 'vitest';
import { getResolvablePromise } from '@/measures/time';
import { carryOver } from './carryOver';
import { changeChart, fetchStyle } from './changeChart';
import { featureChanges } from './featureChanges';
import { cameraFor } from './fitting';
import { Overlay } from './overlay';
import { setSettings } from './settings';

const chart = (layers: string, sources = 'chart'): StyleSpecification => ({
  version: 8,
  sources: Object.fromEntries(sources.split(' ').map((id) => [id, { type: 'vector', tiles: [] }])),
  layers: layers.split(' ').map((id): LayerSpecification => {
    const [name = '', source] = id.split('@');
    return source ? { id: name, type: 'line', source } : { id: name, type: 'background' };
  }),
});

it.each([
  [
    'on top, also of what the new chart has more of',
    'sea land places@ours',
    'sea land names',
    'sea land names places',
  ],
  ['between the same layers', 'sea weather land', 'sea land', 'sea weather land'],
  ['in their order where the layer under them is gone', 'sea rocks a b land', 'sea land', 'sea a b land'],
  ['not without the part of the chart that they are drawn from', 'sea tint@old anchor', 'sea', 'sea anchor'],
])('keeps our layers %s', (_what, shown, next, expected) => {
  const ours = { sources: new Set(['ours']), layers: new Set('places weather a b tint anchor'.split(' ')) };
  const { layers } = carryOver(chart(shown, 'chart ours old'), chart(next), ours);
  expect(layers.map(({ id }) => id).join(' ')).toBe(expected);
});

/** A map that knows nothing but which layer lies over which. */
const plainMap = (...order: string[]) => {
  const sources = new Set<string>();
  const listeners: Record<string, () => void> = {};
  const moveLayer = (id: string, under?: string) => {
    order.splice(order.indexOf(id), 1);
    order.splice(under ? order.indexOf(under) : order.length, 0, id);
  };
  return {
    fire: (type: string) => listeners[type]?.(),
    on(type: string, listener: () => void) {
      listeners[type] = listener;
      if (type === 'style.load') listener();
    },
    once: () => {},
    getLayersOrder: () => order,
    getLayer: (id: string) => order.includes(id),
    getSource: (id: string) => sources.has(id),
    style: {
      addSource: (id: string) => sources.add(id),
      addLayer: ({ id }: { id: string }) => order.push(id),
    },
    moveLayer,
    removeLayer: (id: string) => order.splice(order.indexOf(id), 1),
  };
};

it('lifts a route over the wind when it is asked for there', async () => {
  const map = plainMap('sea', 'names');
  const overlay = new Overlay();
  Reflect.apply(overlay.attach, overlay, [map]);
  const route = { id: 'route', type: 'line', style: {} } as const;
  overlay.setLayer({ ...route, belowLayerID: 'names' });
  await Promise.resolve();
  overlay.removeLayer('route');
  overlay.setLayer({ ...route, aboveLayerID: 'names' });
  overlay.setLayer({ id: 'wind', type: 'raster', style: {}, belowLayerID: 'names' });
  await Promise.resolve();
  expect(map.getLayersOrder()).toEqual(['sea', 'wind', 'names', 'route']);
});

it('lets what changes wait while the browser has taken the drawing surface away', async () => {
  const map = plainMap('sea');
  const overlay = new Overlay();
  Reflect.apply(overlay.attach, overlay, [map]);
  map.fire('webglcontextlost');
  overlay.setLayer({ id: 'route', type: 'line', style: {} });
  await Promise.resolve();
  expect(map.getLayersOrder()).toEqual(['sea']);
  map.fire('style.load');
  expect(map.getLayersOrder()).toEqual(['sea', 'route']);
});

const place = (id: number, title = ''): Feature => ({
  type: 'Feature',
  id,
  geometry: { type: 'Point', coordinates: [10, 59] },
  properties: { title },
});
const collection = (features: Feature[]): FeatureCollection => ({ type: 'FeatureCollection', features });

it('tells the map of the few places that have changed, or of all when most have', () => {
  const places = Array.from({ length: 100 }, (_, id) => place(id));
  const renamed = place(7, 'Skerry');
  const next = [...places.slice(1).map((one) => (one.id === 7 ? renamed : one)), place(100)];
  expect(featureChanges(collection(places), collection(next))).toEqual({
    remove: [0],
    add: [renamed, place(100)],
  });
  expect(
    featureChanges(collection(places), collection(places.map(({ id }) => place(Number(id), 'New')))),
  ).toBeNull();
  const { id: _, ...nameless } = place(1);
  expect(featureChanges(collection([nameless]), collection([nameless]))).toBeNull();
});

it('fits a rectangle into what a sheet leaves of the map, also of one that is turned', () => {
  const map = { width: 400, height: 800, bearing: 0, inset: { top: 0, right: 0, bottom: 400, left: 0 } };
  const area: [[number, number], [number, number]] = [
    [-1, -1],
    [1, 1],
  ];
  const free = cameraFor(area, { ...map, inset: { ...map.inset, bottom: 0 } }, [0, 0, 0, 0]);
  const half = cameraFor(area, map, [100, 100, 100, 100]);
  expect(free.zoom - half.zoom).toBeCloseTo(1, 3);
  const turned = cameraFor(area, { ...map, bearing: 45 }, [0, 0, 0, 0]);
  expect(free.zoom - turned.zoom).toBeCloseTo(0.5, 3);
  // With room at the top alone, the middle of the map lies north of it; turned east, to the east.
  expect(cameraFor(area, map, [100, 0, 0, 0]).center.lat).toBeGreaterThan(0.1);
  expect(cameraFor(area, { ...map, bearing: 90 }, [100, 0, 0, 0]).center.lng).toBeGreaterThan(0.1);
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
it('asks for a chart until its engine is up, or another chart is wanted', async () => {
  vi.useFakeTimers();
  setSettings({ accessToken: '', onLog: () => true });
  const ask = vi
    .fn(async () => Response.json(chart('sea')))
    .mockRejectedValueOnce(new Error('nobody listens'))
    .mockResolvedValueOnce(new Response(null, { status: 503 }));
  vi.stubGlobal('fetch', ask);
  const style = fetchStyle('http://engine/style', new AbortController().signal);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await style).toEqual(chart('sea'));
  expect(ask).toHaveBeenCalledTimes(3);

  const change = new AbortController();
  ask.mockImplementation(async () => {
    change.abort();
    throw new Error('nobody listens');
  });
  await expect(fetchStyle('http://engine/style', change.signal)).rejects.toThrow();
  expect(ask).toHaveBeenCalledTimes(4);
});

it('finishes the first picture of a chart before it begins one of a newer chart, unless that never ends', async () => {
  vi.useFakeTimers();
  setSettings({ accessToken: '', onLog: () => true });
  vi.stubGlobal('fetch', async () => Response.json(chart('sea')));
  const { signal } = new AbortController();
  const first = getResolvablePromise();
  const maps = [first.promise, new Promise(() => {})].map((load) => ({
    getSource: () => undefined,
    setStyle: vi.fn(),
    once: () => load,
  }));
  for (const map of maps) {
    const show = () => changeChart(map, 'http://engine/style', (_shown, next) => next, signal);
    await show();
    show();
  }
  const shown = () => maps.map(({ setStyle }) => setStyle.mock.calls.length);
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).toEqual([1, 1]);
  first.resolve();
  await vi.advanceTimersByTimeAsync(0);
  expect(shown()).toEqual([2, 1]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(shown()).toEqual([2, 2]);
});
