import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getUserConsentData } from '@/core/session/accountSelectors';
import { loginSuccess, setUserCountry } from '@/core/session/authActions';
import type { UserConsentData } from '@/core/settings/userSettings';
import { IDA } from '../testing/account';
import { initExponea } from './marketingConsent';
import { updateComplementaryLibraries, updateConsentData } from './updateConsentData';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  run.store.dispatch(loginSuccess({ ...IDA, first_name: 'Ida' }));
  run.store.dispatch(setUserCountry('NO'));
});
afterEach(() => run.end());

const marketing = () => vi.mocked(run.phone.platform.marketing);
const recorded = () =>
  marketing().track.mock.calls.map(([, { category, action }]) => `${category} ${action}`);
const identified = () => vi.mocked(run.phone.platform.telemetry.firebase.setUserId).mock.lastCall?.[0];

const choose = async (choice: Partial<UserConsentData>) => {
  run.store.dispatch(
    updateConsentData({
      hasAcceptedPrivacyPolicy: true,
      hasAnalyticsConsent: false,
      hasMarketingConsent: false,
      hasBoaterFeedbackConsent: false,
      ...choice,
    }),
  );
  await vi.advanceTimersByTimeAsync(0);
};

it('puts the first choices on record, refusals too, and later only what changes', async () => {
  await choose({});
  expect(recorded()).toEqual(['personalised_marketing reject', 'boater_feedback_panel reject']);
  expect(identified()).toMatch(/^[\da-f-]{36}$/);
  await choose({ hasAnalyticsConsent: true });
  expect(recorded()).toHaveLength(2);
  expect(identified()).toBe('u1');
  await choose({ hasAnalyticsConsent: true, hasMarketingConsent: true });
  expect(recorded().slice(2)).toEqual(['personalised_marketing accept']);
});

it('says who agreed to what, where and in which words', async () => {
  await choose({ hasMarketingConsent: true });
  const [event, properties] = marketing().track.mock.calls[0] ?? [];
  expect(event).toBe('consent');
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

it('stops at the first failure, and keeps the choice', async () => {
  marketing().track.mockRejectedValueOnce(new Error('No answer came in time'));
  await choose({ hasMarketingConsent: true });
  expect(recorded()).toEqual(['personalised_marketing accept']);
  expect(getUserConsentData(run.state)?.hasMarketingConsent).toBe(true);
  expect(await updateComplementaryLibraries({ hasMarketingConsent: false })).toBe(false);
});

it('sets the platform up once it can, and then names the customer', async () => {
  marketing().isConfigured.mockResolvedValue(false);
  marketing().configure.mockRejectedValueOnce(new Error('offline'));
  await initExponea();
  expect(marketing().identify).not.toHaveBeenCalled();
  await initExponea();
  expect(marketing().configure.mock.calls.at(-1)?.[0]).toMatchObject({
    projectToken: '4f2b8e6a-0d37-4c91-a5e8-2b7f1c09d364',
  });
  expect(marketing().identify).toHaveBeenCalledWith({ quarn_id: 'q1', email_id: 'ida@example.com' }, {});
});
