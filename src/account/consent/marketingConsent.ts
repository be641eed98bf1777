import { APP_VERSION, MARKETING_PROJECT } from '@/core/config';
import { APP_NAME, nameTransform } from '@/core/config/edition';
import { getUserCountry, getUserData } from '@/core/session/accountSelectors';
import { store } from '@/core/store/holder';
import { getUserRegion } from '@/core/telemetry/regions';
import { i18n } from '@/i18n/texts';
import { platform } from '@/platform';
import { nativeAppIdentifier } from '../onboarding/onboardingDue';

const name = nameTransform(APP_NAME);

/** What the user has agreed to or refused, word for word. It goes on record in English, whatever they read. */
const PERSONALISED_MARKETING = {
  category: 'personalised_marketing',
  message: `Get personalized marketing communications from ${name} featuring the latest news, events, product updates, promotions and special offers, relevant to you.`,
} as const;

const BOATER_FEEDBACK_PANEL = {
  category: 'boater_feedback_panel',
  message: `In the ${name} Boater Feedback Panel we talk to boaters about their experiences in order to help us improve the ${name} app, products, and services. We run studies throughout the year on various topics. Participants’ app usage and connected products will be shared to determine eligibility for specific research. ${name} researcher may email you to invite you to participate in a specific study. The specific conditions of studies will be communicated along with the said invites.`,
} as const;

type ConsentCategory = (typeof PERSONALISED_MARKETING | typeof BOATER_FEEDBACK_PANEL)['category'];

/** Tells the marketing platform who is meant from now on. Never fails: nobody waits for it. */
export const initExponea = async () => {
  const { marketing } = platform();
  const user = getUserData(store().getState());
  try {
    if (!(await marketing.isConfigured())) {
      await marketing.configure(MARKETING_PROJECT);
    }
    await marketing.identify({ quarn_id: user?.quarn_id ?? '', email_id: user?.email ?? '' }, {});
  } catch {
    // The next start tries again.
  }
};

export const createExponeaPayload = (
  message: string,
  category: ConsentCategory,
  action: 'accept' | 'reject',
) => {
  const state = store().getState();
  const user = getUserData(state);
  const country = getUserCountry(state) ?? '';
  return {
    app_version: APP_VERSION,
    country: country.toLowerCase(),
    email: user?.email ?? '',
    first_name: user?.first_name ?? '',
    last_name: user?.last_name ?? '',
    language: i18n.currentLocale(),
    platform: platform().device.os,
    source_brand: nativeAppIdentifier,
    source_channel: 'app',
    source_website_country: country,
    source_region: getUserRegion(country),
    source_of_consent: 'app_initial_privacy_popup',
    valid_until: 'unlimited',
    message,
    category,
    action,
  };
};

const recorder =
  ({ message, category }: typeof PERSONALISED_MARKETING | typeof BOATER_FEEDBACK_PANEL) =>
  (isAccepted: boolean) =>
    platform().marketing.track(
      'consent',
      createExponeaPayload(message, category, isAccepted ? 'accept' : 'reject'),
    );

export const updateMarketingExponea = recorder(PERSONALISED_MARKETING);
export const updateBoaterFeedbackExponea = recorder(BOATER_FEEDBACK_PANEL);
