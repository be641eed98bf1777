import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { download } from '../download';
import type { Share } from './share';
import {
  getAcceptedSharesFailure,
  getAcceptedSharesRequest,
  getAcceptedSharesSuccess,
} from './sharesActions';

export const callGetAcceptedShares = (token: string) =>
  networkRequest<Share[]>(`${API.API_LIST.REST}/user/shares`, HTTP_METHODS.GET, { token }, { limit: 1000 });

/** Replaces the whole list by the cloud's; without an answer the shared items leave the lists. */
export const getAcceptedShares = (): AppThunk<Promise<void>> =>
  download({
    request: getAcceptedSharesRequest,
    fetch: (state) => callGetAcceptedShares(getUserToken(state)),
    success: getAcceptedSharesSuccess,
    failure: getAcceptedSharesFailure,
  });
