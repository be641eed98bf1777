import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { onOrientationChange } from '@/core/deviceState/orientation';
import { onLocation, positionLost } from '@/core/location/locationState';
import { loginSuccess } from '@/core/session/authActions';
import { OrvaneMapOverlayDynamicSearchbar } from './MapTopBar';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u', user_settings: { speedUnit: 'knots' } }));
});
afterEach(() => {
  cleanup();
  run.end();
});

it('leads to the search, and tells speed and heading under way', () => {
  drawOnPhone(run, <OrvaneMapOverlayDynamicSearchbar />);
  const shownAfter = (action: Parameters<Run['store']['dispatch']>[0]) => {
    act(() => run.store.dispatch(action));
    // Without the signs of the icon font.
    return document.body.textContent?.replaceAll(/\p{Co}/gu, '');
  };
  const fix = (speed: number) =>
    onLocation({ latitude: 59, longitude: 10, altitude: 0, speed, heading: 87.6, time: 0 });
  expect(shownAfter(fix(0))).toBe('Where to?');
  expect(shownAfter(fix(2.5))).toBe('4.86 kts88°');

  // On a voyage also while the boat lies still, by the compass.
  run.store.dispatch(onOrientationChange({ orientation: 200, accuracy: 5 }));
  expect(shownAfter(fix(0))).toBe('Where to?');
  expect(shownAfter(setMapOverlayActivity(ACTIVITY.NAVIGATE))).toBe('0 kts200°');
  expect(shownAfter(positionLost())).toBe('-- kts200°');

  const geometry = { type: 'Point' as const, coordinates: [10, 59] as [number, number] };
  expect(shownAfter(selectItemSuccess({ title: 'Skerry', geometry }))).toBe('Where to?');
  screen.getByRole('button', { name: 'Search' });
});
