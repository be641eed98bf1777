/*
 * Walks through the connection guide as a user would, on a scripted phone with a clock that the
 * tests move. A case draws the guide, presses buttons by their names and reads the heading and the
 * buttons that are left. The phone's network, system and permission are changed between the steps,
 * and time has to be moved on before a waiting step shows its result.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { device } from '../../registry/testing/deviceCloud';
import { startMirroring } from '../mirroring';
import { MfdConnectGuide } from './MfdConnectGuide';

const helm = { ...device('helm', 'Helm'), serial_number: '7' };
const mfd = { ...helm, properties: { ...helm.properties, ssid: 'Helm-21', passphrase: 'starboard' } };

let run: Run;
/**
 * One mock serves all cases, so it is cleared before each, and a count holds for its own case.
 */
const onCancel = vi.fn();
beforeEach(async () => {
  run = await Run.start();
  Object.assign(run.phone.scripted, { wifi: 'Marina', wifiAddress: '10.0.0.5' });
  run.store.dispatch(startMirroring());
  onCancel.mockClear();
});
afterEach(() => run.end());

/**
 * Moving the clock inside act lets React draw what the timers and promises have changed. Even 0
 * milliseconds is of use: promises that are ready settle.
 */
const later = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const draw = async (isConnectedToWifi = false, hideContactSupport = false) => {
  const rest = { onCancel, onNavigateToCustomerSupport: () => {}, hideContactSupport };
  drawOnPhone(run, <MfdConnectGuide mfd={mfd} isConnectedToWifi={isConnectedToWifi} {...rest} />);
  await later(0);
};
const press = async (name: string, milliseconds = 0) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await later(milliseconds);
};
/**
 * Throws unless there is exactly one heading, so it also proves that no two screens overlap.
 */
const title = () => screen.getByRole('heading').textContent;
const buttons = () => screen.queryAllByRole('button').map((button) => button.textContent);
/** The user goes to the system's settings, and comes back on a network. */
const visitSettings = async (wifi: string) => {
  // The state is set before the listeners hear of it, so one that reads the phone at once finds
  // the new value.
  const turn = (isActive: boolean) => {
    run.phone.scripted.isActive = isActive;
    run.phone.heard.appState.tell(isActive);
  };
  act(() => turn(false));
  run.phone.scripted.wifi = wifi;
  act(() => turn(true));
  // As long as the screen waits before it reads the network; any shorter, and the check would
  // still be going on.
  await later(3000);
};

it('leads to the unit’s Wi-Fi, by hand where it has to be, and then looks for the unit', async () => {
  await draw();
  expect(title()).toContain('Helm');
  await press('Connect');
  // Kept for later: joining and finding share one title, so the same text shows further down that
  // the search has begun.
  const busy = title();
  await later(15_000);
  expect([title(), buttons()]).toEqual([
    'We could not connect to Helm-21',
    ['Retry', 'Close', 'Connect manually', 'Help'],
  ]);

  await press('Connect manually');
  // Back on the wrong network, 'Marina' isn't equal to 'Helm-21', and the check ends in the error.
  await visitSettings('Marina');
  expect(title()).toBe('Connection error');
  await press('Retry');
  expect(title()).toBe('Connect manually');
  await visitSettings('Helm-21');
  expect(title()).toBe(busy);
  await later(15_000);
  expect(title()).toBe('We could not find Helm on the active network');
  await press('Close');
  expect(onCancel).toHaveBeenCalledOnce();
});

it('begins with the search on the unit’s Wi-Fi, and hides the support where there is none', async () => {
  await draw(true, true);
  await later(15_000);
  // 'Connect manually' is missing because the search has failed rather than the Wi-Fi, and 'Help'
  // because the support is hidden.
  expect(buttons()).toEqual(['Retry', 'Close']);
});

it('stays until an iPhone’s user lets it use the local network', async () => {
  Object.assign(run.phone.scripted, { os: 'ios', mayUseLocalNetwork: false });
  await draw(true);
  await later(15_000);
  expect(title()).toBe('Allow the local network');
  // A return without the permission must change nothing.
  await visitSettings('Helm-21');
  expect(title()).toBe('Allow the local network');
  run.phone.scripted.mayUseLocalNetwork = true;
  await visitSettings('Helm-21');
  expect(title()).not.toBe('Allow the local network');
});
