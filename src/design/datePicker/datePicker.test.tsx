import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { installPlatform } from '@/platform';
import { createTestPlatform, type TestPlatform } from '@/platform/testing/testPlatform';
import { dateText } from './dateText';
import { GorlinDatePicker } from './GorlinDatePicker';

const today = new Date(2026, 5, 9, 14, 5);
const wednesday = new Date(2026, 5, 3, 14, 5);

let phone: TestPlatform;
beforeEach(() => {
  vi.useFakeTimers({ now: today });
  phone = createTestPlatform();
  installPlatform(phone.platform);
});

const onChangeDate = vi.fn();
const show = (os: 'ios' | 'android') => {
  phone.scripted.os = os;
  onChangeDate.mockClear();
  render(
    <GorlinDatePicker primaryActionLabel="Done" secondaryActionLabel="Cancel" onChangeDate={onChangeDate} />,
  );
};
const openPicker = () => fireEvent.click(screen.getByRole('button', { name: /2026/ }));
const turnTo = (date?: Date) => act(() => phone.picker.given?.onChange(date));
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const field = () => screen.getByText(/2026/).textContent;

describe('date picker', () => {
  test('it starts from today, after which nothing can be picked', () => {
    show('android');
    expect([field(), phone.picker.given]).toEqual(['Jun 09, 2026', undefined]);
    openPicker();
    expect(phone.picker.given).toMatchObject({ mode: 'date', value: today, latest: today, locale: 'en-en' });
  });

  test('a dialog of the phone reports the date that it was left with, if any', () => {
    show('android');
    openPicker();
    turnTo();
    expect([field(), onChangeDate.mock.calls]).toEqual(['Jun 09, 2026', []]);
    openPicker();
    turnTo(wednesday);
    expect([field(), onChangeDate.mock.calls]).toEqual(['Jun 03, 2026', [[wednesday]]]);
  });

  test('a framed picker counts only when it is confirmed', () => {
    show('ios');
    openPicker();
    turnTo(wednesday);
    expect(phone.picker.given?.value).toEqual(wednesday);
    press('Cancel');
    expect([field(), onChangeDate.mock.calls]).toEqual(['Jun 09, 2026', []]);

    openPicker();
    expect(phone.picker.given?.value).toEqual(today);
    turnTo(wednesday);
    press('Done');
    expect([field(), onChangeDate.mock.calls]).toEqual(['Jun 03, 2026', [[wednesday]]]);
    expect(screen.queryByRole('button', { name: 'Done' })).toBeNull();
  });

  test('the Escape key leaves a framed picker, a press beside it does not', () => {
    show('ios');
    openPicker();
    turnTo(wednesday);
    const dialog = document.querySelector('[aria-modal]')!;
    fireEvent.click(dialog.querySelector('[tabindex="-1"]')!);
    expect(dialog.isConnected).toBe(true);
    // It has faded in. jsdom knows the event by its older name only.
    fireEvent(dialog.parentElement!.parentElement!, new Event('webkitAnimationEnd', { bubbles: true }));
    fireEvent.keyUp(dialog, { key: 'Escape' });
    expect([dialog.isConnected, field(), onChangeDate.mock.calls]).toEqual([false, 'Jun 09, 2026', []]);
  });
});

test.each([
  ['date', 'fr-FR', undefined, '09 juin 2026'],
  ['date', 'en-en', { month: 'short', day: 'numeric' }, 'Jun 9'],
  ['date', 'not a locale', { year: 'numeric' }, '2026'],
  ['time', 'fr-FR', { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' }, '14:05'],
] as const)('a %s in %s with %j', (mode, locale, options, expected) => {
  expect(dateText(today, mode, locale, options)).toBe(expected);
});
