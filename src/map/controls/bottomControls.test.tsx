import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import Color from 'color';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppModals } from '@/app/navigation/modals';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { addMapStyleTypeOption, MapStyleType, setCamera } from '@/chart/camera/mapState';
import { boundsAround } from '@/chart/camera/viewport';
import { mapEvents } from '@/chart/mapEvents';
import { DISTANCE_UNITS, type DistanceUnit } from '@/measures/units';
import { openNPSDialog } from '@/settings/rating/npsState';
import { OrvaneDefaultBottomMapControls } from './BottomMapControls';
import { OrvaneMapOverlayControlBottomRouteInfo } from './RouteInfo';
import { getRuler } from './ScaleBar';
import { Survey } from './Survey';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const show = (content: React.ReactNode) => drawOnPhone(run, content);

it.each<[latitude: number, zoom: number, unit: DistanceUnit, label: string, width: number]>([
  [0, 10, DISTANCE_UNITS.METERS, '3 nm', 73.17],
  [60, 16, DISTANCE_UNITS.METERS, '50 m', 83.73],
  [60, 16, DISTANCE_UNITS.FEET, '100 ft', 51.02],
  [45, 12, DISTANCE_UNITS.METERS, '1000 m', 74.01],
])('at latitude %d and zoom %d the ruler in %s reads %s', (latitude, zoom, unit, label, width) => {
  const ruler = getRuler(latitude, zoom, unit);
  expect(ruler.label).toBe(label);
  expect(ruler.width).toBeCloseTo(width, 2);
});

it('measures what the chart shows while it is pinched, not where it stood before', () => {
  show(<OrvaneDefaultBottomMapControls />);
  act(() => run.store.dispatch(setCamera({ center: [10, 60], zoom: 12 })));
  expect(screen.getByText('500 m')).toBeTruthy();
  const properties = {
    zoomLevel: 16,
    heading: 0,
    pitch: 0,
    visibleBounds: boundsAround([10, 60], 16, { width: 400, height: 800 }),
    isUserInteraction: true,
  };
  const geometry = { type: 'Point' as const, coordinates: [10, 60] as [number, number] };
  act(() => mapEvents.emit('onRegionIsChanging', { type: 'Feature', geometry, properties }));
  expect(screen.getByText('50 m')).toBeTruthy();
});

it.each(['#0b1f2a', '#f4f7f8'])('can be read over a satellite picture that is %s', (picture) => {
  show(<OrvaneDefaultBottomMapControls />);
  act(() => {
    run.store.dispatch(setCamera({ center: [10, 60], zoom: 12 }));
    run.store.dispatch(addMapStyleTypeOption(MapStyleType.Satellite));
  });
  const label = screen.getByText('500 m');
  let ground: Element | null = label;
  while (ground && Color(getComputedStyle(ground).backgroundColor || 'transparent').alpha() === 0) {
    ground = ground.parentElement;
  }
  const { backgroundColor } = getComputedStyle(ground!);
  const behind = Color(picture).mix(Color(backgroundColor).alpha(1), Color(backgroundColor).alpha());
  expect(Color(getComputedStyle(label).color).contrast(behind)).toBeGreaterThan(4.5);
});

it('says where the charts end, as long as the view reaches there', () => {
  show(<OrvaneDefaultBottomMapControls />);
  const look = (north: number) =>
    act(() =>
      run.store.dispatch(
        setCamera({
          center: [10, 78],
          zoom: 5,
          bounds: [
            [5, 70],
            [15, north],
          ],
        }),
      ),
    );
  const isWarning = () => screen.queryByRole('status') !== null;
  look(80.5);
  expect([isWarning(), screen.queryByRole('button', { name: 'My location' })]).toEqual([true, null]);
  look(79);
  expect(isWarning()).toBe(false);
  screen.getByRole('button', { name: 'My location' });
});

it('offers the way to the boat also to those who refused their position, and tells them why it fails', async () => {
  run.phone.scripted.permission = 'blocked';
  show(
    <>
      <OrvaneDefaultBottomMapControls />
      <AppModals />
    </>,
  );
  const button = screen.getByRole('button', { name: 'My location' });
  const opacity = () => getComputedStyle(button.closest('[style*="opacity"]') ?? button).opacity;
  expect(opacity()).toBe('0');
  fireEvent.click(button);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  screen.getByText('Allow access to your location');
  expect(opacity()).toBe('1');
});

it('makes room for the question how the application is liked', () => {
  show(
    <>
      <OrvaneDefaultBottomMapControls />
      <Survey />
    </>,
  );
  act(() => run.store.dispatch(openNPSDialog()));
  expect(screen.queryByRole('button', { name: 'My location' })).toBeNull();
  // A dialog with a name has the focus itself: Enter there is no answer.
  const dialog = screen.getByText('Do you like the app?').closest('[aria-modal]');
  expect(dialog?.getAttribute('aria-label')).toBe('Do you like the app?');
  fireEvent.click(screen.getByRole('button', { name: '4 / 5' }));
  expect(run.state.nps).toMatchObject({ isDialogOpen: false, currentNPS: { score: 4 } });
  screen.getByRole('button', { name: 'My location' });
});

it('tells what is left of the route, and leads to it', () => {
  const onPress = vi.fn();
  const pill = (distanceToDest: number) => (
    <OrvaneMapOverlayControlBottomRouteInfo
      key={distanceToDest}
      data={{ distanceToDest, timeToDest: 9000 }}
      verticalUnit={DISTANCE_UNITS.METERS}
      onPress={onPress}
    />
  );
  show([pill(1200), pill(18_520)]);
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual([
    '1200 m - 2h 30m',
    '10 nm - 2h 30m',
  ]);
  fireEvent.click(screen.getAllByRole('button')[0] ?? document.body);
  expect(onPress).toHaveBeenCalled();
});
