import { call, put, select } from 'typed-redux-saga';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getDepthShadingSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { DepthShadingParams } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { takeLatest } from '@/core/tasks/guarded';
import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import { getMapStyleTypes } from '../camera/mapSelectors';
import { MapStyleType } from '../camera/mapState';
import {
  initChartSettingsUpdate,
  updateTelvarChartConfiguration,
} from '../chartSettings/changeChartSettings';
import { activateMapLayer } from '../chartSettings/switchLayers';
import { clearSelectionAndResetBottomSheet } from '../modes/overlayActions';
import { setMapOverlayRootMode, setMapOverlaySelectorVisible } from '../modes/overlayState';
import { ROOT_MODE } from '../modes/rootModes';
import * as actions from './depthShading';
import { transformDepthShadingParamsToTelvarFormat, withoutOption, withSaved } from './depthShading';

const keep = (depthShadingParams: DepthShadingParams) => {
  store().dispatch(updateUserSettings({ depthShadingParams }));
};

function* keepAndShow(params: DepthShadingParams) {
  keep(params);
  const unit = yield* select(getVerticalUnitsSetting);
  const colored_bands = transformDepthShadingParamsToTelvarFormat(unit, params);
  // Nothing waits for the engine.
  store().dispatch(updateTelvarChartConfiguration({ colored_bands }));
}

/** On the map, because the chart shows each change. */
function* openPresetEditor(selectedOptionIndex: number) {
  yield* put(setMapOverlaySelectorVisible(false));
  navigationUtils.navigate('MapWrapperScreen');
  yield* put(setMapOverlayRootMode(ROOT_MODE.DEPTH_SHADING_COLORS, { selectedOptionIndex }));
}

const offerBathymetry = () =>
  question(t('custom_shading'), t('custom_shading_is_available_only_in_hrb'), t('yes'));

function* openSettings() {
  if (!(yield* select(getMapStyleTypes)).includes(MapStyleType.HRB)) {
    if (!(yield* call(offerBathymetry))) {
      return;
    }
    store().dispatch(activateMapLayer(MapStyleType.HRB));
  }
  const params = yield* select(getDepthShadingSetting);
  if (params.options.length > 0) {
    navigationUtils.navigate('ShadingPresetsScreen');
    return;
  }
  keep({ ...params, customDepthShadingEnabled: true });
  yield* call(openPresetEditor, 0);
}

function* switchUsage({ payload }: ReturnType<typeof actions.switchDepthShadingUsage>) {
  const params = yield* select(getDepthShadingSetting);
  yield* call(keepAndShow, { ...params, customDepthShadingEnabled: payload.isEnabled });
}

function* changeOption({ payload }: ReturnType<typeof actions.changeDepthShadingOption>) {
  const params = yield* select(getDepthShadingSetting);
  keep({ ...params, selectedOptionIndex: payload.optionIndex });
  store().dispatch(initChartSettingsUpdate());
}

function* saveOption({ payload }: ReturnType<typeof actions.saveDepthShadingParams>) {
  const params = yield* select(getDepthShadingSetting);
  yield* call(keepAndShow, withSaved(params, payload.depthShadingOption, payload.modifiedOptionIndex));
  store().dispatch(clearSelectionAndResetBottomSheet());
}

function* deleteOption({ payload }: ReturnType<typeof actions.deleteDepthShadingOption>) {
  const params = yield* select(getDepthShadingSetting);
  yield* call(keepAndShow, withoutOption(params, payload.selectedOptionIndex));
}

function* editPreset({ payload }: ReturnType<typeof actions.modifyPreset>) {
  yield* call(openPresetEditor, payload.selectedOptionIndex);
}

/** The user's own colours of the depths: kept with the account, shown by the engine. */
export function* shadingPaletteSaga() {
  yield* takeLatest(actions.openDepthShadingSettings.match, openSettings);
  yield* takeLatest(actions.saveDepthShadingParams.match, saveOption);
  yield* takeLatest(actions.changeDepthShadingOption.match, changeOption);
  yield* takeLatest(actions.deleteDepthShadingOption.match, deleteOption);
  yield* takeLatest(actions.switchDepthShadingUsage.match, switchUsage);
  yield* takeLatest(actions.modifyPreset.match, editPreset);
}
