import { persistence } from '@/core/persistence/holder';
import { getUserConsentData, getUserId } from '@/core/session/accountSelectors';
import { updateUserConsentData } from '@/core/session/authActions';
import type { UserConsentData } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { forgetAnalyticsUser, onSuccessfulAuthenticationAnalyticsDispatch } from '@/core/telemetry/identity';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { consentChosen, RECORDED_CONSENTS, recordConsents } from './waitingConsents';

type ConsentRecord = Partial<UserConsentData>;

/**
 * Applies what has changed, and says whether all of it was. The marketing platform hears later of what it can't hear
 * now: nobody's withdrawal is lost.
 */
export const updateComplementaryLibraries = async (
  consent?: ConsentRecord,
  previous?: ConsentRecord,
): Promise<boolean> => {
  if (!consent || !previous) {
    return false;
  }
  const { dispatch, getState } = store();
  const isChanged = (field: keyof UserConsentData) =>
    consent[field] !== undefined && consent[field] !== previous[field];
  const userId = getUserId(getState()) ?? '';
  for (const field of RECORDED_CONSENTS.filter(isChanged)) {
    dispatch(consentChosen(userId, field));
  }
  // The settings are on the disk at once, too: they say that the choice was made.
  persistence().writeNow('waitingConsents').catch(dispatchCatchError);
  let isApplied = true;
  if (isChanged('hasAnalyticsConsent')) {
    const apply = consent.hasAnalyticsConsent
      ? onSuccessfulAuthenticationAnalyticsDispatch
      : forgetAnalyticsUser;
    isApplied = await Promise.resolve(apply()).then(
      () => true,
      () => false,
    );
  }
  return (await dispatch(recordConsents())) && isApplied;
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
