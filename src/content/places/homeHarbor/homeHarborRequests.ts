import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';

const { DELETE, PUT } = HTTP_METHODS;
const address = () => `${API.API_LIST.REST}/user/home_harbour`;

export const callSetHomeHarbor = (home_harbour: string) =>
  networkRequest(address(), PUT, fetchOptsWithToken(PUT, { home_harbour }));

export const deleteHomeHarborEffect = (): OfflineEffect => ({
  url: address(),
  opts: fetchOptsWithToken(DELETE, {}),
});
