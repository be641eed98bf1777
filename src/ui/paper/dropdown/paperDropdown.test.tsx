import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { PaperDropdown } from './PaperDropdown';

beforeEach(async () => {
  await setLocale('en');
  vi.useFakeTimers();
});

const options = [
  { value: { days: 1 }, label: 'Day' },
  { value: { days: 7 }, label: 'Week' },
];

test('shows its value, reports another one, and opens nothing while disabled', async () => {
  const onChange = vi.fn();
  const field = (disabled = false) => (
    <PaperDropdown label="Every" value={options[1]?.value} {...{ options, onChange, disabled }} />
  );
  const open = async () => {
    fireEvent.click(screen.getByRole('button', { name: 'Every, Week' }));
    // The field is measured before its list is drawn.
    await act(() => vi.advanceTimersByTimeAsync(20));
  };
  const { rerender } = render(field());
  await open();
  fireEvent.click(screen.getByRole('radio', { name: 'Week', checked: true }));
  expect([onChange.mock.calls, screen.queryAllByRole('radio')]).toEqual([[], []]);
  await open();
  fireEvent.click(screen.getByRole('radio', { name: 'Day' }));
  expect(onChange.mock.calls).toEqual([[options[0]?.value]]);

  rerender(field(true));
  await open();
  expect(screen.queryAllByRole('radio')).toEqual([]);
});
