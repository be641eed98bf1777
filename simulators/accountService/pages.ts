import { html, type Markup, page } from '../http/page';

const NETWORKS: Record<string, string> = { 'facebook.com': 'Facebook', 'apple.com': 'Apple' };

/** What a form does when it is sent; the page around it has the same name. */
export type Step = 'sign-in' | 'sign-up' | 'mail-link' | 'forgotten' | 'new-password' | 'vouched';

export interface Shown {
  /** The application's request, which every form and link of the pages carries on. */
  query: URLSearchParams;
  email: string;
  problem?: string;
}

const field = (name: string, label: string, attributes: Markup) =>
  html`<label>${label}<input name="${name}" ${attributes}></label>`;

const emailField = (email: string) =>
  field(
    'email',
    'E-mail address',
    html`type="email" autocomplete="email" required value="${email}" ${email ? undefined : 'autofocus'}`,
  );
const passwordField = html`${field(
  'password',
  'Password',
  html`type="password" autocomplete="current-password" required autofocus`,
)}`;
const newPasswordField = html`${field(
  'new-password',
  'New password, at least 7 characters',
  html`type="password" autocomplete="new-password" minlength="7" required autofocus`,
)}`;
const nameFields = [
  field('first-name', 'First name', html`autocomplete="given-name"`),
  field('last-name', 'Last name', html`autocomplete="family-name"`),
];

const linkTo = (step: Step, text: string, { query, email }: Shown) => {
  const address = new URLSearchParams(query);
  address.set('page', step);
  address.set('login_hint', email);
  return html`<a href="?${address.toString()}">${text}</a>`;
};

const form = (step: Step, fields: Markup[], action: string) => html`
  <form method="post">
    ${fields}
    <button name="step" value="${step}">${action}</button>
    <button name="step" value="cancel" class="quiet" formnovalidate>Cancel</button>
  </form>`;

interface Layout {
  title: string;
  text: string;
  content: Markup;
}

const LAYOUTS: Record<Step, (shown: Shown) => Layout> = {
  'sign-in': (shown) => ({
    title: 'Welcome back',
    text: 'Sign in with your boating account.',
    content: html`${form('sign-in', [emailField(shown.email), passwordField], 'Sign in')}
      <nav>${[
        linkTo('sign-up', 'Create an account', shown),
        linkTo('mail-link', 'Sign in by e-mail instead', shown),
        linkTo('forgotten', 'I forgot my password', shown),
      ]}</nav>`,
  }),
  'sign-up': (shown) => ({
    title: 'Welcome aboard',
    text: 'One account for the app and everything on your boat.',
    content: html`${form('sign-up', [emailField(shown.email), newPasswordField, ...nameFields], 'Create account')}
      <nav>${linkTo('sign-in', 'I have an account', shown)}</nav>`,
  }),
  'mail-link': (shown) => ({
    title: 'Sign in by e-mail',
    text: 'We send you a link that signs you in.',
    content: form('mail-link', [emailField(shown.email)], 'Send link'),
  }),
  forgotten: (shown) => ({
    title: 'Forgot your password?',
    text: 'We send you a link to choose a new one.',
    content: form('forgotten', [emailField(shown.email)], 'Send link'),
  }),
  'new-password': ({ query, email }) => ({
    title: 'Choose a password',
    text: 'You sign in with it from now on.',
    content: form(
      'new-password',
      query.has('client_assertion')
        ? [newPasswordField]
        : [emailField(email), passwordField, newPasswordField],
      'Save password',
    ),
  }),
  vouched: ({ query, email }) => {
    const network = networkOf(query);
    return {
      title: `Continue with ${network}`,
      text: `This page stands in for ${network}. Who are you there?`,
      content: form('vouched', [emailField(email), ...nameFields], 'Continue'),
    };
  },
};

export const networkOf = (query: URLSearchParams) => NETWORKS[query.get('domain_hint') ?? ''] ?? '';

export const isStep = (text: string | null): text is Step => text !== null && Object.hasOwn(LAYOUTS, text);

export const stepPage = (step: Step, shown: Shown) => {
  const { title, text, content } = LAYOUTS[step](shown);
  const alert = shown.problem ? [html`<p role="alert">${shown.problem}</p>`] : [];
  return page(title, html`<p>${text}</p>${alert}${content}`, shown.problem ? 400 : 200);
};

export const mailedPage = (email: string) =>
  page(
    'Look at your e-mail',
    html`<p>A link is on its way to ${email}. You can close this page.</p>
      <p>In the simulated world it waits in the log, and at <a href="/simulators/mails">/simulators/mails</a>.</p>`,
  );
