/*
 * Drives the three account screens on a simulated phone with a store of its own. Each case signs a
 * user in, shows a screen and presses what a user would press. It then checks what can be seen
 * from outside the screen: requests sent, links opened, alerts shown, the current route and the
 * consent in the store.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserConsentData } from '@/core/session/accountSelectors';
import { loginSuccess } from '@/core/session/authActions';
import type { User } from '@/core/session/user';
import type { UserConsentData } from '@/core/settings/userSettings';
import { IDA, letSignOn, sentTo, signedInAs } from '../testing/account';
import { settle, showScreen } from '../testing/showScreen';
import AccountOptionsScreen from './AccountOptionsScreen';
import AccountScreen from './AccountScreen';
import DeleteAccountScreen from './DeleteAccountScreen';

/**
 * Shared by the helpers and the cases, and started anew before each case, so that no user or
 * request carries over.
 */
let run: Run;
beforeEach(async () => {
  // The default answer to requests. A case can replace it through `run.answer`, as the one on
  // deletion does.
  run = await Run.start({ answer: () => signedInAs(IDA) });
  run.phone.setOnline(true);
  run.store.dispatch(setConnection({ isInternetReachable: true }));
});
afterEach(() => run.end());

/**
 * Signs in before showing the screen, so the first render already has the user. The given fields
 * replace those of IDA whole, `user_settings` included. The function name of the screen becomes
 * the name of its route, so renaming a screen changes what the route checks see.
 */
const open = async (Screen: () => React.ReactNode, user: User = {}, below?: string) => {
  run.store.dispatch(loginSuccess({ ...IDA, ...user }));
  await showScreen(run, Screen, { name: Screen.name, below });
};
/**
 * Throws unless exactly one button has the name, so a press cannot quietly miss.
 */
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle();
};

describe('the account', () => {
  it('goes to the account service for the password, where the account has moved there, and comes back', async () => {
    letSignOn(run);
    await open(AccountScreen, { first_name: 'Ida', last_name: 'Nordmann' }, 'OnboardingScreen');
    expect(screen.getByText('Ida Nordmann')).toBeTruthy();
    fireEvent.click(screen.getByText('Add password'));
    await settle();
    // Exactly one request, so a sign-on started twice would fail here.
    expect(sentTo(run, '/quarn/login')).toHaveLength(1);
    expect(navigationUtils.getCurrentRoute()).toBe('AccountScreen');
  });

  // Both fields matter: `sso_migrated` leads to the web page, and the password among the login
  // options turns "Add password" into "Change password".
  it('opens the page for the password of an account of earlier days', async () => {
    await open(AccountScreen, { sso_migrated: false, login_options: ['password'] });
    fireEvent.click(screen.getByText('Change password'));
    await settle();
    expect(run.phone.platform.links.open).toHaveBeenCalledWith(
      expect.stringContaining('/password/reset-password'),
    );
  });

  it('has nothing to export without places and routes', async () => {
    await open(AccountScreen);
    fireEvent.click(screen.getByText('Export my waypoints and routes'));
    expect(run.phone.alerts.map(({ title }) => title)).toEqual(['Nothing to export']);
  });

  // The number says how often the purge entry is found. `queryAllByText` gives an empty list where
  // `getByText` would throw, so 0 can be checked as well.
  it.each([
    ['ida@example.com', 0],
    ['ida@crew.tovric.example', 1],
  ])("shows %s the makers' own entries: %i", async (email, entries) => {
    await open(AccountScreen, { email });
    expect(screen.queryAllByText('Delete all waypoints, routes and tracks')).toHaveLength(entries);
  });
});

describe('the account options', () => {
  // Every optional choice refused, but the policy accepted. The cases below use it both as a start
  // and as the expected end.
  const refused: UserConsentData = {
    hasAcceptedPrivacyPolicy: true,
    hasAnalyticsConsent: false,
    hasMarketingConsent: false,
    hasBoaterFeedbackConsent: false,
  };

  // Nothing is touched before leaving. The policy ends up as false because that is the default on
  // saving when nothing is stored.
  it('put a first refusal on record', async () => {
    await open(AccountOptionsScreen);
    await press('Back');
    expect(getUserConsentData(run.state)).toEqual({ ...refused, hasAcceptedPrivacyPolicy: false });
  });

  // Three ways out that must save alike. In the last one the screen stays open and only the
  // application goes to the background.
  it.each([
    ['by the header', () => press('Back')],
    ["by the phone's own way back", async () => act(navigationUtils.goBack)],
    ['for another application', async () => act(() => run.phone.heard.appState.tell(false))],
  ])('keep what was withdrawn when they are left %s', async (_way, leave) => {
    await open(AccountOptionsScreen, {
      user_settings: { userConsentData: { ...refused, hasAnalyticsConsent: true } },
    });
    // Withdraws the one consent that was given. The accepted policy has to survive the saving,
    // since `refused` expects it.
    fireEvent.click(screen.getByTestId('hasAnalyticsConsent'));
    await leave();
    await settle();
    expect(getUserConsentData(run.state)).toEqual(refused);
  });
});

// The second press comes five seconds after the first, while the request still hangs. If the
// button had come back by then, the count would be 2.
it.each([
  ['delete', 0],
  ['DELETE ', 0],
  ['DELETE', 1],
])('typing "%s" deletes so many accounts, however long the cloud takes: %i', async (word, deletions) => {
  // A promise that never settles keeps the deletion pending through both presses.
  run.answer = () => new Promise(() => {});
  await open(DeleteAccountScreen);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: word } });
  await press('Delete');
  await settle(5000);
  await press('Delete');
  expect(run.sent.filter(({ method }) => method === 'DELETE')).toHaveLength(deletions);
});
