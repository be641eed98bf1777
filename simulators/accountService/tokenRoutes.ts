import type { Cloud } from '../cloud/cloud';
import { post, type Route } from '../http/routes';
import { type Authorization, isVerifier } from './authorization';
import type { People, Person } from './people';
import type { Vouchers } from './vouchers';

/** Somebody who has signed in, how, and for which application. */
export interface SignIn {
  person: Person;
  /** "password", "email" or the social network's name. */
  method: string;
  authorization: Authorization;
}

const refusal = (error: string) => Response.json({ error }, { status: 400 });

const DAY = 24 * 3600;
const REFRESH_LIFETIME = 90 * DAY;

/** Gives tokens for the code that a sign-in has brought, and new ones for a refresh token. */
export const tokenRoutes = (cloud: Cloud, people: People, codes: Vouchers<SignIn>): Route[] => {
  const { tokens } = cloud;

  const tokensOf = async ({ id: sub }: Person, aud: string) => ({
    token_type: 'Bearer',
    access_token: await tokens.issue('account access', { sub, aud }),
    expires_in: tokens.lifetime,
    refresh_token: await tokens.issue('account refresh', { sub, aud }, REFRESH_LIFETIME),
  });

  const identityOf = ({ person, method, authorization: { clientId, nonce } }: SignIn) =>
    tokens.issue('account-service', {
      sub: person.id,
      aud: clientId,
      ...(nonce && { nonce }),
      email: person.email,
      given_name: person.firstName,
      family_name: person.lastName,
      amr: [method],
      has_brand_account: String(people.hasPassword(person)),
    });

  const byCode = async (form: URLSearchParams) => {
    const signIn = codes.redeem(form.get('code') ?? '');
    const { authorization } = signIn ?? {};
    const isTheirs =
      authorization?.clientId === form.get('client_id') &&
      authorization?.redirectUri === form.get('redirect_uri');
    if (!signIn || !isTheirs || !isVerifier(form.get('code_verifier') ?? '', signIn.authorization)) {
      return refusal('invalid_grant');
    }
    const { person } = signIn;
    const answer = await tokensOf(person, signIn.authorization.clientId);
    return Response.json({ ...answer, id_token: await identityOf(signIn) });
  };

  const byRefreshToken = async (form: URLSearchParams) => {
    const claims = await tokens.read('account refresh', form.get('refresh_token') ?? '');
    const person = claims?.aud === form.get('client_id') && people.byId(claims?.sub ?? '');
    return person ? Response.json(await tokensOf(person, String(claims?.aud))) : refusal('invalid_grant');
  };

  return [
    post('/:realm/token', async ({ request }) => {
      const form = new URLSearchParams(await request.text());
      switch (form.get('grant_type')) {
        case 'authorization_code':
          return byCode(form);
        case 'refresh_token':
          return byRefreshToken(form);
        default:
          return refusal('unsupported_grant_type');
      }
    }),
  ];
};
