import {
  AuthRequest,
  exchangeCodeAsync,
  fetchDiscoveryAsync,
  refreshAsync,
  type TokenResponse,
} from 'expo-auth-session';
import { inTime } from '../http/impatient';
import type { ShowUntilReturn, SignOn, SignOnTokens } from './signOn';

const SECOND = 1000;

const tokensOf = (answer: TokenResponse, knownRefreshToken = ''): SignOnTokens => ({
  accessToken: answer.accessToken,
  // A service that keeps the refresh token good doesn't send it again.
  refreshToken: answer.refreshToken ?? knownRefreshToken,
  accessTokenExpirationDate: new Date((answer.issuedAt + (answer.expiresIn ?? 0)) * SECOND).toISOString(),
});

/** Long enough for a weak link. On one that is half dead nobody may wait for ever. */
const LONGEST_WAIT = 60 * SECOND;
const heard = <Answer>(answer: Promise<Answer>) => inTime(answer, LONGEST_WAIT, 'No answer came in time');

/** A service that is out of order may answer with anything. */
const discover = async (issuer: string) => {
  const service = await heard(fetchDiscoveryAsync(issuer));
  if (!service.authorizationEndpoint || !service.tokenEndpoint) {
    throw new Error('The sign-in service does not say where it is');
  }
  return service;
};

interface Ground {
  show: ShowUntilReturn;
  returnAddressOf: (redirectUrl: string) => string;
}

/** Authorization code with a proof that only this application can give (PKCE), and a state that ties it to the request. */
export const createSignOn = ({ show, returnAddressOf }: Ground): SignOn => ({
  async authorize({ issuer, clientId, redirectUrl, scopes, additionalParameters }) {
    const service = await discover(issuer);
    const redirectUri = returnAddressOf(redirectUrl);
    const request = new AuthRequest({ clientId, redirectUri, scopes, extraParams: additionalParameters });
    const returned = await show(await request.makeAuthUrlAsync(service), redirectUri);
    if (returned === null) {
      throw new Error('User cancelled flow');
    }
    const result = request.parseReturnUrl(returned);
    if (result.type !== 'success') {
      throw 'error' in result && result.error ? result.error : new Error('The sign-in gave no answer');
    }
    const { code } = result.params;
    if (!code) {
      throw new Error('The sign-in gave no code');
    }
    const answer = await heard(
      exchangeCodeAsync(
        { clientId, redirectUri, code, extraParams: { code_verifier: request.codeVerifier ?? '' } },
        service,
      ),
    );
    if (!answer.idToken) {
      throw new Error('The sign-in gave no identity');
    }
    return { ...tokensOf(answer), idToken: answer.idToken };
  },

  async refresh({ issuer, clientId, scopes }, refreshToken) {
    const service = await discover(issuer);
    return tokensOf(await heard(refreshAsync({ clientId, scopes, refreshToken }, service)), refreshToken);
  },
});
