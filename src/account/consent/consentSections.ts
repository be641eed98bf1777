import { isBrandedApp } from '@/core/config/edition';
import type { UserConsentData } from '@/core/settings/userSettings';
import type { TextKey } from '@/i18n/texts';

/** What the user may allow, apart from the privacy policy. */
export type ConsentChoices = Omit<UserConsentData, 'hasAcceptedPrivacyPolicy'>;

export const NO_CONSENT: ConsentChoices = {
  hasAnalyticsConsent: false,
  hasMarketingConsent: false,
  hasBoaterFeedbackConsent: false,
};

export interface ConsentSection {
  choice: keyof ConsentChoices;
  title: TextKey;
  description: TextKey;
  modalTitle: TextKey;
  modalText: TextKey;
}

export const CONSENT_SECTIONS: readonly ConsentSection[] = [
  {
    choice: 'hasAnalyticsConsent',
    title: 'onboarding_analytics_section_title',
    description: 'onboarding_analytics_section_description',
    modalTitle: 'analytics_modal_title',
    modalText: 'analytics_modal_description',
  },
  {
    choice: 'hasMarketingConsent',
    title: 'onboarding_marketing_section_title',
    description: 'onboarding_marketing_section_description',
    modalTitle: 'marketing_modal_title',
    modalText: 'marketing_modal_description',
  },
  {
    choice: 'hasBoaterFeedbackConsent',
    title: 'onboarding_boater_feedback_section_title',
    description: 'onboarding_boater_feedback_section_description',
    modalTitle: 'onboarding_boater_modal_title',
    modalText: isBrandedApp()
      ? 'onboarding_boater_modal_description'
      : 'onboarding_boater_modal_description_tovric',
  },
];
