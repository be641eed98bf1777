import { fetchOpts, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { type ProductsUpdateManifest, sliceManifest } from './manifest';
import { getCurrentProductUpdateUrl } from './manifestAddress';
import { getProductsUpdate, getProductsUpdateFailure, getProductsUpdateSuccess } from './manifestState';

/** Whatever a network on the way answers in the makers' place must not take the place of the last good list. */
const callGetProductsUpdate = async (token: string): Promise<ProductsUpdateManifest> => {
  const options = fetchOpts({ token, headers: { 'Cache-Control': 'no-store' } });
  const answer = await networkRequest(getCurrentProductUpdateUrl(), HTTP_METHODS.GET, options);
  if (!isRecord(answer) || !Array.isArray(answer.MFDs)) {
    throw new Error('The list of software names no units');
  }
  return sliceManifest(answer);
};

/** Asks the makers which software there is. */
export const productsUpdateManifest = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(getProductsUpdate());
  try {
    dispatch(getProductsUpdateSuccess(await callGetProductsUpdate(getUserToken(getState()))));
  } catch (error) {
    dispatch(getProductsUpdateFailure(error));
  }
};
