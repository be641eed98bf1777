import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { isForModel } from '../manifest';
import { getMFDProductsUpdates, getProductsUpdateError } from '../manifestState';
import { getHttpsUrl } from '../updateFiles';
import { productsUpdateManifest } from '../updateManifest';
import {
  getZorvikABUpdaterArg,
  type UpdateVersionInfo,
  zorvikUpdaterDetectedError,
  zorvikUpdaterUpdateDetected,
} from './airState';
import { logMavrinOTADebugInfo } from './debugInfo';

/** What the list on the phone has for a model. Whether that is newer than the installed version, the caller decides. */
export const checkUpdateLocally =
  (model: string, version: string): AppThunk<UpdateVersionInfo | undefined> =>
  (dispatch, getState) => {
    const [newest, ...others] = (getMFDProductsUpdates(getState()) ?? []).filter((entry) =>
      isForModel(entry, model),
    );
    if (!newest) {
      return undefined;
    }
    const MFDs: UpdateVersionInfo['config_ab_content']['MFDs'] = [newest, ...others];
    dispatch(logMavrinOTADebugInfo(() => `fetched product fragment:${JSON.stringify(MFDs)}`)).catch(
      dispatchCatchError,
    );
    return {
      model,
      version,
      updateSize: Number(newest.Size),
      newVersion: newest.AppVersion,
      updateUrl: getHttpsUrl(newest.File),
      config_ab_content: { MFDs },
    };
  };

/** Asks the makers first. */
const checkUpdate =
  (model: string, version: string): AppThunk<Promise<UpdateVersionInfo | undefined>> =>
  async (dispatch, getState) => {
    await dispatch(logMavrinOTADebugInfo(() => 'refetch product update manifest'));
    await dispatch(productsUpdateManifest());
    const error = getProductsUpdateError(getState());
    if (error) {
      throw error;
    }
    return dispatch(checkUpdateLocally(model, version));
  };

export const detectUpdate =
  (model: string, version: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const arg = getZorvikABUpdaterArg(getState());
    const outcome = await dispatch(checkUpdate(model, version)).then(
      (info) =>
        info
          ? zorvikUpdaterUpdateDetected(info)
          : zorvikUpdaterDetectedError(
              new Error(`can not found update info for model ${model} with version ${version}`),
            ),
      zorvikUpdaterDetectedError,
    );
    // The user may have given it up meanwhile.
    if (getZorvikABUpdaterArg(getState()) === arg) dispatch(outcome);
  };
