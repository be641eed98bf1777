import { createHash } from 'node:crypto';

/** What an application asks for when it sends somebody here to sign in. */
export interface Authorization {
  clientId: string;
  redirectUri: string;
  state: string;
  nonce: string | undefined;
  codeChallenge: string;
}

/** Pages on this machine, and the applications' own schemes. Anywhere else a code would be given away. */
const RETURN_ADDRESS = /^(http:\/\/(localhost|127\.0\.0\.1)(:\d+)?\/oidc-auth\.html|[a-z]+:\/\/oidc-auth)$/;

/** A text says what is wrong with the request. */
export const readAuthorization = (query: URLSearchParams): Authorization | string => {
  const value = (name: string) => query.get(name) ?? '';
  if (!RETURN_ADDRESS.test(value('redirect_uri'))) {
    return 'This redirect_uri is not registered.';
  }
  if (!value('client_id')) {
    return 'The client_id is missing.';
  }
  if (value('response_type') !== 'code' || !value('scope').split(' ').includes('openid')) {
    return 'Only an authorization code with the scope openid is given.';
  }
  if (value('code_challenge_method') !== 'S256' || !value('code_challenge')) {
    return 'A code_challenge with the method S256 is needed (PKCE).';
  }
  return {
    clientId: value('client_id'),
    redirectUri: value('redirect_uri'),
    state: value('state'),
    nonce: query.get('nonce') ?? undefined,
    codeChallenge: value('code_challenge'),
  };
};

export const isVerifier = (verifier: string, { codeChallenge }: Authorization) =>
  createHash('sha256').update(verifier).digest('base64url') === codeChallenge;

/** The way back to the application, with an answer. */
export const leadBack = ({ redirectUri, state }: Authorization, answer: Record<string, string>) =>
  new Response(null, {
    status: 303,
    headers: { location: `${redirectUri}?${new URLSearchParams({ ...answer, state })}` },
  });
