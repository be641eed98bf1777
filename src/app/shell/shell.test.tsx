import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { setLanguage } from '@/account/language';
import { forceLogout } from '@/account/signOut';
import { getInitialized, setInitialized } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { postPlace } from '@/content/places/placeOperations';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { createDisk, type TestPlatform } from '@/platform/testing/testPlatform';
import { PERSIST_STORE_FOLDER } from '../createApplication';
import { Run } from '../testing/run';
import { App } from './App';
import { backPressStep } from './backPress';

let run: Run;
afterEach(() => run?.end());

const settle = async (milliseconds = 1000) => {
  for (let passed = 0; passed < milliseconds; passed += 100) {
    await act(() => vi.advanceTimersByTimeAsync(100));
  }
};

/** The application on the screen of somebody who had signed in before. */
const show = async (launchAddress: string | null = null, prepare = (_phone: TestPlatform) => {}) => {
  // Loaded before, they are drawn at once.
  await Promise.all([
    import('@/map/screen/MapWrapperScreen'),
    import('@/settings/screens/SettingsMapScreen'),
  ]);
  const disk = createDisk();
  const user = { _id: 'u1', email: 'ida@example.com', sso_migrated: true };
  disk.entries.set(`${PERSIST_STORE_FOLDER}/auth`, JSON.stringify({ user }));
  disk.secrets.set('token', { userName: 'token', password: 'jwt' });
  run = await Run.start({
    disk,
    prepare: (phone) => {
      phone.scripted.launchAddress = launchAddress;
      prepare(phone);
    },
  });
  render(<App />);
  await settle();
};

describe('the application on the screen', () => {
  it('begins at the chart, and opens the link that launched it, once', async () => {
    await show('tovric://settings');
    expect(navigationUtils.getCurrentRoute()).toBe('SettingsScreen');
    expect(navigationUtils.isScreenInStack('MapWrapperScreen')).toBe(true);
    // Another device of this account speaks French.
    await act(() => run.store.dispatch(updateUserSettings({ selectedLanguage: 'fr' })));
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('SettingsScreen');
    await act(() => run.store.dispatch(setLanguage('it')));
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('MapWrapperScreen');
  });

  it('opens what a new window was opened for, after the last one was closed amid a recording', async () => {
    await show('tovric://settings');
    run.store.dispatch(setInitialized());
    cleanup();
    expect(getInitialized(run.store.getState())).toBe(false);
    run.phone.scripted.launchAddress = 'tovric://account_screen';
    render(<App />);
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('AccountScreen');
  });

  it('opens a link while the answer about a short one is awaited', async () => {
    await show(null, ({ platform }) => {
      platform.referralLinks.launchParameters = () => new Promise(() => {});
    });
    await act(async () => run.phone.heard.address.tell('tovric://settings'));
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('SettingsScreen');
  });

  it('leads back to the chart from a screen that a link opened without what it needs', async () => {
    await import('@/map/chartSettings/TelvarChartSettingsMPAZoneScreen');
    const complaints = vi.spyOn(console, 'error').mockImplementation(() => {});
    await show('tovric://telvar_chart_settings_mpa_zone_screen');
    complaints.mockRestore();
    await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Back' })));
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('MapWrapperScreen');
  });

  it("goes back by the phone's button, leaves the chart to the system, and reports each view once", async () => {
    await show();
    expect(run.phone.pressBack()).toBe(false);
    await act(() => navigationUtils.navigate('SettingsScreen'));
    expect(await act(async () => run.phone.pressBack())).toBe(true);
    await settle();
    expect(navigationUtils.getCurrentRoute()).toBe('MapWrapperScreen');
    expect(run.phone.pressBack()).toBe(false);
    const views = vi.mocked(run.phone.platform.telemetry.firebase.logEvent).mock.calls;
    expect(views.filter(([name]) => name.endsWith('Screen')).map(([name]) => name)).toEqual([
      'SettingsScreen',
      'MapWrapperScreen',
    ]);
  });

  it("keeps the system's own dialogs dark for eyes that are used to the night", async () => {
    await show();
    expect(run.phone.looks.at(-1)).toBe('light');
    await act(() => run.store.dispatch(updateUserSettings({ mapColors: 'night' })));
    expect(run.phone.looks.at(-1)).toBe('dark');
  });

  it("loads the user's data once, five seconds after the internet came back for good", async () => {
    await show();
    const loads = () => run.sent.filter(({ address }) => address.includes('/places?')).length;
    await act(async () => run.phone.setOnline(true));
    await settle(3000);
    await act(async () => run.phone.setOnline(false));
    await act(async () => run.phone.setOnline(true));
    await settle(4900);
    expect(loads()).toBe(0);
    await settle(5000);
    expect(loads()).toBe(1);
  });

  it("loads the user's data once after hours in the pocket with many gaps in the line, in which changes go out", async () => {
    await show();
    await act(async () => run.phone.setOnline(true));
    await settle(6000);
    const turn = (isActive: boolean) => {
      run.phone.scripted.isActive = isActive;
      return act(async () => run.phone.heard.appState.tell(isActive));
    };
    const asked = (method: string) =>
      run.sent.filter((request) => request.method === method && request.address.includes('/places')).length;
    run.answer = ({ method, body }) => [
      200,
      method === 'POST' ? { ...JSON.parse(String(body)), _id: 'p' } : {},
    ];
    await act(async () => run.phone.setOnline(false));
    await act(async () => run.store.dispatch(postPlace({ title: 'Skerry' })));
    await turn(false);
    run.sent.length = 0;
    for (let gap = 0; gap < 20; gap += 1) {
      await act(async () => run.phone.setOnline(true));
      await settle(10_000);
      await act(async () => run.phone.setOnline(false));
      await settle(10_000);
    }
    expect([asked('POST'), asked('GET')]).toEqual([1, 0]);
    await act(async () => run.phone.setOnline(true));
    await settle(10_000);
    await turn(true);
    await settle(4000);
    expect(asked('GET')).toBe(0);
    await settle(10_000);
    expect(asked('GET')).toBe(1);
  });

  it("loads the user's data once though their language makes every component anew, at the sign-in and after", async () => {
    await show();
    await act(async () => run.phone.setOnline(true));
    await act(() => run.store.dispatch(forceLogout()));
    // The changed language goes to the cloud before the lists are asked for.
    run.answer = ({ address }) => [200, address.endsWith('/user') ? { _id: 'u2' } : {}];
    await act(async () => {
      run.store.dispatch(loginSuccess({ _id: 'u2', user_settings: { selectedLanguage: 'it' } }));
      run.store.dispatch(saveUserTokens({ token: 'jwt' }));
    });
    await settle();
    await act(() => run.store.dispatch(setLanguage('fr')));
    await settle(6000);
    expect(run.sent.filter(({ address }) => address.includes('/places?'))).toHaveLength(1);
  });

  it('shows the way in again after a sign-out, and loads nothing more for who has left', async () => {
    await show();
    await act(async () => run.phone.setOnline(true));
    await settle();
    await act(() => run.store.dispatch(forceLogout()));
    run.sent.length = 0;
    await settle(6000);
    expect(navigationUtils.getCurrentRoute()).toBe('SignedOutScreen');
    expect(run.sent.filter(({ address }) => address.includes('/items/'))).toEqual([]);
  });
});

describe('the back button', () => {
  const points = { editLocationMode: 'EDIT_LOCATION_MODE/INIT_START_LOCATION_POINT' };
  it.each([
    ['MapWrapperScreen', ROOT_MODE.EDIT_LOCATION, points, 'deactivateAutoRouteAndGoBack'],
    ['MapWrapperScreen', ROOT_MODE.EDIT_LOCATION, {}, 'popMapOverlayRootModeAndUpdateNavStack'],
    ['MapWrapperScreen', ROOT_MODE.TRACKS_COMPARING, {}, 'popMapOverlayRootMode'],
    ['MapWrapperScreen', ROOT_MODE.ACTIVITY, {}, 'system'],
    ['LorvexRegistrationSuccessScreen', ROOT_MODE.ACTIVITY, {}, 'nothing'],
    ['SettingsScreen', ROOT_MODE.EDIT_LOCATION, {}, 'goBack'],
    ['', ROOT_MODE.ACTIVITY, {}, 'goBack'],
  ])('on "%s" in %s with %j: %s', (route, rootMode, params, step) =>
    expect(backPressStep(route, { rootMode, ...params })).toBe(step),
  );
});
