import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { mapEvents } from '@/chart/mapEvents';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { loginSuccess } from '@/core/session/authActions';
import RouteContent from './RouteContent';
import { type Route, RoutePointType } from './route';
import { createRouteLeg, createRoutePlace } from './routePoints';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u', user_settings: {} }));
});
afterEach(() => run.end());

/** Ten nautical miles. */
const LINE = [
  [10, 59],
  [10, 59 + 18.52 / 111.195],
];
const [start, end] = LINE.map((position, index) =>
  createRoutePlace(position, RoutePointType.UserGenerated, ['Home', 'Skerry'][index]),
);
if (!start || !end) throw new Error('The route has no ends');
const route: Route & { user_id: string } = {
  _id: 'r',
  user_id: 'u',
  item_type: 'ROUTE',
  name: 'Out',
  geometry: { type: 'LineString', coordinates: LINE },
  legs: [createRouteLeg(start._id, end._id)],
  route_places: [start, end],
  shares_count: 3,
};
const draw = (shown: typeof route) => {
  const item = toSelectedItem(shown);
  run.store.dispatch(selectItemSuccess(item));
  drawOnPhone(run, <RouteContent selectedItem={item} />);
};

it('tells how far a route goes, over which points, and with whom it is shared', () => {
  draw(route);
  for (const text of ['10', 'nm', '2h', '0m', 'Home', 'Skerry', 'Shared with 3', 'Add your notes']) {
    expect(screen.getByText(text)).toBeTruthy();
  }
  expect(screen.queryByText('Download')).toBeNull();
});

it('draws the points of a long route to which its card is scrolled', async () => {
  const points = Array.from({ length: 300 }, (_, index) =>
    createRoutePlace([10, 59 + index / 100], RoutePointType.UserGenerated, `P${index}`),
  );
  const legs = points.slice(1).map((to, index) => createRouteLeg(points[index]?._id ?? '', to._id));
  draw({ ...route, legs, route_places: points });
  const names = () => screen.getAllByText(/^P\d+$/).map(({ textContent }) => textContent);
  expect(names()).toContain('P0');
  expect(names().length).toBeLessThan(points.length / 5);
  const rowHeight = 64;
  await act(async () =>
    mapEvents.emit('onSheetScrolled', { rootMode: ROOT_MODE.FULL_INSPECTOR, y: 150 * rowHeight }),
  );
  expect(names()).toEqual(expect.arrayContaining(['P150', 'P160']));
  expect(names()).not.toContain('P100');
});

it('tells hours, too, of a route that takes days', () => {
  const coordinates = [
    [10, 50],
    [10, 55.83],
  ];
  draw({ ...route, geometry: { type: 'LineString', coordinates } });
  for (const text of ['2 days', '22h']) {
    expect(screen.getByText(text)).toBeTruthy();
  }
});

it("shows the rest of somebody else's route whose legs don't fit together", () => {
  draw({ ...route, user_id: '', item_type: 'SAVED_SHARE_ROUTE', route_places: [end] });
  expect(screen.getByText('10')).toBeTruthy();
  expect(screen.queryByText(/Skerry|Shared|notes/)).toBeNull();
  expect(run.phone.platform.telemetry.crashReporter.captureException).toHaveBeenCalled();
});

it('leads to the charts that can be taken along, where none are on board', () => {
  run.store.dispatch(setScreenConfig({ offline_area_notice: 'enabled' }));
  const navigate = vi.spyOn(navigationUtils, 'navigate').mockImplementation(() => {});
  draw(route);
  fireEvent.click(screen.getByText('Download'));
  expect(navigate).toHaveBeenCalledWith('OfflineMapsListScreen');
});
