/*
 * Plays the sign-in dialog of a social network: GET shows a form, and its POST sends the browser
 * back to the application with either a token or an error. Nothing is remembered between the two.
 * The form names no action, so it is posted to the page's own address, and the return address and
 * state are read from that query again.
 */
import type { Cloud } from './cloud/cloud';
import { html, page } from './http/page';
import { get, post, type Route, serve } from './http/routes';

const RETURN_ADDRESS = /^http:\/\/(localhost|127\.0\.0\.1)(:\d+)?\/oidc-auth\.html$/;

const dialog = html`
  <p>This page stands in for Facebook. Who are you there?</p>
  <form method="post">
    <label>E-mail address<input name="email" type="email" required autofocus></label>
    <label>First name<input name="first-name"></label>
    <label>Last name<input name="last-name"></label>
    <button name="answer" value="yes">Continue</button>
    <button name="answer" value="no" class="quiet" formnovalidate>Cancel</button>
  </form>`;

/** Asks a member whether the application may know them, and gives it a token that the item service believes. */
export const socialNetwork = ({ tokens }: Cloud) => {
  const routes: Route[] = [
    get('/dialog/share', ({ url }) =>
      page('Share on Facebook', html`<p>${url.searchParams.get('href') ?? ''}</p>`),
    ),
    get('/dialog/oauth', () => page('Continue with Facebook', dialog)),
    post('/dialog/oauth', async ({ request, url }) => {
      const returnAddress = url.searchParams.get('redirect_uri') ?? '';
      // Comes before anything is issued, since the token travels to this address.
      if (!RETURN_ADDRESS.test(returnAddress)) {
        return new Response('This redirect_uri is not registered.', { status: 400 });
      }
      const form = new URLSearchParams(await request.text());
      const text = (name: string) => form.get(name)?.trim() ?? '';
      const email = text('email');
      // The e-mail address is the identity as well, so the same address means the same member.
      const person = { sub: email, email, given_name: text('first-name'), family_name: text('last-name') };
      const answer = new URLSearchParams({ state: url.searchParams.get('state') ?? '' });
      if (text('answer') === 'yes') {
        answer.set('access_token', await tokens.issue('facebook', person));
      } else {
        answer.set('error', 'access_denied');
      }
      // What stands behind `#` stays in the browser, and 303 makes it go there with GET.
      return new Response(null, { status: 303, headers: { location: `${returnAddress}#${answer}` } });
    }),
  ];
  return serve(routes);
};
