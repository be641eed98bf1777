import { store } from '../store/holder';
import { fetchOpts, type HttpMethod, headerConfig, type JsonValue } from './options';
import { getUserQuarnData, getUserToken } from './userTokens';

/** The options of most requests: they take the user's token from the store themselves. */
export const fetchOptsWithToken = (
  method: HttpMethod,
  body?: JsonValue,
  omitHeaders = false,
  bearer = false,
) => {
  const state = store().getState();
  const token = (bearer && getUserQuarnData(state)?.quarnAccessToken) || getUserToken(state);
  return fetchOpts({
    method,
    headers: headerConfig(token, omitHeaders, undefined, bearer),
    omitHeaders,
    body,
  });
};
