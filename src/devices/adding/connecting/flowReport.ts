import { errorMessageOf } from '@/core/errorMessage';
import type { RootState } from '@/core/store/types';
import { getDeviceDetails, getError } from '../../registry/addingState';

/** What a developer wants to read under the text of a failure. The password stays out of it. */
export const flowReport = (state: RootState) => {
  const error = getError(state);
  const { passphrase: _, ...details } = getDeviceDetails(state);
  return error ? `\n\nError: ${errorMessageOf(error)}\nDeviceDetials: ${JSON.stringify(details)}` : '';
};
