import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform, type TestPlatform } from '@/platform/testing/testPlatform';
import { CodeReader } from './CodeReader';

let phone: TestPlatform;
beforeEach(async () => {
  phone = createTestPlatform();
  installPlatform(phone.platform);
  await setLocale('en');
});

test('without a camera the text of a code is typed', () => {
  phone.scripted.isEmulator = true;
  const onRead = vi.fn();
  render(<CodeReader round={0} onRead={onRead} />);
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  expect(onRead).not.toHaveBeenCalled();
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' WIFI:S:Helm;; ' } });
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  expect(onRead).toHaveBeenCalledWith('WIFI:S:Helm;;');
});

test('who has refused the camera is led to the settings, and reads on after allowing it there', async () => {
  render(<CodeReader round={0} onRead={() => {}} />);
  phone.scripted.permission = 'blocked';
  act(() => phone.codes.given?.onRefused());
  fireEvent.click(screen.getByRole('button', { name: 'Open settings' }));
  expect(phone.platform.links.openSettings).toHaveBeenCalled();

  await act(async () => phone.heard.appState.tell(true));
  expect(screen.queryByRole('button')).not.toBeNull();
  phone.scripted.permission = 'granted';
  await act(async () => phone.heard.appState.tell(true));
  expect(screen.queryByRole('button')).toBeNull();
});
