import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { getUser } from '@/account/getUser';
import AccountOptionsScreen from '@/account/screens/AccountOptionsScreen';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import AutoRouteSettingsScreen from '@/content/routes/autoRoute/AutoRouteSettingsScreen';
import AnchoringSettingsScreen from '@/features/anchoring/AnchoringSettingsScreen';
import WeatherPreferencesScreen from '@/features/weather/preferences/WeatherPreferencesScreen';
import { ItemCloud } from '../outbox/testing/itemCloud';
import { saveUserTokens } from '../rest/userTokens';
import { loginSuccess } from '../session/authActions';
import type { StoredUserSettings, UserSettings } from './userSettings';

let run: Run;
afterEach(() => run.end());

/** Another device has set something since this one has heard of the settings. */
const open = async (
  Screen: () => React.ReactNode,
  { known, inCloud }: { known: StoredUserSettings; inCloud: Record<string, unknown> },
) => {
  const cloud = new ItemCloud();
  run = await Run.start({ answer: cloud.answer });
  run.store.dispatch(loginSuccess({ _id: 'u', user_settings: known }));
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.phone.setOnline(true);
  await settle(3000);
  cloud.settings = inCloud;
  await showScreen(run, Screen);
  return cloud;
};

it.each<[string, () => React.ReactNode, keyof UserSettings, object]>([
  ['routing', AutoRouteSettingsScreen, 'autoRouteParams', { depthThreshold: 9 }],
  ['weather', WeatherPreferencesScreen, 'weatherPreferences', { rain: { start: '0', end: '1' } }],
  ['anchor alarm', AnchoringSettingsScreen, 'anchorAlertSettings', { alarmThreshold: 40 }],
])(
  'a slider of the %s settings that is moved twice changes nothing else that another device has set',
  async (_, Screen, name, theirs) => {
    // An older account, which this phone knows without that setting.
    const cloud = await open(Screen, { known: {}, inCloud: { [name]: theirs } });
    const move = async (pause: number) => {
      fireEvent.keyDown(screen.getAllByRole('slider')[0] ?? document, { key: 'ArrowRight' });
      await settle(pause);
    };
    await move(5000);
    await move(5000);
    expect(cloud.settings[name]).toMatchObject(theirs);

    // Nor has anybody to wait before they leave.
    const saved = () => run.state.auth.user?.user_settings?.[name];
    const before = saved();
    await move(150);
    act(() => run.phone.heard.appState.tell(false));
    expect(saved()).not.toEqual(before);
  },
);

it('leaves a consent withdrawn that another device has withdrawn while the user looked at it', async () => {
  const given = {
    hasAcceptedPrivacyPolicy: true,
    hasAnalyticsConsent: true,
    hasMarketingConsent: true,
    hasBoaterFeedbackConsent: true,
  };
  const userConsentData = { ...given, hasAnalyticsConsent: false };
  const cloud = await open(AccountOptionsScreen, {
    known: { userConsentData: given },
    inCloud: { userConsentData },
  });
  await act(() => run.store.dispatch(getUser()));
  fireEvent.click(screen.getByTestId('hasMarketingConsent'));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  await settle(5000);
  expect(cloud.settings.userConsentData).toEqual({ ...userConsentData, hasMarketingConsent: false });
});
