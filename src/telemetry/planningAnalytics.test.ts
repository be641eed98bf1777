import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { activateAutoRouteMode, revertBuffer } from '@/content/routes/autoRoute/autoRouteState';
import { postRouteSuccess } from '@/content/routes/routesState';
import { onBackgroundStateChange } from '@/core/location/locationState';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const eventsAfter = (...actions: Parameters<typeof run.store.dispatch>[0][]) => {
  const { track } = run.phone.productAnalytics;
  track.mockClear();
  for (const action of actions) {
    run.store.dispatch(action);
  }
  return track.mock.calls.map(([name, params]) => (params?.referrer ? `${name}: ${params.referrer}` : name));
};

const weather = setMapOverlayRootMode(ROOT_MODE.AUTO_ROUTE_WEATHER);
const modify = setMapOverlayRootMode(ROOT_MODE.MODIFY_AUTO_ROUTE);
const revert = revertBuffer(1);
const save = postRouteSuccess([]);

it.each([
  ['looked at in the weather', [weather, save], ['RURO viewed: auto', 'Route created']],
  [
    'changed, taken back, changed again and saved',
    [modify, revert, modify, save, save],
    ['Autoroute edit viewed', 'Autoroute edit viewed', 'Autoroute edited', 'Route created', 'Route created'],
  ],
  [
    'changed, taken back and saved as it was',
    [modify, revert, save],
    ['Autoroute edit viewed', 'Route created'],
  ],
])('follows an automatic route that is %s', (_what, actions, events) => {
  expect(eventsAfter(activateAutoRouteMode(), ...actions).sort()).toEqual(events.sort());
});

it('tells when the application is left and opened again, each time once', () => {
  const [leave, comeBack] = [true, false].map(onBackgroundStateChange);
  expect(eventsAfter(comeBack!, leave!, leave!, comeBack!)).toEqual([
    'Application Backgrounded',
    'Application Opened',
  ]);
});

it('tells of a place of the user’s own that is selected, once, and of nobody else’s', () => {
  const select = (item_type: string) => selectItemSuccess({ _id: 'p', name: 'Cove', item_type });
  expect(eventsAfter(...['PLACE', 'PUBLIC_PLACE', 'HOME_HARBOR', 'SHARED_PLACE'].map(select))).toEqual([
    'Place selected',
  ]);
});
