import { getUserConsentData } from '@/core/session/accountSelectors';
import { updateUserConsentData } from '@/core/session/authActions';
import type { UserConsentData } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import type { AppThunk } from '@/core/store/types';
import { forgetAnalyticsUser, onSuccessfulAuthenticationAnalyticsDispatch } from '@/core/telemetry/identity';
import { updateBoaterFeedbackExponea, updateMarketingExponea } from './marketingConsent';

type ConsentRecord = Partial<UserConsentData>;

/** What a changed field switches, in the order in which changes are applied. */
const SWITCHES: [keyof UserConsentData, (isAllowed: boolean) => unknown][] = [
  [
    'hasAnalyticsConsent',
    (isAllowed) => (isAllowed ? onSuccessfulAuthenticationAnalyticsDispatch() : forgetAnalyticsUser()),
  ],
  ['hasMarketingConsent', updateMarketingExponea],
  ['hasBoaterFeedbackConsent', updateBoaterFeedbackExponea],
];

/** Applies what has changed, and says whether all of it was. The first failure ends it. */
export const updateComplementaryLibraries = async (
  consent?: ConsentRecord,
  previous?: ConsentRecord,
): Promise<boolean> => {
  if (!consent || !previous) {
    return false;
  }
  try {
    for (const [field, apply] of SWITCHES) {
      const isAllowed = consent[field];
      if (isAllowed !== undefined && isAllowed !== previous[field]) {
        await apply(isAllowed);
      }
    }
    return true;
  } catch {
    return false;
  }
};

/** Keeps the user's choices with the account, and follows them at once. */
export const updateConsentData =
  (consent: UserConsentData): AppThunk =>
  (dispatch, getState) => {
    const previous = getUserConsentData(getState()) ?? {};
    dispatch(updateUserSettings({ userConsentData: consent }));
    dispatch(updateUserConsentData(consent));
    updateComplementaryLibraries(consent, previous);
  };
