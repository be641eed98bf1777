import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { setMapCenter } from '@/chart/camera/mapState';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigateToAutoRoute } from '../autoRoute/autoRouteActions';
import type { Route } from '../route';
import { getRoutesSuccess } from '../routesState';
import * as actions from './editRouteActions';
import * as editor from './routeEditorState';

const { Start, Destination, Additional } = {
  Start: 'start',
  Destination: 'destination',
  Additional: 'additional',
} as const;

/** Straight there, over a point halfway. */
const way = (address: string): CloudAnswer => {
  const asked: { locations: { lat: number; lon: number }[] } = JSON.parse(
    new URL(address).searchParams.get('json') ?? '',
  );
  const [from, to] = asked.locations.map(({ lon, lat }) => [lon, lat]);
  const middle = [0, 1].map((axis) => ((from?.[axis] ?? 0) + (to?.[axis] ?? 0)) / 2);
  const feature = {
    geometry: { type: 'LineString', coordinates: [from, middle, to] },
    properties: { depth_res: { 0: 5, 1: 5 } },
  };
  return [200, { features: [feature] }];
};

let run: Run;
let router: (address: string) => CloudAnswer | Promise<CloudAnswer>;
const answer = (request: SentRequest): CloudAnswer | Promise<CloudAnswer> => {
  const { method, address, body } = request;
  if (address.includes('/route/route')) {
    return router(address);
  }
  if (method === 'GET' || !address.includes('/routes')) {
    return [501, {}];
  }
  const sent = JSON.parse(String(body));
  return [200, { ...sent, _id: sent._id ?? `server-${sent.client_id}` }];
};
beforeEach(async () => {
  router = way;
  run = await Run.start({ answer });
  run.phone.setOnline(true);
});
afterEach(() => run.end());

const settle = (time = 10) => vi.advanceTimersByTimeAsync(time);
const send = async (action: Parameters<Run['store']['dispatch']>[0], time?: number) => {
  run.store.dispatch(action);
  await settle(time);
};
const choose = (variant: 'start' | 'destination' | 'additional', position: number[], id?: string) =>
  send(actions.onSelectPoint(variant, id, undefined, position));
/** The form shows. */
const form = () => send(actions.navigateToSetToFrom());
const groups = () => editor.getRouteLegsGroups(run.state);
const longitudes = () =>
  groups().map(({ routePlacesIds }) =>
    [routePlacesIds.at(0), routePlacesIds.at(-1)].map(
      (id) => editor.getRoutePlaces(run.state)[id ?? '']?.geometry.coordinates[0],
    ),
  );
const routerRequests = () => run.sent.filter(({ address }) => address.includes('/route/route')).length;
const savedRoutes = () =>
  run.sent
    .filter(({ method, address }) => method !== 'GET' && address.includes('/routes'))
    .map(({ method, body }): [string, Route] => [method ?? '', JSON.parse(String(body))]);

const draw = async (from: number, to: number) => {
  await send(navigateToAutoRoute());
  await choose(Start, [from, 59]);
  await choose(Destination, [to, 59]);
  await form();
};

describe('drawing a route', () => {
  it('asks the router for one leg after another, and takes back a point in one step', async () => {
    await draw(10, 11);
    const waiting: (() => void)[] = [];
    router = (address) =>
      new Promise((resolve) => {
        waiting.push(() => resolve(way(address)));
      });
    await send(actions.onHandleAddPoint([10.5, 59.2], { properties: { id: groups()[0]?.groupId } }));
    expect(routerRequests()).toBe(2);
    expect(editor.isHistoryUndoAvailable(run.state)).toBe(false);
    waiting[0]?.();
    await settle();
    expect(routerRequests()).toBe(3);
    waiting[1]?.();
    await settle();
    expect(longitudes()).toEqual([
      [10, 10.5],
      [10.5, 11],
    ]);
    run.store.dispatch(editor.undoHistory());
    expect(longitudes()).toEqual([[10, 11]]);
  });

  it('goes the short way over the date line, wherever a point comes from', async () => {
    await draw(179.5, -179.5);
    expect(longitudes()).toEqual([[179.5, 180.5]]);
    await choose(Additional, [-179.8, 59]);
    await form();
    expect(longitudes()).toEqual([
      [179.5, 180.2],
      [180.2, 180.5],
    ]);
  });
});
