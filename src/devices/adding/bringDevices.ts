import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import type { AppThunk } from '@/core/store/types';
import { delay } from '@/measures/time';
import { getDevices } from '../registry/fetchDevices';
import { getAllDevices } from '../registry/registrySelectors';

/** Milliseconds that the cloud has. */
const PATIENCE = 5000;

/**
 * Right after the sign-in the phone knows none of the user's devices yet, and would take one of them for new. Another phone may
 * have removed one since this one has asked. On board there may be no internet: then it goes by what it knows.
 */
export const bringDevices = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (getAllDevices(getState()).length === 0 || getIsInternetReachable(getState())) {
    await Promise.race([dispatch(getDevices()), delay(PATIENCE)]);
  }
};
