import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import type { AppThunk, RootState } from '@/core/store/types';
import { platform } from '@/platform';
import type { ScriptPackage } from '@/platform/scriptUpdater/scriptUpdater';
import { question } from '@/ui/dialogs/question';
import { deploymentKeysOf, type Environment, type PhoneSystem } from './deploymentKeys';

export const ScriptUpdateActionTypes = {
  GET_SCRIPT_UPDATE_PACKAGE_REQUEST: 'SCRIPT_UPDATE/GET_SCRIPT_UPDATE_PACKAGE_REQUEST',
  GET_SCRIPT_UPDATE_PACKAGE_SUCCESS: 'SCRIPT_UPDATE/GET_SCRIPT_UPDATE_PACKAGE_SUCCESS',
  // The only one that doesn't end as it is called.
  GET_SCRIPT_UPDATE_PACKAGE_FAILURE: 'SCRIPT_UPDATE/GET_SCRIPT_UPDATE_PACKAGE_ERROR',
  SYNC_SCRIPT_UPDATE_REQUEST: 'SCRIPT_UPDATE/SYNC_SCRIPT_UPDATE_REQUEST',
  SYNC_SCRIPT_UPDATE_SUCCESS: 'SCRIPT_UPDATE/SYNC_SCRIPT_UPDATE_SUCCESS',
  SYNC_SCRIPT_UPDATE_FAILURE: 'SCRIPT_UPDATE/SYNC_SCRIPT_UPDATE_FAILURE',
} as const;
const types = ScriptUpdateActionTypes;

const withError = (error: unknown) => ({ payload: { error } });
export const getScriptUpdatePackageRequest = createAction(types.GET_SCRIPT_UPDATE_PACKAGE_REQUEST);
export const getScriptUpdatePackageSuccess = createAction(
  types.GET_SCRIPT_UPDATE_PACKAGE_SUCCESS,
  (packageData?: ScriptPackage) => ({ payload: { packageData } }),
);
export const getScriptUpdatePackageFailure = createAction(types.GET_SCRIPT_UPDATE_PACKAGE_FAILURE, withError);
export const syncScriptUpdateRequest = createAction(types.SYNC_SCRIPT_UPDATE_REQUEST);
export const syncScriptUpdateSuccess = createAction(types.SYNC_SCRIPT_UPDATE_SUCCESS);
export const syncScriptUpdateFailure = createAction(types.SYNC_SCRIPT_UPDATE_FAILURE, withError);

interface ScriptUpdateState {
  /** Missing while the application runs the scripts that its store has delivered. */
  packageData?: ScriptPackage;
  isLoading: boolean;
  error?: unknown;
}

const initialState: ScriptUpdateState = { isLoading: false };

export const scriptUpdateReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getScriptUpdatePackageSuccess, (_state, { payload }) => ({ ...payload, isLoading: false }))
    .addCase(syncScriptUpdateSuccess, (state) => ({ ...state, isLoading: false }))
    .addMatcher(isAnyOf(getScriptUpdatePackageRequest, syncScriptUpdateRequest), (state) => ({
      ...state,
      isLoading: true,
    }))
    .addMatcher(isAnyOf(getScriptUpdatePackageFailure, syncScriptUpdateFailure), (state, { payload }) => ({
      ...state,
      isLoading: false,
      error: payload.error,
    }));
});

export const getScriptUpdateState = (state: RootState) => state.scriptUpdate;

/** The release and the newer scripts that it runs, as in "4.2.0 – r12". Null while it runs its own. */
export const getScriptUpdateLabel = ({ scriptUpdate: { packageData } }: RootState): string | null =>
  packageData ? `${packageData.appVersion} – ${packageData.label}` : null;

/** Where the running scripts came from. Null while there are none, or nobody knows the deployment. */
export const getScriptUpdateEnvironment = (state: RootState, system?: PhoneSystem): Environment | null => {
  const key = state.scriptUpdate.packageData?.deploymentKey;
  const keys = system && deploymentKeysOf(NATIVE_APP_IDENTIFIER, system);
  if (!key || !keys) {
    return null;
  }
  return key === keys.staging ? 'staging' : key === keys.production ? 'production' : null;
};

export const getScriptUpdatePackage = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(getScriptUpdatePackageRequest());
  try {
    dispatch(getScriptUpdatePackageSuccess(await platform().scriptUpdater.runningPackage()));
  } catch (error) {
    dispatch(getScriptUpdatePackageFailure(error));
  }
};

// Only the makers see it, so it speaks English.
const mayInstall = () =>
  question('Newer scripts are here', 'The app restarts at once. An anchor alarm that is on ends.', 'Restart');

/** Changes to the newest scripts of a deployment. */
export const syncAndInstallScriptUpdate =
  (isStaging = false): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(syncScriptUpdateRequest());
    try {
      const { device, scriptUpdater } = platform();
      const { staging, production } = deploymentKeysOf(NATIVE_APP_IDENTIFIER, device.os);
      await scriptUpdater.sync(isStaging ? staging : production, mayInstall);
      dispatch(syncScriptUpdateSuccess());
    } catch (error) {
      dispatch(syncScriptUpdateFailure(error));
    }
  };
