import { APP_NAME, nameTransform } from '@/core/config/edition';

const name = nameTransform(APP_NAME);

/** What the user has agreed to or refused, word for word. It goes on record in English, whatever they read. */
export const PERSONALISED_MARKETING = {
  category: 'personalised_marketing',
  message: `Get personalized marketing communications from ${name} featuring the latest news, events, product updates, promotions and special offers, relevant to you.`,
} as const;

export const BOATER_FEEDBACK_PANEL = {
  category: 'boater_feedback_panel',
  message: `In the ${name} Boater Feedback Panel we talk to boaters about their experiences in order to help us improve the ${name} app, products, and services. We run studies throughout the year on various topics. Participants’ app usage and connected products will be shared to determine eligibility for specific research. ${name} researcher may email you to invite you to participate in a specific study. The specific conditions of studies will be communicated along with the said invites.`,
} as const;

export type ConsentCategory = (typeof PERSONALISED_MARKETING | typeof BOATER_FEEDBACK_PANEL)['category'];
