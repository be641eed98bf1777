/*
 * Runs the internal settings screen and the script updates against a started application with a
 * scripted phone. The first group signs in, presses the rows and then reads the flags or the
 * overrides from the store. The second group dispatches the script update thunks directly and
 * checks what the selectors make of the result. All tests share `run`, which is started before
 * each one and ended after it, so a test that restarts must put the new run back into that
 * variable.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { AppIdentifierType } from '@/core/config/edition';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { loginSuccess } from '@/core/session/authActions';
import { deploymentKeysOf } from './deploymentKeys';
import SettingsBetaScreen from './SettingsBetaScreen';
import {
  getScriptUpdateEnvironment,
  getScriptUpdateLabel,
  getScriptUpdatePackage,
  getScriptUpdateState,
  syncAndInstallScriptUpdate,
} from './scriptUpdate';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(100);
  // Both flags begin disabled, so one press on a row has to enable it.
  run.store.dispatch(setScreenConfig({ tides_and_currents: 'disabled', maps_from_dev: 'disabled' }));
});
afterEach(() => run.end());

/**
 * The default address is one that the gate lets through. Signing in comes first, because the
 * screen takes the email from the store.
 */
const open = async (email = 'ida@crew.tovric.example') => {
  run.store.dispatch(loginSuccess({ _id: 'u1', email }));
  await showScreen(run, SettingsBetaScreen);
};
const toggle = async (name: string) => {
  fireEvent.click(screen.getByRole('checkbox', { name }));
  await settle();
};
/**
 * Reads through the selector, so an override counts here just as it does for the application.
 */
const flag = (name: string) => (getRemoteScreenConfig(run.state) as Record<string, string>)[name];

describe('the tools of the makers', () => {
  it('stay hidden from others, whatever link they follow', async () => {
    await open('ida@example.com');
    expect(screen.queryByText('Clear persisted overrides')).toBeNull();
  });

  it('switch a flag until the next start, and the charts of the other server for longer', async () => {
    await open();
    await toggle('Tides and Currents');
    await toggle('Maps from dev');
    expect([flag('tides_and_currents'), flag('maps_from_dev')]).toEqual(['enabled', 'enabled']);
    // After the restart the configuration is set to disabled again, as if freshly fetched. The
    // tides flag was written into the configuration and is lost, while the maps flag is an
    // override and wins over the new value.
    run = await run.restart();
    run.store.dispatch(setScreenConfig({ tides_and_currents: 'disabled', maps_from_dev: 'disabled' }));
    expect([flag('tides_and_currents'), flag('maps_from_dev')]).toEqual(['disabled', 'enabled']);
  });

  it('hold one override at a time, and clear it while the row shows what was pressed', async () => {
    await open();
    await toggle('Maps from dev');
    const density = screen.getByLabelText(/^Track density/);
    fireEvent.change(density, { target: { value: '3' } });
    await settle();
    // The maps override from the first press is gone, because setting the density replaces the
    // whole record instead of adding to it.
    expect(run.state.remoteConfigs.betaSettingsOverrides).toEqual({ track_recording_density: '3' });
    fireEvent.click(screen.getByText('Clear persisted overrides'));
    await settle();
    expect(run.state.remoteConfigs.betaSettingsOverrides).toEqual({});
    // The row still reads as checked although its override was cleared, since it draws from a
    // table kept for the run.
    const maps = screen.getByRole('checkbox', { name: 'Maps from dev' });
    expect(maps.getAttribute('aria-checked')).toBe('true');
  });
});

describe('scripts that came over the air', () => {
  const { staging } = deploymentKeysOf(AppIdentifierType.Tovric, 'android');

  it('are named by release, label and environment', async () => {
    expect([getScriptUpdateLabel(run.state), getScriptUpdateEnvironment(run.state, 'android')]).toEqual([
      null,
      null,
    ]);
    run.phone.scripted.scriptPackage = {
      appVersion: '4.2.0',
      label: 'r12',
      deploymentKey: staging,
      packageHash: 'h',
    };
    // The scripted package reaches the store only through this thunk, which is why both selectors
    // give null before it.
    await run.store.dispatch(getScriptUpdatePackage());
    expect(getScriptUpdateLabel(run.state)).toBe('4.2.0 \u2013 r12');
    expect(getScriptUpdateEnvironment(run.state, 'android')).toBe('staging');
    // The staging key belongs to Android, so looking it up among the iOS keys finds no
    // environment.
    expect(getScriptUpdateEnvironment(run.state, 'ios')).toBeNull();
  });

  it('are taken from the deployment that is asked for, and a failure stays on record', async () => {
    const { sync } = run.phone.platform.scriptUpdater;
    await act(() => run.store.dispatch(syncAndInstallScriptUpdate(true)));
    expect(vi.mocked(sync).mock.lastCall?.[0]).toBe(staging);
    // Rejects one call only. The thunk has to catch it, or the awaited dispatch below would throw
    // before the state is checked.
    vi.mocked(sync).mockRejectedValueOnce('No way');
    await act(() => run.store.dispatch(syncAndInstallScriptUpdate()));
    expect(getScriptUpdateState(run.state)).toMatchObject({ isLoading: false, error: 'No way' });
  });

  it('have keys of their own in one edition', () => {
    const keys = Object.values(AppIdentifierType).map(
      (edition) => deploymentKeysOf(edition, 'ios').production,
    );
    // A set drops duplicates, so a size of 2 means that the editions have just two different
    // production keys between them.
    expect(new Set(keys).size).toBe(2);
  });
});
