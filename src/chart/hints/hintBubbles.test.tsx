import { act, cleanup, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { MapBoxHint } from '@/map/screen/MapBoxHint';
import { setHintsBundle } from './hintsBundleState';
import { hideVisibleHint, setVisibleHint } from './hintsState';
import { OrvaneHintContainer } from './OrvaneHintContainer';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const show = (content: React.ReactNode) => drawOnPhone(run, content);
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const dispatch = (action: Parameters<Run['store']['dispatch']>[0]) => act(() => run.store.dispatch(action));

const WIND = 'Wind and weather on the chart';

it('shows a hint after its delay, each time anew, beside a control that stays as it is', async () => {
  show(
    <OrvaneHintContainer config="wind_overlay">
      <Text>control</Text>
    </OrvaneHintContainer>,
  );
  const control = screen.getByText('control');
  for (const [call, end] of [
    [setVisibleHint('wind_overlay'), hideVisibleHint()],
    [setHintsBundle(['wind_overlay']), setHintsBundle([])],
  ] as const) {
    dispatch(call);
    await pass(490);
    expect(screen.queryByText(WIND)).toBeNull();
    await pass(20);
    screen.getByText(WIND);
    dispatch(end);
    expect(screen.queryByText(WIND)).toBeNull();
  }
  expect(screen.getByText('control')).toBe(control);
});

it('shows the step of a tour on the chart', async () => {
  show(<MapBoxHint contentInset={[0, 0, 0, 0]} />);
  const steps = {
    press_to_plot: 'Press and hold to set your destination',
    choose_point_save: 'Choose your starting point and tap Save',
    press_to_waypoint: 'Press and hold to create a waypoint',
  };
  for (const [step, text] of Object.entries(steps)) {
    dispatch(setHintsBundle(['select_where_to_start', step]));
    await pass(1000);
    screen.getByText(text);
  }
  dispatch(setHintsBundle(['settings']));
  await pass(1000);
  expect(document.body.textContent).toBe('');
});
