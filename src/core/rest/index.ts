export { CorruptedJSONError, checkStatus, httpStatusOf, type RequestError } from './answer';
export { API, APIList } from './apiList';
export { deleteItemEffect, getDeleteAPI } from './deleteRequests';
export { getJWTTokenData, getJWTTokenTimestamp } from './jwt';
export {
  constructEndpoint,
  fetchOpts,
  fetchParams,
  HTTP_METHODS,
  type HttpMethod,
  headerConfig,
  type QueryParameters,
  type RequestOptions,
  tokenHeader,
} from './options';
export { initializeNetwork, networkRequest } from './restClient';
