import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { getUserData } from '@/core/session/accountSelectors';
import { getUserSuccess } from '@/core/session/authActions';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { UserSettings } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { relayFailure, relaySuccess } from '@/platform/testing/testEngine';
import { MapStyleType } from '../camera/mapState';
import { emptyEngine, signIn } from '../engine/testing/signedIn';
import { resolveMapIsReady } from '../view/mapIsReady';
import { DEFAULT_FILTERS } from './categories';
import * as change from './changeChartSettings';
import * as actions from './chartSettingsState';
import { getChangedItemsInCategories } from './chartSettingsState';
import { extractValuesFromChartSettingsDTO, fillValuesInChartSettingsDTO } from './settingsRecord';
import { activateMapLayer, disableMapLayer, updateSatelliteTransparency } from './switchLayers';

const SETTINGS = 'POST /plugin/chartsettings';
const CATEGORIES = 'POST /plugin/chartsettings/categories';
const bands = [{ name: 'Bay-#0000FF', enabled: true, range: [0, 3], color: '#0000FF' }];
const engineSettings = {
  hrb: { type: 'boolean', value: true, name: 'Bathymetry' },
  'palvane-socialmap': { type: 'boolean', value: false },
  satellite_imagery: { type: 'enum', value: 'land_only' },
  shaded_relief: { type: 'enum', value: 'disabled' },
  colored_bands: { type: 'colored_bands_range', value: 'custom', bands },
  depth_units: { type: 'enum', value: 'Meters' },
};
const engineCategories = {
  buoys: {
    name: 'Buoys',
    hidden: false,
    features: [
      { BOYLAT: true, name: 'Lateral' },
      { BOYCAR: true, name: 'Cardinal' },
    ],
  },
  services_and_harbor_facilities: {
    name: 'Harbors',
    hidden: false,
    features: [
      { HRBFAC: true, name: 'Harbor' },
      { BERTHS: true, name: 'Berth' },
    ],
  },
};

let run: Run;
const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
const sentSettings = () =>
  run.phone.engine.calls.filter(({ call }) => call === SETTINGS).map(({ body }) => JSON.parse(String(body)));

const start = async (...told: object[]) => {
  run = await Run.start({
    prepare: (phone) => {
      emptyEngine(phone);
      const other = phone.engine.scripted.relay;
      phone.engine.scripted.relay = (call) => {
        switch (call.call) {
          case 'GET /plugin/chartsettings?lan=en':
            return relaySuccess(...told);
          case 'GET /plugin/chartsettings/categories?lan=en':
            return relaySuccess(engineCategories);
          default:
            return other(call);
        }
      };
    },
  });
  run.store.dispatch(setConnection({ isInternetReachable: true }));
  await signIn(run);
  await pass(2000);
};
beforeEach(() => start(engineSettings));
afterEach(() => run.end());

/** Lets the settings come back, as after the first picture of the map. */
const showMap = async () => {
  resolveMapIsReady();
  await pass();
  run.phone.engine.calls.length = 0;
};

describe('the start of the engine', () => {
  it('draws a plain chart first, and the stored one once the map stands', async () => {
    expect(sentSettings()).toEqual([
      {
        hrb: false,
        'palvane-socialmap': false,
        satellite_imagery: 'disabled',
        shaded_relief: 'disabled',
        colored_bands: { value: 'default', bands: [] },
      },
    ]);
    expect(run.state.map.options.styleTypes).toEqual([MapStyleType.Satellite, MapStyleType.HRB]);

    // On another phone, the preset has grown deeper.
    const bay = { name: 'Bay', depthColorsData: [{ color: '#0000FF', range: [0, 20] as [number, number] }] };
    run.store.dispatch(
      updateUserSettings({
        depthShadingParams: { customDepthShadingEnabled: true, selectedOptionIndex: 0, options: [bay] },
        verticalUnits: 'feet',
      }),
    );
    resolveMapIsReady();
    await pass();
    expect(sentSettings()[1]).toEqual({
      hrb: true,
      'palvane-socialmap': false,
      satellite_imagery: 'land_only',
      shaded_relief: 'disabled',
      colored_bands: { value: 'custom', bands: [{ ...bands[0], range: [0, 6.1] }] },
      depth_units: 'Feet',
    });
    expect(run.state.telvarChartSettings.categories).toMatchObject({
      services_and_harbor_facilities: { features: [{ BERTHS: true }] },
    });
  });

  it('brings the settings of then when the engine has refused them once', async () => {
    const other = run.phone.engine.scripted.relay;
    run.phone.engine.scripted.relay = () => relayFailure(500);
    await showMap();
    run.phone.engine.scripted.relay = other;
    await run.store.dispatch(disableMapLayer(MapStyleType.Satellite));
    await pass(60_000);
    expect(sentSettings().at(-1)).toMatchObject({ hrb: true, satellite_imagery: 'disabled' });
    expect(run.state.telvarChartSettings.categories).toHaveProperty('buoys');
  });

  it('takes the stored settings the next time, with what the user has changed', async () => {
    await showMap();
    await run.store.dispatch(disableMapLayer(MapStyleType.Satellite));
    run.store.dispatch(actions.reInitTelvarChartSettings());
    await pass();
    expect(run.phone.engine.calls.map(({ call }) => call)).not.toContain('GET /plugin/chartsettings?lan=en');
    expect(sentSettings().at(-1)).toMatchObject({ hrb: true, satellite_imagery: 'disabled' });
  });
});

it('knows the settings of an engine that comes up after the first change', async () => {
  run.end();
  await start({});
  await run.store.dispatch(activateMapLayer(MapStyleType.HRB));
  expect(run.state.telvarChartSettings.settings).toEqual({});
  const other = run.phone.engine.scripted.relay;
  run.phone.engine.scripted.relay = (call) =>
    call.call === 'GET /plugin/chartsettings?lan=en' ? relaySuccess(engineSettings) : other(call);
  run.store.dispatch(actions.initTelvarChartSettings());
  await pass();
  expect(run.state.telvarChartSettings.settings).toEqual(engineSettings);
});

describe('a change of the chart', () => {
  beforeEach(showMap);

  it('follows the unit that the account brings from another phone, once', async () => {
    const user = { ...getUserData(run.state), user_settings: { verticalUnits: 'feet' as const } };
    run.store.dispatch(getUserSuccess(user));
    await pass();
    run.store.dispatch(getUserSuccess(user));
    await pass();
    expect(sentSettings()).toEqual([{ depth_units: 'Feet', height_units: 'Feet' }]);
  });

  it('goes back to the unit of before when the account refuses another', async () => {
    run.phone.setOnline(true);
    run.answer = () => [400, {}];
    await run.store.dispatch(change.updateDepthUnitSettings('feet'));
    await pass(60_000);
    expect(getVerticalUnitsSetting(run.state)).toBe('meters');
    expect(sentSettings().map(({ depth_units }) => depth_units)).toEqual(['Feet', 'Meters']);
  });

  const bring = async (settings: Partial<UserSettings>) => {
    const user_settings = { ...getUserData(run.state)?.user_settings, ...settings };
    run.store.dispatch(getUserSuccess({ ...getUserData(run.state), user_settings }));
    await pass();
  };

  it("takes over another phone's colors of the depths once it has the layer that they are drawn on", async () => {
    await run.store.dispatch(disableMapLayer(MapStyleType.HRB));
    const bay = { name: 'Bay', depthColorsData: [{ color: '#0000FF', range: [0, 20] as [number, number] }] };
    await bring({
      depthShadingParams: { customDepthShadingEnabled: true, selectedOptionIndex: 0, options: [bay] },
    });
    await run.store.dispatch(activateMapLayer(MapStyleType.HRB));
    expect(sentSettings()).toEqual([
      { hrb: false },
      { hrb: true, colored_bands: { value: 'custom', bands: [{ ...bands[0], range: [0, 20] }] } },
    ]);
  });

  it('warns at the depths that the account brings from another phone', async () => {
    run.store.dispatch(
      actions.setTelvarChartSettings({
        depth_area_coloring: { type: 'depth_colored_range', value: 'default', safety_depth: 10 },
        shallow_depth_alert: { type: 'range', enabled: false, min_value: 0, max_value: 0 },
      }),
    );
    await bring({ mapDepthLimit: 3 });
    await bring({ mapDepthLimit: 3, shallowAreaLimit: 2 });
    expect(sentSettings()).toMatchObject([
      { depth_area_coloring: { safety_depth: 3 } },
      { shallow_depth_alert: { max_value: 2, enabled: true } },
    ]);
  });

  it.each([
    ['a layer on', () => activateMapLayer(MapStyleType.ShadedRelief), { shaded_relief: 'enabled' }],
    ['a layer off', () => disableMapLayer(MapStyleType.HRB), { hrb: false }],
    ['how far the satellite shows through', () => updateSatelliteTransparency(1), { satellite_opacity: 0 }],
    [
      'a safety depth',
      () => change.updateSafetyDepths(4),
      {
        depth_area_coloring: { value: 'default', safety_depth: 4, depths: [], colors: [], interpolation: [] },
      },
    ],
    [
      'no shallow area',
      () => change.updateShallowArea(0),
      { shallow_depth_alert: { min_value: 0, max_value: 0, enabled: false } },
    ],
    [
      'the units',
      () => change.updateDepthUnitSettings('feet'),
      { depth_units: 'Feet', height_units: 'Feet' },
    ],
  ])('sends %s', async (_what, action, expected) => {
    await run.store.dispatch(action());
    expect(sentSettings()).toEqual([expected]);
  });

  it('stays when the engine fails', async () => {
    run.phone.engine.scripted.relay = () => Promise.reject(new Error('timeout'));
    await run.store.dispatch(disableMapLayer(MapStyleType.HRB));
    expect(run.state.telvarChartSettings.settings?.hrb).toEqual({
      type: 'boolean',
      value: false,
      name: 'Bathymetry',
    });
  });

  it.each([
    ['Globally enabled', [true, true]],
    ['Globally enabled', []],
    ['Globally disabled', [false]],
    ['Partially enabled', [true, false]],
  ])('reports protected areas as "%s" for %j', async (state, zones) => {
    const value = zones.map((isOn) => ({ attr_value: 1, name: '', value: { value: isOn } }));
    await run.store.dispatch(
      change.updateMpaSettings({ enable_mpa: { feature_list: [{ feature: 'MARCUL', name: '', value }] } }),
    );
    expect(run.phone.productAnalytics.track).toHaveBeenCalledWith('Map Setting', { type: 'MPA', state });
  });
});

describe('depth filters', () => {
  beforeEach(showMap);

  it('are sent with all changes once filtering is on', async () => {
    run.store.dispatch(actions.changeFilterMaxDepth(12));
    run.store.dispatch(actions.changeFilterValue('wreck_filter', true));
    run.store.dispatch(actions.changeFilterValue('no_such_filter', true));
    await pass();
    expect(sentSettings()).toEqual([]);

    run.store.dispatch(actions.switchTelvarChartSettingsFilterUsage(true));
    await pass();
    expect(sentSettings()).toMatchObject([
      { wreck_filter: { max_value: 12, enabled: true }, rock_filter: { max_value: 12, enabled: false } },
    ]);
    run.store.dispatch(actions.switchTelvarChartSettingsFilterUsage(false));
    await pass();
    expect(sentSettings()[1]).toMatchObject({ wreck_filter: { enabled: false } });
    expect(run.state.telvarChartSettings.filters.wreck_filter?.enabled).toBe(true);
  });
});

describe('chart objects', () => {
  beforeEach(showMap);

  it('hide one by one, and with the last one the whole category', async () => {
    run.store.dispatch(actions.changeCategoryVisibility('buoys', 'BOYLAT', false));
    await pass();
    const features = [
      { BOYLAT: false, name: 'Lateral' },
      { BOYCAR: true, name: 'Cardinal' },
    ];
    expect(run.phone.engine.sent(CATEGORIES)).toEqual({ buoys: features });
    expect(getChangedItemsInCategories(run.state)).toMatchObject({ buoys: true });
    run.store.dispatch(actions.changeCategoryVisibility('buoys', 'BOYCAR', false));
    await pass();
    expect(run.phone.engine.sent(CATEGORIES)).toEqual({ buoys: false });
  });

  it('come back with the filters when the settings are reset, and nothing else does', async () => {
    run.store.dispatch(actions.switchTelvarChartSettingsFilterUsage(true));
    run.store.dispatch(actions.changeRootCategoryVisibility('buoys', false));
    await pass();
    const { settings } = run.state.telvarChartSettings;
    run.store.dispatch(actions.resetTelvarChartSettings());
    await pass();
    expect(sentSettings().at(-1)).toEqual(DEFAULT_FILTERS);
    expect(Object.keys(run.phone.engine.sent(CATEGORIES) as object)).toHaveLength(2);
    expect(run.state.telvarChartSettings).toMatchObject({ filtersEnabled: false, maxDepth: 5, settings });
    // The code of each object has to stay its first field.
    expect(Object.keys(run.state.telvarChartSettings.categories?.buoys?.features[0] ?? {})).toEqual([
      'BOYLAT',
      'name',
    ]);
  });
});

describe('the stored settings', () => {
  it('take what the engine knows, each kind in its form', () => {
    const filter = { name: 'x', enabled: true, min_value: 0, max_value: 3, highlight: 2 };
    const stored = {
      soundg_filter: { type: 'range', enabled: false },
      depcnt_filter: { type: 'range', enabled: false },
      depth_area_coloring: { type: 'depth_colored_range', value: 'default' },
      enable_mpa: { type: 'enable_features_by_attribute', feature_list: [] },
      hrb: { type: 'boolean', value: true },
      news: { type: 'hologram', value: 1 },
    };
    const filled = fillValuesInChartSettingsDTO(
      {
        hrb: false,
        soundg_filter: filter,
        depcnt_filter: filter,
        depth_area_coloring: { value: 'custom', safety_depth: 4, depths: [], colors: [], interpolation: [] },
        shallow_depth_alert: filter,
        news: 2,
      },
      stored,
    );
    expect(Object.keys(filled)).toEqual(['soundg_filter', 'depcnt_filter', 'depth_area_coloring', 'hrb']);
    expect(filled).toMatchObject({ hrb: { value: false }, depcnt_filter: { highlight: 2 } });
    expect(filled.soundg_filter?.highlight).toBeUndefined();
    expect(filled.depth_area_coloring?.safety_depth).toBeUndefined();
    expect(extractValuesFromChartSettingsDTO({ ...stored, ...filled })).toMatchObject({
      hrb: false,
      depcnt_filter: { enabled: true, max_value: 3 },
      enable_mpa: { feature_list: [] },
    });
  });
});
