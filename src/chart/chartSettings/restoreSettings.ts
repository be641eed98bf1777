import { call, delay, put, race, select, take } from 'typed-redux-saga';
import type { RootState } from '@/core/store/types';
import { spokenLanguage } from '@/i18n/texts';
import { MapStyleType, setOptions } from '../camera/mapState';
import { getChartSettings, getChartSettingsCategories, updateChartSettings } from '../engine/mapManager';
import { error as logError } from '../engine/telvarErrors';
import { setStopTelvar } from '../engine/telvarState';
import { mapIsReady } from '../view/mapIsReady';
import { getDepthsToTakeOver } from './accountDepths';
import { skipDefaultHiddenCategories } from './categories';
import {
  getTelvarChartSettings,
  setTelvarChartSettings,
  setTelvarChartSettingsCategories,
  updateTelvarChartSettings,
} from './chartSettingsState';
import type { ChartSettingsDTO, ChartSettingsValues, ColoredBands } from './settingsRecord';
import { extractValuesFromChartSettingsDTO, fillValuesInChartSettingsDTO } from './settingsRecord';

const NO_BANDS: ColoredBands = { value: 'default', bands: [] };

/** The chart as plain as it gets: it is drawn faster, and the map shows sooner. */
const PLAIN_CHART: ChartSettingsValues = {
  hrb: false,
  'palvane-socialmap': false,
  satellite_imagery: 'disabled',
  shaded_relief: 'disabled',
  colored_bands: NO_BANDS,
};

/** The layers that the stored settings have switched on. */
const layersOf = (settings: ChartSettingsDTO): MapStyleType[] => [
  ...(settings.satellite_imagery?.value === 'disabled' ? [] : [MapStyleType.Satellite]),
  ...(settings.hrb?.value === true ? [MapStyleType.HRB] : []),
  ...(settings['palvane-socialmap']?.value === true ? [MapStyleType.Palvane] : []),
  ...(settings.shaded_relief?.value === 'enabled' ? [MapStyleType.ShadedRelief] : []),
];

/** Custom shading is drawn on high-resolution bathymetry alone. */
const valuesToRestore = (settings: ChartSettingsDTO): ChartSettingsValues => {
  const stored = extractValuesFromChartSettingsDTO(settings);
  const layers = layersOf(settings);
  const hrb = layers.includes(MapStyleType.HRB);
  return {
    ...stored,
    hrb,
    'palvane-socialmap': layers.includes(MapStyleType.Palvane),
    shaded_relief: layers.includes(MapStyleType.ShadedRelief) ? 'enabled' : 'disabled',
    colored_bands: hrb ? stored.colored_bands : NO_BANDS,
  };
};

const getStoredSettings = (state: RootState) => getTelvarChartSettings(state).settings ?? {};

/** The engine's own settings are asked for once. From then on the stored ones hold, with the user's changes. */
function* fetchSettingsOnce() {
  // A change before the engine has told them leaves an empty record.
  if (Object.keys(yield* select(getStoredSettings)).length === 0) {
    const [settings] = yield* call(getChartSettings, spokenLanguage());
    yield* put(setTelvarChartSettings(settings ?? null));
  }
}

function* takeDepthsOver() {
  const depths = yield* select(getDepthsToTakeOver);
  const settings = fillValuesInChartSettingsDTO(depths, yield* select(getStoredSettings));
  yield* put(updateTelvarChartSettings(settings));
}

function* bringSettings() {
  yield* call(fetchSettingsOnce);
  yield* put(setOptions({ styleTypes: layersOf(yield* select(getStoredSettings)) }));

  yield* call(mapIsReady);
  // Read again: the user may have changed something while the map was loading.
  yield* call(takeDepthsOver);
  const settings = yield* select(getStoredSettings);
  yield* call(updateChartSettings, valuesToRestore(settings));
}

function* bringCategories() {
  const [categories] = yield* call(getChartSettingsCategories, spokenLanguage());
  yield* put(setTelvarChartSettingsCategories(skipDefaultHiddenCategories(categories ?? {})));
}

/** Milliseconds before each try. What the engine refuses the last time waits for its next start. */
const PAUSES = [0, 1000, 5000, 15_000, 60_000, 300_000];

/** The engine may refuse what it takes a moment later. Until then the chart would lack the user's colors. */
function* insistOn(step: () => Generator) {
  for (const pause of PAUSES) {
    try {
      if (pause > 0) {
        yield* delay(pause);
      }
      yield* call(step);
      return;
    } catch (error) {
      logError('The chart settings have to wait', error);
    }
  }
}

function* restore() {
  yield* call(() =>
    updateChartSettings(PLAIN_CHART).catch((error) => logError('The first chart is no plain one', error)),
  );
  yield* call(insistOn, bringSettings);
  yield* call(insistOn, bringCategories);
}

/** Gives the engine the user's settings, once the map stands. */
export function* restoreSettings() {
  yield* race([call(restore), take(setStopTelvar.match)]);
}
