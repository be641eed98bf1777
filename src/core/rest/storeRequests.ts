import { store } from '../store/holder';
import {
  headerConfig as buildHeaders,
  fetchOpts as buildOptions,
  type HttpMethod,
  type JsonValue,
} from './options';
import { getUserQuarnData, getUserToken } from './userTokens';

/** The builders of most queued requests: they take the tokens from the store themselves. */
export const headerConfig = (omitHeaders = false, contentType = 'application/json', bearer = false) => {
  const state = store().getState();
  const token = (bearer && getUserQuarnData(state)?.quarnAccessToken) || getUserToken(state);
  return buildHeaders(token, omitHeaders, contentType, bearer);
};

export const fetchOpts = (method: HttpMethod, body?: JsonValue, omitHeaders = false, bearer = false) =>
  buildOptions({ method, headers: headerConfig(omitHeaders, undefined, bearer), omitHeaders, body });
