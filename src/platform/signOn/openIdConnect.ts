import {
  AuthRequest,
  exchangeCodeAsync,
  fetchDiscoveryAsync,
  refreshAsync,
  type TokenResponse,
} from 'expo-auth-session';
import type { ShowUntilReturn, SignOn, SignOnTokens } from './signOn';

const SECOND = 1000;

const tokensOf = (answer: TokenResponse, knownRefreshToken = ''): SignOnTokens => ({
  accessToken: answer.accessToken,
  // A service that keeps the refresh token good doesn't send it again.
  refreshToken: answer.refreshToken ?? knownRefreshToken,
  accessTokenExpirationDate: new Date((answer.issuedAt + (answer.expiresIn ?? 0)) * SECOND).toISOString(),
});

interface Ground {
  show: ShowUntilReturn;
  returnAddressOf: (redirectUrl: string) => string;
}

/** Authorization code with a proof that only this application can give (PKCE), and a state that ties it to the request. */
export const createSignOn = ({ show, returnAddressOf }: Ground): SignOn => ({
  async authorize({ issuer, clientId, redirectUrl, scopes, additionalParameters }) {
    const service = await fetchDiscoveryAsync(issuer);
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
    const answer = await exchangeCodeAsync(
      { clientId, redirectUri, code, extraParams: { code_verifier: request.codeVerifier ?? '' } },
      service,
    );
    if (!answer.idToken) {
      throw new Error('The sign-in gave no identity');
    }
    return { ...tokensOf(answer), idToken: answer.idToken };
  },

  async refresh({ issuer, clientId, scopes }, refreshToken) {
    const service = await fetchDiscoveryAsync(issuer);
    return tokensOf(await refreshAsync({ clientId, scopes, refreshToken }, service), refreshToken);
  },
});
