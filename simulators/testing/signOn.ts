/*
 * Signs on at the account service step by step: `open` asks for the page, `send` posts a form to
 * it, and `redeem` trades the code that comes back for tokens. The steps share one client, return
 * address and verifier, which have to agree between the query and the redemption.
 */
import { createHash } from 'node:crypto';
import type { Simulators } from '../server';

const VERIFIER = 'a-proof-that-only-the-application-can-give';
const RETURN = 'tovric://oidc-auth';

/** Goes through the account service's pages as a browser and the application would. */
export const signOnClient = ({ origin }: Simulators) => {
  const service = `${origin}/account-service/main`;

  // `more` comes last and so replaces a default of the same name.
  const query = (more: Record<string, string> = {}) =>
    new URLSearchParams({
      client_id: 'boater',
      redirect_uri: RETURN,
      response_type: 'code',
      scope: 'openid profile account offline_access',
      state: 'a-state',
      code_challenge_method: 'S256',
      code_challenge: createHash('sha256').update(VERIFIER).digest('base64url'),
      ...more,
    });

  const token = async (form: Record<string, string>) => {
    const body = new URLSearchParams({ client_id: 'boater', ...form });
    const answer = await fetch(`${service}/token`, { method: 'POST', body });
    return { status: answer.status, body: await answer.json() };
  };

  return {
    token,
    // Redirects aren't followed, so the caller sees the first answer itself.
    open: (more?: Record<string, string>) =>
      fetch(`${service}/authorize?${query(more)}`, { redirect: 'manual' }),
    /** What the way back says, or the text of the page where it goes on. */
    async send(form: Record<string, string>, more?: Record<string, string>) {
      const answer = await fetch(`${service}/authorize?${query(more)}`, {
        method: 'POST',
        redirect: 'manual',
        body: new URLSearchParams(form),
      });
      // The way back has a scheme that fetch can't open, so it is read from the header.
      const location = answer.headers.get('location');
      return location
        ? Object.fromEntries(new URL(location).searchParams)
        : { page: (await answer.text()).replace(/<style>.*<\/style>/s, '').replace(/<[^>]+>/g, ' ') };
    },
    // A verifier other than the default no longer hashes to the `code_challenge` of the query.
    redeem: (code = '', verifier = VERIFIER) =>
      token({ grant_type: 'authorization_code', code, redirect_uri: RETURN, code_verifier: verifier }),
  };
};
