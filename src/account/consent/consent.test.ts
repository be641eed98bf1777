/*
 * Runs the app's store against a simulated phone and follows a consent from the user's choice to
 * what leaves the phone. A test dispatches choices through `choose`, lets the waiting work finish
 * and then reads the mocked marketing and telemetry calls. The tests cover what is recorded and
 * when, the exact contents of a record, choices that could not be sent at first, and the setting
 * up of the marketing platform.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getUserConsentData } from '@/core/session/accountSelectors';
import { loginSuccess, logoutSuccess, setUserCountry } from '@/core/session/authActions';
import type { User } from '@/core/session/user';
import type { UserConsentData } from '@/core/settings/userSettings';
import { IDA } from '../testing/account';
import { initExponea } from './marketingConsent';
import { updateConsentData } from './updateConsentData';

let run: Run;
beforeEach(async () => {
  // The work begun by the start has to settle before the login, and user and country must be there
  // before a choice is made, since both end up in the record.
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  run.store.dispatch(loginSuccess({ ...IDA, first_name: 'Ida' }));
  run.store.dispatch(setUserCountry('NO'));
});
afterEach(() => run.end());

/**
 * Looked up at each call, because a restart puts another run into `run`, and a mock kept from
 * before would belong to the old one.
 */
const marketing = () => vi.mocked(run.phone.platform.marketing);
const recorded = () =>
  marketing().track.mock.calls.map(([, { category, action }]) => `${category} ${action}`);
/**
 * The user id that telemetry was given last, whatever came before it.
 */
const identified = () => vi.mocked(run.phone.platform.telemetry.firebase.setUserId).mock.lastCall?.[0];

/**
 * `choose` lays its argument over this, so a choice that a test leaves out is refused, not
 * unchanged.
 */
const REFUSED: UserConsentData = {
  hasAcceptedPrivacyPolicy: true,
  hasAnalyticsConsent: false,
  hasMarketingConsent: false,
  hasBoaterFeedbackConsent: false,
};
const choose = async (choice: Partial<UserConsentData>) => {
  // Advancing by nothing lets the promises that the dispatch has set off finish before the test
  // looks.
  run.store.dispatch(updateConsentData({ ...REFUSED, ...choice }));
  await vi.advanceTimersByTimeAsync(0);
};

it('puts the first choices on record, refusals too, and later only what changes', async () => {
  await choose({});
  expect(recorded()).toEqual(['personalised_marketing reject', 'boater_feedback_panel reject']);
  // Without consent to analytics, telemetry gets a random-looking id of 36 characters; once it is
  // given, the id of the account, "u1".
  expect(identified()).toMatch(/^[\da-f-]{36}$/);
  await choose({ hasAnalyticsConsent: true });
  // Consent to analytics changes the telemetry id but adds no marketing record, so there are still
  // two.
  expect(recorded()).toHaveLength(2);
  expect(identified()).toBe('u1');
  await choose({ hasAnalyticsConsent: true, hasMarketingConsent: true });
  // The panel is still refused as before, so the one new record is about marketing.
  expect(recorded().slice(2)).toEqual(['personalised_marketing accept']);
});

it('says who agreed to what, where and in which words', async () => {
  await choose({ hasMarketingConsent: true });
  const [event, properties] = marketing().track.mock.calls[0] ?? [];
  expect(event).toBe('consent');
  // Compared as a list of pairs, so the order of the properties is checked as well as their
  // values.
  expect(Object.entries(properties ?? {})).toEqual([
    ['app_version', '3.0.0'],
    ['country', 'no'],
    ['email', 'ida@example.com'],
    ['first_name', 'Ida'],
    ['last_name', ''],
    ['language', 'en-GB'],
    ['platform', 'android'],
    ['source_brand', 'tovric'],
    ['source_channel', 'app'],
    ['source_website_country', 'NO'],
    ['source_region', 'EMEA'],
    ['source_of_consent', 'app_initial_privacy_popup'],
    ['valid_until', 'unlimited'],
    [
      'message',
      'Get personalized marketing communications from Tovric featuring the latest news, events, product updates, promotions and special offers, relevant to you.',
    ],
    ['category', 'personalised_marketing'],
    ['action', 'accept'],
  ]);
});

it('tells the marketing platform later what it could not hear, the newest choice alone, and of nobody else', async () => {
  // Rejects every call from here on and not just the next, so the second choice fails to get
  // through like the first.
  const fails = () => marketing().track.mockRejectedValue(new Error('No answer came in time'));
  fails();
  await choose({ hasMarketingConsent: true });
  expect(recorded()).toEqual(['personalised_marketing accept', 'boater_feedback_panel reject']);
  // The choice counts on the phone even though the platform has not heard of it.
  expect(getUserConsentData(run.state)?.hasMarketingConsent).toBe(true);
  // Now an acceptance and a later refusal are both unheard. The last line of the test expects the
  // refusal alone.
  await choose({});

  // The battery is empty.
  run = await run.killAndStart();
  // The first user leaves, so that the choices still waiting belong to somebody who isn't signed
  // in.
  run.store.dispatch(logoutSuccess(undefined));
  const connect = async (user: User) => {
    run.store.dispatch(loginSuccess(user));
    run.phone.setOnline(true);
    await vi.advanceTimersByTimeAsync(1000);
  };
  // Another user comes online first. Nothing may be sent, or the choices of "u1" would be recorded
  // under the wrong name.
  await connect({ ...IDA, _id: 'u2', email: 'ola@example.com' });
  expect(recorded()).toEqual([]);
  // When the first user is back, the refusal is told and the earlier acceptance is not.
  await connect({ ...IDA, user_settings: { userConsentData: REFUSED } });
  expect(recorded()).toEqual(['personalised_marketing reject', 'boater_feedback_panel reject']);
});

it('sets the platform up once it can, and then names the customer', async () => {
  marketing().isConfigured.mockResolvedValue(false);
  // Fails once, so the first attempt ends before the customer is named and the second one gets
  // through.
  marketing().configure.mockRejectedValueOnce(new Error('offline'));
  await initExponea();
  expect(marketing().identify).not.toHaveBeenCalled();
  await initExponea();
  // The last call is the one that worked, and its settings are the ones that matter.
  expect(marketing().configure.mock.calls.at(-1)?.[0]).toMatchObject({
    projectToken: '4f2b8e6a-0d37-4c91-a5e8-2b7f1c09d364',
  });
  expect(marketing().identify).toHaveBeenCalledWith({ quarn_id: 'q1', email_id: 'ida@example.com' }, {});
});
