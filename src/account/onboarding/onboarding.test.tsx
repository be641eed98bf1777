import { fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { hintViewedRequest } from '@/chart/hints/hintsState';
import { getSelectionCoordinates } from '@/chart/selection/selectionSelectors';
import * as edition from '@/core/config/edition';
import { navigationStackComplete, setDeepLinking } from '@/core/links/deepLinking';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getBrandedOnBoardingSeenCount, getUserConsentData } from '@/core/session/accountSelectors';
import { loginSuccess } from '@/core/session/authActions';
import type { UserConsentData } from '@/core/settings/userSettings';
import { IDA, signedInAs } from '../testing/account';
import { settle, showScreen } from '../testing/showScreen';
import { setConnectDevice, setDontShowAgain, setNotNow } from './brandedOnBoarding';
import OnboardingCarousel from './OnboardingCarousel';

let run: Run;
beforeEach(async () => {
  run = await Run.start({ answer: () => signedInAs(IDA) });
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const accepted: UserConsentData = {
  hasAcceptedPrivacyPolicy: true,
  hasAnalyticsConsent: false,
  hasMarketingConsent: false,
  hasBoaterFeedbackConsent: false,
};
const open = async (userConsentData?: UserConsentData, hasSeenHints = false) => {
  run.store.dispatch(loginSuccess({ ...IDA, user_settings: { userConsentData } }));
  if (hasSeenHints) {
    run.store.dispatch(hintViewedRequest({ on_boarding: true }));
  }
  await showScreen(run, OnboardingCarousel, { name: 'OnboardingScreen' });
};
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle(700);
};
const isAtMap = () => navigationUtils.getCurrentRoute() === 'MapWrapperScreen';
const tracked = () =>
  run.phone.productAnalytics.track.mock.calls
    .filter(([name]) => name.startsWith('Consent'))
    .map(([name, properties]) => [name, properties]);

describe('the onboarding', () => {
  it('leads a newcomer past the hints to the consent, and keeps what they allow', async () => {
    await open();
    expect(screen.getByText('Plan your next boat trip')).toBeTruthy();
    await press('Get started');
    fireEvent.click(screen.getByTestId('hasMarketingConsent'));
    await press('Accept');
    expect(getUserConsentData(run.state)).toEqual({ ...accepted, hasMarketingConsent: true });
    expect(isAtMap()).toBe(true);
    expect(tracked()).toEqual([
      [
        'Consent completed',
        {
          privacy_accepted: true,
          marketing_accepted: true,
          analytics_accepted: false,
          boater_feedback_accepted: false,
        },
      ],
    ]);
  });

  it('keeps the link that brought a newcomer until its end', async () => {
    await open();
    run.store.dispatch(
      setDeepLinking({ requiresLogIn: true, lng: '10.75', lat: '59.9' }, 'MapWrapperScreen'),
    );
    // The map below says so when it has loaded.
    run.store.dispatch(navigationStackComplete());
    await press('Get started');
    expect(getSelectionCoordinates(run.state)).toBeNull();
    await press('Accept');
    expect(isAtMap()).toBe(true);
    expect(getSelectionCoordinates(run.state)).toEqual([10.75, 59.9]);
  });

  it('asks for the consent alone, with nothing allowed beforehand', async () => {
    await open({ ...accepted, hasAcceptedPrivacyPolicy: false, hasAnalyticsConsent: true }, true);
    expect(tracked()).toEqual([['Consent viewed', {}]]);
    expect(screen.getAllByRole('checkbox').map((box) => box.getAttribute('aria-checked'))).toEqual([
      'false',
      'false',
      'false',
    ]);
  });

  it('ends after the hints for somebody who has agreed before', async () => {
    await open(accepted);
    await press('Get started');
    expect(isAtMap()).toBe(true);
  });

  it('goes on to the map at once when nothing is due', async () => {
    await open(accepted, true);
    expect(isAtMap()).toBe(true);
  });
});

describe('an edition of a hardware brand', () => {
  beforeEach(() => {
    vi.spyOn(edition, 'isBrandedApp').mockReturnValue(true);
  });
  const signIn = async () => {
    run.store.dispatch(loginSuccess({ ...IDA, user_settings: run.state.auth.user?.user_settings ?? {} }));
    run.store.dispatch(saveUserTokens({ token: 'jwt' }));
    await settle();
  };
  const count = () => getBrandedOnBoardingSeenCount(run.state);

  it('leads to the devices in two sessions', async () => {
    const counts: unknown[] = [];
    for (let session = 0; session < 3; session++) {
      await signIn();
      counts.push(count());
    }
    expect(counts).toEqual([1, 2, 2]);
  });

  it.each([
    ['is told to wait', [setNotNow()], 1],
    ['is told to stop', [setDontShowAgain()], 2],
    ['was asked for a device', [setConnectDevice()], 1],
    ['has got a device', [setConnectDevice(), { type: 'ADD_CONNECTED_DEVICE/ADD_SUCCESS' }], 2],
  ])('that %s has counted so many', async (_answer, actions, expected) => {
    await signIn();
    for (const action of actions) {
      run.store.dispatch(action);
    }
    await settle();
    expect(count()).toBe(expected);
  });
});
