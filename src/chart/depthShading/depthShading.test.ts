/*
 * Drives custom depth shading through the store and checks three outcomes: the saved settings, the
 * bodies posted to the chart engine, and the mode of the map overlay. Tests put presets into the
 * settings, dispatch an action, let the pending work finish and then look at the result. Where the
 * user is asked first, the test presses a button of the latest alert. The set-up switches the
 * high-resolution bathymetry layer on, and the last group takes it away again.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { getDepthShadingSetting } from '@/core/settings/selectors';
import type { DepthShadingOption } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { MapStyleType, setOptions } from '../camera/mapState';
import { updateDepthUnitSettings } from '../chartSettings/changeChartSettings';
import { activateMapLayer, disableMapLayer } from '../chartSettings/switchLayers';
import { initializeMapManager } from '../engine/mapManager';
import { signIn } from '../engine/testing/signedIn';
import { getMapOverlayParams, getMapOverlayRootMode, setMapOverlayRootMode } from '../modes/overlayState';
import { ROOT_MODE } from '../modes/rootModes';
import * as actions from './depthShading';
import { transformDepthShadingParamsToTelvarFormat } from './depthShading';

const DEFAULT = { value: 'default', bands: [] };
/**
 * Every band gets the same blue, so a band reaches the engine under a name such as "A-#0000FF",
 * which tells the tests which preset was sent.
 */
const preset = (name: string, ...ranges: [number, number][]): DepthShadingOption => ({
  name,
  depthColorsData: ranges.map((range) => ({ color: '#0000FF', range })),
});
/**
 * B and C have no bands; they differ by name alone, which is enough to follow places in the list.
 */
const [A, B, C] = [preset('A', [0, 3]), preset('B'), preset('C')];

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await signIn(run);
  initializeMapManager(true, async () => 'challenge');
  run.store.dispatch(setOptions({ styleTypes: [MapStyleType.HRB] }));
});
afterEach(() => run.end());

/**
 * Advancing by zero lets promises and timers that are already due run, without moving the clock.
 */
const settled = () => vi.advanceTimersByTimeAsync(0);
/**
 * Writes the settings directly, past the preset actions, so a test starts from a known list.
 */
const have = (
  options: DepthShadingOption[],
  selectedOptionIndex?: number,
  customDepthShadingEnabled = true,
) =>
  run.store.dispatch(
    updateUserSettings({ depthShadingParams: { options, selectedOptionIndex, customDepthShadingEnabled } }),
  );
const shading = () => getDepthShadingSetting(run.state);
const sent = () => run.phone.engine.sent('POST /plugin/chartsettings') as Record<string, unknown> | undefined;
/**
 * Does nothing when there is no alert or no such button, so a missing question shows up only in
 * the expectations that follow.
 */
const answer = (text: string) =>
  run.phone.alerts
    .at(-1)
    ?.buttons.find((button) => button.text === text)
    ?.onPress?.();

describe('what the engine gets', () => {
  const bay = { ...preset('Bay', [0, 10], [10, 33]) };
  const params = { options: [bay], selectedOptionIndex: 0, customDepthShadingEnabled: true };

  // 10 feet are 3.048 m and 33 feet are 10.0584 m; the engine gets them in tenths, as 3 and 10.1.
  // The bound that both bands share converts alike, so no gap opens between them.
  it('has its depths in metres', () => {
    const band = { name: 'Bay-#0000FF', enabled: true, color: '#0000FF' };
    expect(transformDepthShadingParamsToTelvarFormat('feet', params)).toEqual({
      value: 'custom',
      bands: [
        { ...band, range: [0, 3] },
        { ...band, range: [3, 10.1] },
      ],
    });
  });

  // Each change alone is enough to leave no preset in use. In the last case index 1 points past
  // the end of a list of one.
  it.each([
    ['shading is off', { customDepthShadingEnabled: false }],
    ['no preset is in use', { selectedOptionIndex: undefined }],
    ['the preset is gone', { selectedOptionIndex: 1 }],
  ])("is the chart's own colours when %s", (_when, change) => {
    expect(transformDepthShadingParamsToTelvarFormat('meters', { ...params, ...change })).toEqual(DEFAULT);
  });
});

describe('presets', () => {
  // Index 1 exists, so C replaces B. Index 2 is past the end of [A, C], so A is appended and
  // becomes the preset in use. Saving also leads the overlay from the colour editor back to the
  // activity mode.
  it('are saved at their place or at the end, and in use from then on', async () => {
    have([A, B], 0);
    run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.DEPTH_SHADING_COLORS));
    run.store.dispatch(actions.saveDepthShadingParams(C, 1));
    run.store.dispatch(actions.saveDepthShadingParams(A, 2));
    await settled();
    expect(shading()).toMatchObject({ options: [A, C, A], selectedOptionIndex: 2 });
    expect(sent()).toMatchObject({ colored_bands: { value: 'custom', bands: [{ name: 'A-#0000FF' }] } });
    expect(getMapOverlayRootMode(run.state)).toBe(ROOT_MODE.ACTIVITY);
  });

  // Removing index 0 shifts C from 2 to 1, so the index in use must drop by one. Removing the
  // preset in use switches custom shading off, and an index past the end changes nothing.
  it.each([
    [
      'before the one in use',
      0,
      { options: [B, C], selectedOptionIndex: 1, customDepthShadingEnabled: true },
    ],
    ['in use', 2, { options: [A, B], selectedOptionIndex: undefined, customDepthShadingEnabled: false }],
    [
      'that was never saved',
      3,
      { options: [A, B, C], selectedOptionIndex: 2, customDepthShadingEnabled: true },
    ],
  ])('go: one %s', async (_which, position, expected) => {
    have([A, B, C], 2);
    run.store.dispatch(actions.deleteDepthShadingOption(position));
    await settled();
    expect(shading()).toEqual(expected);
  });

  // The exact list of keys matters here: a layer key in the body, such as `hrb`, would fail the
  // test.
  it('change without touching the layers that they are drawn on', async () => {
    have([A, B], 1);
    run.store.dispatch(actions.changeDepthShadingOption(0));
    await settled();
    expect(Object.keys(sent() ?? {})).toEqual([
      'depth_units',
      'height_units',
      'colored_bands',
      'depth_area_coloring',
    ]);
    expect(sent()).toMatchObject({ colored_bands: { bands: [{ name: 'A-#0000FF' }] } });
  });

  // The second change to metres must not convert again, or 2 feet would go from 0.6096 to about
  // 0.19. Stored ranges keep their full precision, unlike the tenths sent to the engine: with 0.6
  // the way back would give about 1.97 feet instead of 2.
  it('go over to another unit, and come back as they were', async () => {
    const flats = preset('Flats', [0, 1], [1, 2], [2, 33]);
    run.store.dispatch(updateUserSettings({ verticalUnits: 'feet' }));
    have([flats], 0);
    await run.store.dispatch(updateDepthUnitSettings('meters'));
    await run.store.dispatch(updateDepthUnitSettings('meters'));
    expect(shading().options[0]?.depthColorsData[2]?.range).toEqual([0.6096, 10.0584]);
    await run.store.dispatch(updateDepthUnitSettings('feet'));
    expect(shading().options).toEqual([flats]);
  });
});

// The question comes up within the dispatch, so it can be answered without waiting. The full list
// of bodies shows that Cancel sent nothing, and that after consent the bands go back to default
// before the layer is switched off.
it('the shading goes with high-resolution bathymetry only if the user agrees', async () => {
  have([A], 0);
  run.store.dispatch(setScreenConfig({ depth_shading_colors: 'enabled' }));
  run.store.dispatch(disableMapLayer(MapStyleType.HRB));
  answer('Cancel');
  await settled();
  expect(run.state.map.options.styleTypes).toEqual([MapStyleType.HRB]);
  run.store.dispatch(disableMapLayer(MapStyleType.HRB));
  answer('OK, continue');
  await settled();
  expect(run.state.map.options.styleTypes).toEqual([]);
  expect(shading().customDepthShadingEnabled).toBe(false);
  const bodies = run.phone.engine.calls.map(({ body }) => JSON.parse(String(body)));
  expect(bodies).toEqual([{ colored_bands: DEFAULT }, { hrb: false }]);
});

// Shaded relief sends its own key and nothing else; the bands travel with the bathymetry layer,
// though the preset was in use all along.
it('a preset that is in use already shows with its layer', async () => {
  have([A], 0);
  await run.store.dispatch(activateMapLayer(MapStyleType.ShadedRelief));
  expect(sent()).toEqual({ shaded_relief: 'enabled' });
  await run.store.dispatch(activateMapLayer(MapStyleType.HRB));
  expect(sent()).toMatchObject({ hrb: true, colored_bands: { bands: [{ name: 'A-#0000FF' }] } });
});

describe('the first preset', () => {
  // Runs after the outer set-up and undoes its layer, so opening the settings has to ask for it.
  beforeEach(() => run.store.dispatch(setOptions({ styleTypes: [] })));

  // The wait before the answer is needed because the question is not yet there when the dispatch
  // returns. On an empty list index 0 lies past the end, so saving from the editor adds a preset
  // instead of replacing one.
  it('opens on the map, with the layer that it needs', async () => {
    run.store.dispatch(actions.openDepthShadingSettings());
    await settled();
    answer('Yes');
    await settled();
    expect(run.state.map.options.styleTypes).toEqual([MapStyleType.HRB]);
    expect(shading().customDepthShadingEnabled).toBe(true);
    expect(getMapOverlayRootMode(run.state)).toBe(ROOT_MODE.DEPTH_SHADING_COLORS);
    expect(getMapOverlayParams(run.state)).toEqual({ selectedOptionIndex: 0 });
  });

  // Refusing the layer must leave both the layers and custom shading as they were.
  it('waits when the user wants no such layer', async () => {
    run.store.dispatch(actions.openDepthShadingSettings());
    await settled();
    answer('Cancel');
    await settled();
    expect(run.state.map.options.styleTypes).toEqual([]);
    expect(shading().customDepthShadingEnabled).toBe(false);
  });
});
