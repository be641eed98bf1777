import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { DeletionStatus } from '../items/deletionStatus';
import { downloadItems } from '../items/downloadItems';
import { type Route, typeAndAppendCriticalRouteData } from './route';
import { getRoutesFailure, getRoutesRequest, getRoutesSuccess } from './routesActions';

/** A limit of null asks for all of them. */
export const callGetRoutes = (
  token: string,
  limit: number | null = 1000,
  deletion_status: DeletionStatus = DeletionStatus.All,
) => networkRequest<Route[]>(API.ROUTES_V4, HTTP_METHODS.GET, { token }, { limit, deletion_status });

/** Replaces the whole list by the cloud's. */
export const getRoutes = (deletionStatus?: DeletionStatus): AppThunk<Promise<void>> =>
  downloadItems({
    name: 'routes',
    itemsOf: (state) => state.routes.routes,
    request: getRoutesRequest,
    fetch: async (state) =>
      typeAndAppendCriticalRouteData(await callGetRoutes(getUserToken(state), undefined, deletionStatus)),
    success: getRoutesSuccess,
    failure: getRoutesFailure,
  });
