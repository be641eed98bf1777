import type { Cloud } from '../cloud/cloud';
import { type Call, get, post, type Route } from '../http/routes';
import { type Authorization, leadBack, readAuthorization } from './authorization';
import { isStep, mailedPage, networkOf, type Step, stepPage } from './pages';
import type { People, Person } from './people';
import type { SignIn } from './tokenRoutes';
import { Vouchers } from './vouchers';

interface Sent {
  authorization: Authorization;
  query: URLSearchParams;
  form: URLSearchParams;
  email: string;
  /** The same page again, with a word about what was wrong. */
  again: (problem: string) => Response;
}

const WRONG_PASSWORD = 'This e-mail address and this password do not belong together.';
const USED_LINK = 'This link has been used, or is too old. Ask for a new one.';

/** The pages on which people sign in, and the way back from them. */
export const authorizeRoutes = (cloud: Cloud, people: People, codes: Vouchers<SignIn>): Route[] => {
  const mailed = new Vouchers<Person>();

  const signedIn = (authorization: Authorization, person: Person, method: string) =>
    leadBack(authorization, { code: codes.issue({ person, method, authorization }) });

  /** Mails lead into the application, which then opens these pages again. */
  const mailLink = ({ email, authorization }: Sent, query: (voucher: string) => string) => {
    const person = people.byEmail(email);
    if (person) {
      const callback = authorization.redirectUri
        .replace('/oidc-auth.html', '/email_callback.html')
        .replace('//oidc-auth', '/email_callback.html');
      cloud.send({ to: email, link: `${callback}?${query(mailed.issue(person))}` });
    }
    // The same answer for strangers: nobody learns here who has an account.
    return mailedPage(email);
  };

  const STEPS: Record<Step, (sent: Sent) => Response | Promise<Response>> = {
    async 'sign-in'({ authorization, email, form, again }) {
      const person = people.byEmail(email);
      return person && (await people.isPassword(person, form.get('password') ?? ''))
        ? signedIn(authorization, person, 'password')
        : again(WRONG_PASSWORD);
    },
    async 'sign-up'({ authorization, email, form, again }) {
      if (people.byEmail(email)) {
        return again('There is an account with this e-mail address already.');
      }
      const password = form.get('new-password') ?? '';
      return signedIn(authorization, await people.create({ email, password, ...nameIn(form) }), 'password');
    },
    'mail-link': (sent) => mailLink(sent, (voucher) => `action=signin&token=${voucher}&brand=tovric`),
    forgotten: (sent) => mailLink(sent, (voucher) => `action=reset&brand=tovric&client_assertion=${voucher}`),
    async 'new-password'({ authorization, query, email, form, again }) {
      const assertion = query.get('client_assertion');
      const person = assertion ? mailed.redeem(assertion) : people.byEmail(email);
      if (!person) {
        return again(assertion ? USED_LINK : WRONG_PASSWORD);
      }
      const needsOld = !assertion && people.hasPassword(person);
      if (needsOld && !(await people.isPassword(person, form.get('password') ?? ''))) {
        return again(WRONG_PASSWORD);
      }
      const changed = await people.setPassword(person, form.get('new-password') ?? '');
      return signedIn(authorization, changed, 'password');
    },
    async vouched({ authorization, query, email, form }) {
      const person = people.byEmail(email) ?? (await people.create({ email, ...nameIn(form) }));
      return signedIn(authorization, person, networkOf(query).toLowerCase());
    },
  };

  const firstStep = (query: URLSearchParams): Step => {
    const asked = query.get('page');
    const hint = query.get('login_hint');
    if (isStep(asked)) {
      return asked;
    }
    if (['password', 'reset'].includes(query.get('action') ?? '')) {
      return 'new-password';
    }
    if (networkOf(query)) {
      return 'vouched';
    }
    return hint && !people.byEmail(hint) ? 'sign-up' : 'sign-in';
  };

  const withAuthorization =
    (
      work: (
        authorization: Authorization,
        query: URLSearchParams,
        call: Call,
      ) => Response | Promise<Response>,
    ) =>
    (call: Call) => {
      const query = call.url.searchParams;
      const authorization = readAuthorization(query);
      return typeof authorization === 'string'
        ? new Response(authorization, { status: 400 })
        : work(authorization, query, call);
    };

  return [
    get(
      '/:realm/authorize',
      withAuthorization((authorization, query) => {
        const shown = { query, email: query.get('login_hint') ?? '' };
        const token = query.get('token');
        const person = token && mailed.redeem(token);
        if (person) {
          return signedIn(authorization, person, 'email');
        }
        return stepPage(firstStep(query), token ? { ...shown, problem: USED_LINK } : shown);
      }),
    ),
    post(
      '/:realm/authorize',
      withAuthorization(async (authorization, query, { request }) => {
        const form = new URLSearchParams(await request.text());
        const step = form.get('step');
        if (!isStep(step)) {
          return leadBack(authorization, { error: 'access_denied' });
        }
        const email = (form.get('email') ?? '').trim();
        const again = (problem: string) => stepPage(step, { query, email, problem });
        return STEPS[step]({ authorization, query, form, email, again });
      }),
    ),
  ];
};

const nameIn = (form: URLSearchParams) => ({
  firstName: form.get('first-name') ?? '',
  lastName: form.get('last-name') ?? '',
});
