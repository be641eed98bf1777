/*
 * Runs the settings list against a real store and a phone whose engine records its calls. Each
 * test acts through roles and texts as a user would, then compares what was sent to the chart,
 * what the store holds and what is shown. The set-up signs in, lets the engine settle and empties
 * the record, so the tests see their own calls alone.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { MapStyleType, setOptions } from '@/chart/camera/mapState';
import { initializeMapManager } from '@/chart/engine/mapManager';
import { signIn } from '@/chart/engine/testing/signedIn';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { getUserSettings } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { passTime } from '@/design/testing/fingers';
import { OrvaneMapStyleSelector } from './OrvaneMapStyleSelector';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await signIn(run);
  initializeMapManager(true, async () => 'challenge');
  // The engine's own settings are there by then.
  await passTime(2000);
  // The common start: satellite and high resolution bathymetry are on, the other layers off.
  run.store.dispatch(setOptions({ styleTypes: [MapStyleType.Satellite, MapStyleType.HRB] }));
  run.store.dispatch(setScreenConfig({ depth_shading_colors: 'enabled' }));
  // Has to come last, or the calls of the set-up would be counted in sent().
  run.phone.engine.calls.length = 0;
});
afterEach(() => {
  // Unmounts first, while the store the components listen to is still running.
  cleanup();
  run.end();
});

const show = () =>
  render(
    <Provider store={run.store}>
      <OrvaneMapStyleSelector />
    </Provider>,
  );
const change = (settings: Parameters<typeof updateUserSettings>[0]) =>
  act(() => run.store.dispatch(updateUserSettings(settings)));
/**
 * The bodies of the chart settings calls in the order they were made; other calls to the engine
 * are left out.
 */
const sent = () =>
  run.phone.engine.calls
    .filter(({ call }) => call === 'POST /plugin/chartsettings')
    .map(({ body }) => JSON.parse(String(body)));
const box = (name: string) => screen.getByRole('checkbox', { name });
const slider = (name: RegExp) => screen.getByRole('slider', { name });
const press = async (element: Element) => {
  fireEvent.click(element);
  await passTime(300);
};
/**
 * Some controls are disabled by the attribute and others by ARIA alone, so either counts.
 */
const isDead = (element: Element) => element.ariaDisabled === 'true' || element.hasAttribute('disabled');

it('switches layers, and lets the satellite pictures be set while they are shown', async () => {
  show();
  await press(box('Shaded relief'));
  await press(box('High resolution bathymetry'));
  await press(screen.getByRole('button', { name: 'Land only' }));
  fireEvent.keyDown(slider(/Transparency 0%/), { key: 'ArrowRight' });
  await passTime(100);
  expect(slider(/Transparency 10%/)).toBeTruthy();
  await press(box('Satellite'));
  // The chart is told opacity, the opposite of what the slider shows: 10% transparency is sent as
  // 0.9.
  expect(sent()).toEqual([
    { shaded_relief: 'enabled' },
    { hrb: false },
    { satellite_imagery: 'land_only' },
    { satellite_opacity: 0.9 },
    { satellite_imagery: 'disabled' },
  ]);
  expect(isDead(screen.getByRole('button', { name: 'Full coverage' }))).toBe(true);
  expect(run.state.map.options.styleTypes).toEqual([MapStyleType.ShadedRelief]);
});

it('dims what official charts alone know nothing of, and offers the way back', async () => {
  change({ encOnly: true });
  show();
  const names = ['High resolution bathymetry', 'Palvane', 'Shaded relief', 'Satellite'];
  const ticked = () => names.filter((name) => box(name).ariaChecked === 'true');
  // Satellite is still in the stored list but is shown as off, whereas the bathymetry row keeps
  // its tick although it is dimmed.
  expect(ticked()).toEqual(['High resolution bathymetry']);
  const dimmed = [...names.map(box), ...screen.getAllByRole('slider')];
  expect(dimmed.map(isDead)).toEqual(dimmed.map(() => true));
  for (const text of ['Palvane', 'Depth shading', 'Marine protected areas'])
    await press(screen.getByText(text));
  // Pressing dimmed rows must not reach the chart.
  expect(sent()).toEqual([]);
  expect(isDead(box('Allow map rotation'))).toBe(false);

  await press(screen.getByRole('button', { name: 'Switch to Tovric' }));
  // The satellite tick is back without a press on it, since the list was never changed.
  expect(ticked()).toEqual(['High resolution bathymetry', 'Satellite']);
});

it('keeps a depth while it is slid, and sends it once a second', async () => {
  change({ verticalUnits: 'feet', shallowAreaLimit: 1 });
  show();
  // 25 steps of 0.1 m, one every 100 ms, make 2.5 s of sliding and take the depth from 10 to 7.5.
  for (let step = 0; step < 25; step++) {
    fireEvent.keyDown(slider(/Depth limit/), { key: 'ArrowLeft' });
    await passTime(100);
  }
  // 7.5 m.
  expect(slider(/Depth limit is 25 feet/)).toBeTruthy();
  // Lets the last waiting value go out.
  await passTime(1000);
  const depths = sent().map(({ depth_area_coloring }) => depth_area_coloring.safety_depth);
  // The first step is sent at once as 9.9, then one value goes out about each second, at 1, 2 and
  // 3 s: four in all, the last being the final depth.
  expect([depths.length, depths[0], depths.at(-1)]).toEqual([4, 9.9, 7.5]);
  expect(getUserSettings(run.state).mapDepthLimit).toBe(7.5);
});

it('shows a depth that was changed elsewhere, and goes on from there', async () => {
  show();
  change({ shallowAreaLimit: 2 });
  expect(slider(/Shallow area is 2 meters/).ariaValueNow).toBe('2');
  fireEvent.keyDown(slider(/Shallow area/), { key: 'ArrowRight' });
  await passTime(100);
  // One step of 0.1 on top of the 2 set from outside, so the slider didn't go on from its old
  // value.
  expect(getUserSettings(run.state).shallowAreaLimit).toBe(2.1);
});

// The first row expects no shading although the set-up switched it on: a new config replaces the
// former one as a whole.
it.each([
  [{}, false, false],
  [{ depth_shading_colors: 'enabled' }, true, false],
  [{ telvar_chart_settings: 'enabled' }, false, true],
])('with the flags %j', (flags, hasShading, hasDetail) => {
  run.store.dispatch(setScreenConfig(flags));
  show();
  const has = (text: string) => screen.queryByText(text) !== null;
  expect([has('Depth shading'), has('Chart detail')]).toEqual([hasShading, hasDetail]);
});
