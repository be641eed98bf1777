import { act, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setIsRegionChanging, UserTrackingMode } from '@/chart/camera/mapState';
import { mapEvents } from '@/chart/mapEvents';
import { Compass } from './CameraButtons';
import { OrvaneMapOverlayControlTopWrapper } from './TopControls';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it('points north while the map turns, and takes the short way across it', async () => {
  const { container } = render(
    <Compass
      camera={{ bearing: 90 }}
      geolocateMode={UserTrackingMode.None}
      isRegionChanging={false}
      onPress={() => {}}
    />,
  );
  const needle = () => getComputedStyle(container.firstElementChild ?? document.body).transform;
  const turn = async (heading: number, wait: number) => {
    mapEvents.emit('onRegionIsChanging', {
      type: 'Feature',
      geometry: { type: 'Point', coordinates: [10, 59] },
      properties: {
        zoomLevel: 12,
        heading,
        pitch: 0,
        visibleBounds: [
          [9, 58],
          [11, 60],
        ],
        isUserInteraction: true,
      },
    });
    await act(() => vi.advanceTimersByTimeAsync(wait));
    return needle();
  };
  expect(needle()).toBe('rotate(-90deg)');
  expect(await turn(60, 200)).toBe('rotate(-60deg)');
  expect(await turn(2, 200)).toBe('rotate(-2deg)');
  expect(await turn(358, 40)).toBe('rotate(-358deg)');
});

it('takes presses while the chart glides along with the boat, and none while a hand moves it', () => {
  drawOnPhone(run, <OrvaneMapOverlayControlTopWrapper />);
  const compass = screen.getByRole<HTMLButtonElement>('button', { name: 'Turn the map north' });
  act(() => void run.store.dispatch(setIsRegionChanging(true)));
  expect(compass.disabled).toBe(false);
  act(() => void run.store.dispatch(setIsRegionChanging(true, true)));
  expect(compass.disabled).toBe(true);
});
