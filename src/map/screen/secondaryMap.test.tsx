import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getCamera } from '@/chart/camera/camera';
import { getIsLocationTracking, getMiddleOfMap } from '@/chart/camera/mapSelectors';
import { mapEvents } from '@/chart/mapEvents';
import { onLocation } from '@/core/location/locationState';
import type { MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { SecondaryMap } from './SecondaryMap';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it('leaves the main map and what is chosen on it alone, but no longer with the boat', async () => {
  run.store.dispatch(
    onLocation({ latitude: 59.9, longitude: 10.7, altitude: 0, speed: 0, heading: 0, time: 0 }),
  );
  const { center } = getCamera(run.state);
  const moving = vi.fn();
  mapEvents.addListener('onRegionIsChanging', moving);

  drawOnPhone(run, <SecondaryMap styleURL="chart" camera={getCamera(run.state)} />);
  const region: MapRegionEvent = {
    type: 'Feature',
    geometry: { type: 'Point', coordinates: [5, 50] },
    properties: {
      zoomLevel: 8,
      heading: 90,
      pitch: 0,
      visibleBounds: [
        [4, 49],
        [6, 51],
      ],
      isUserInteraction: true,
    },
  };
  await act(async () => {
    const { view } = run.phone.map;
    view?.onRegionWillChange?.(region);
    view?.onRegionIsChanging?.(region);
    view?.onRegionDidChange?.(region);
  });
  run.store.dispatch(
    onLocation({ latitude: 59.8, longitude: 10.6, altitude: 0, speed: 0, heading: 0, time: 1 }),
  );
  expect(getIsLocationTracking(run.state)).toBe(false);
  expect(getCamera(run.state)).toMatchObject({ center, bearing: 0 });
  expect(getMiddleOfMap(run.state)).toEqual(center);
  expect(moving).not.toHaveBeenCalled();
});
