/*
 * Runs the preset editor in a started app and checks it from two sides: the bands sent to the
 * chart engine, and the presets kept in the settings. A test opens the sheet at a position among
 * the stored presets and then works it through test IDs. Time is advanced by hand, so the helpers
 * that open, press, agree and type each end with a wait; without it, what depends on timers would
 * not have happened yet. The table at the end checks typedDepth alone.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { updateDepthUnitSettings } from '@/chart/chartSettings/changeChartSettings';
import { signIn } from '@/chart/engine/testing/signedIn';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getDepthShadingSetting } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { ShadingLayersElements as ids } from '../shadingTestIds';
import { PresetAddingBottomSheet } from './PresetAddingBottomSheet';
import { typedDepth } from './usePresetEditing';

/**
 * The one preset stored when a test begins. Position 0 edits it; position 1 is past the end and
 * starts a new one.
 */
const bay = { name: 'Bay', depthColorsData: [{ color: '#0000FF', range: [0, 5] as [number, number] }] };

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await signIn(run);
  // The start of the engine ends with settings of its own.
  await vi.advanceTimersByTimeAsync(3000);
  const depthShadingParams = { options: [bay], selectedOptionIndex: 0, customDepthShadingEnabled: true };
  run.store.dispatch(updateUserSettings({ verticalUnits: 'meters', depthShadingParams }));
});
afterEach(() => {
  // The sheet goes before the run does, because unmounting it unsaved still dispatches to the
  // store.
  cleanup();
  run.end();
});

const settled = () => act(() => vi.advanceTimersByTimeAsync(500));
/**
 * Hands back the unmounting, since the sheet restores the stored shading only then, and clearing
 * the mode does not unmount it here.
 */
const open = async (selectedOptionIndex: number) => {
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.DEPTH_SHADING_COLORS, { selectedOptionIndex }));
  const { unmount } = render(
    <Provider store={run.store}>
      <PresetAddingBottomSheet />
    </Provider>,
  );
  await settled();
  return unmount;
};
const press = async (id: string) => {
  fireEvent.click(screen.getByTestId(id));
  await settled();
};
/**
 * Presses the last button of the latest alert, which is the one that consents.
 */
const agree = async () => {
  run.phone.alerts.at(-1)?.buttons.at(-1)?.onPress?.();
  await settled();
};
/**
 * Replaces the whole text at once; a test that types key by key has to pass the text so far with
 * each key.
 */
const type = async (id: string, value: string) => {
  fireEvent.change(screen.getByTestId(id), { target: { value } });
  await settled();
};
/** The bands on the chart, as from-to:colour. */
const shown = () => {
  const { colored_bands } = run.phone.engine.sent('POST /plugin/chartsettings') as {
    colored_bands: { bands: { range: number[]; color: string }[] };
  };
  return colored_bands.bands.map(({ range, color }) => `${range.join('-')}:${color}`);
};

test('a new preset shows on the chart while it is made, and is in use once it is saved', async () => {
  // With one preset stored, position 1 is new: it is named by its place counted from one, and has
  // a single band from 0 to 0.
  const close = await open(1);
  expect(screen.getByTestId(ids.NAME_INPUT_PRESET)).toHaveProperty('value', 'Preset 2');
  expect(shown()).toEqual(['0-0:#000066']);
  await type(ids.TO_METERS_INPUT_FIELD, '12a');
  await press(ids.COLOR_POPUP_BUTTON);
  await press(`${ids.COLOR_POPUP_BUTTON}_#E1E218`);
  await press(ids.DONE_COLOR_POPUP_BUTTON);
  expect(shown()).toEqual(['0-12:#E1E218']);
  await press(ids.ADD_LAYER_PRESET_BUTTON);
  expect(shown()).toHaveLength(2);
  // Takes the second band away again, so that only the first is saved.
  await press(ids.REMOVE_LAYER_PRESET_BUTTON);
  await agree();
  await press(ids.DONE_BUTTON);
  close();
  await settled();
  expect(getDepthShadingSetting(run.state)).toMatchObject({
    selectedOptionIndex: 1,
    options: [bay, { name: 'Preset 2', depthColorsData: [{ color: '#E1E218', range: [0, 12] }] }],
  });
  expect(shown()).toEqual(['0-12:#E1E218']);
});

test.each(['6.5', '6,5'])('a depth of %s, typed key by key, is a whole one and not 65', async (depth) => {
  const close = await open(0);
  const field = screen.getByTestId<HTMLInputElement>(ids.TO_METERS_INPUT_FIELD);
  // An empty field counts as 0 but stays empty, so the keys are not appended to the 5.
  await type(ids.TO_METERS_INPUT_FIELD, '');
  for (const key of depth) {
    await type(ids.TO_METERS_INPUT_FIELD, field.value + key);
  }
  // The field keeps the fraction as typed, while the chart gets the floored 6.
  expect([field.value, shown()]).toEqual([depth, ['0-6:#0000FF']]);
  close();
});

// In the first case Bay has moved from 0 to 1 by the time of saving, and is found there because it
// still equals the preset that was opened. In the second nothing stored matches a new preset, so
// it goes to the end, at 2.
test.each([
  [0, ['Theirs', 'Bay deeper']],
  [1, ['Theirs', 'Bay', 'New']],
])('a preset saved at %i takes the place of no other that came meanwhile', async (position, names) => {
  await open(position);
  const depthShadingParams = { options: [{ ...bay, name: 'Theirs' }, bay], customDepthShadingEnabled: true };
  act(() => void run.store.dispatch(updateUserSettings({ depthShadingParams })));
  await type(ids.NAME_INPUT_PRESET, names.at(-1) ?? '');
  await press(ids.DONE_BUTTON);
  expect(getDepthShadingSetting(run.state).options.map(({ name }) => name)).toEqual(names);
});

test('a preset goes over to another unit while it is edited, and only what is typed becomes whole', async () => {
  await open(0);
  await act(() => run.store.dispatch(updateDepthUnitSettings('feet')));
  // 5 metres are 16.4042 feet, shown as 16.
  expect(screen.getByTestId(ids.TO_METERS_INPUT_FIELD)).toHaveProperty('value', '16');
  await type(ids.FROM_METERS_INPUT_FIELD, '3');
  await press(ids.DONE_BUTTON);
  // Typing in one field leaves the other end unrounded.
  expect(getDepthShadingSetting(run.state).options).toEqual([
    { name: 'Bay', depthColorsData: [{ color: '#0000FF', range: [3, 16.4042] }] },
  ]);
});

test('a change that is not saved leaves the chart as it was', async () => {
  const close = await open(0);
  await type(ids.FROM_METERS_INPUT_FIELD, '3');
  expect(shown()).toEqual(['3-5:#0000FF']);
  await press(ids.CLOSE_BUTTON);
  close();
  await settled();
  expect(shown()).toEqual(['0-5:#0000FF']);
  expect(getDepthShadingSetting(run.state).options).toEqual([bay]);
});

test('a preset that is deleted leaves the chart in its own colours', async () => {
  const close = await open(0);
  await press(ids.DELETE_PRESET_BUTTON);
  expect(run.phone.alerts.at(-1)?.title).toBe('Delete Bay?');
  await agree();
  close();
  await settled();
  expect(shown()).toEqual([]);
  // Deleting the only preset also switches custom shading off.
  expect(getDepthShadingSetting(run.state)).toMatchObject({ options: [], customDepthShadingEnabled: false });
});

// Fractions are floored after a point or a comma, and a stray last sign is ignored. Text that
// yields no number, or a negative one, counts as 0.
test.each([
  ['12', 12],
  ['012', 12],
  ['12a', 12],
  ['1.', 1],
  ['1.5', 1],
  ['1,5', 1],
  ['', 0],
  ['-', 0],
  ['-5', 0],
  ['a1', 0],
])('"%s" is %i deep', (text, depth) => {
  expect(typedDepth(text)).toBe(depth);
});
