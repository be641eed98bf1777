import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { dateTimePicker } from './browser';
import type { DateTimeMode } from './dateTimePicker';

const value = new Date(2026, 0, 31, 14, 5, 30);

const show = (mode: DateTimeMode) => {
  const onChange = vi.fn();
  render(
    <dateTimePicker.Picker
      mode={mode}
      value={value}
      latest={value}
      locale="en"
      label="Purchase"
      confirmLabel="Done"
      cancelLabel="Cancel"
      isOnDark={false}
      color="black"
      fontFamily="serif"
      onChange={onChange}
    />,
  );
  const field = screen.getByLabelText<HTMLInputElement>('Purchase');
  return { field, onChange, type: (text: string) => fireEvent.change(field, { target: { value: text } }) };
};

test.each([
  ['date', '2026-01-31', '2025-02-28', new Date(2025, 1, 28, 14, 5, 30)],
  ['time', '14:05', '07:09', new Date(2026, 0, 31, 7, 9, 30)],
] as const)('a picked %s changes nothing else of the moment', (mode, start, picked, expected) => {
  const { field, onChange, type } = show(mode);
  expect(field.value).toBe(start);
  type(picked);
  expect(onChange.mock.calls).toEqual([[expected]]);
});

test('the Escape key that closes the calendar leaves nothing else', () => {
  const { field } = show('date');
  const leave = vi.fn();
  document.addEventListener('keyup', leave);
  fireEvent.keyUp(field, { key: 'Escape' });
  expect(leave).not.toHaveBeenCalled();
  fireEvent.keyDown(field, { key: 'Escape' });
  fireEvent.keyUp(field, { key: 'Escape' });
  expect(leave).toHaveBeenCalledTimes(1);
  document.removeEventListener('keyup', leave);
});

test('what is no date yet, or too late, is not reported, and goes when the field is left', () => {
  const { field, onChange, type } = show('date');
  type('');
  type('2026-02-01');
  fireEvent.blur(field);
  expect([onChange.mock.calls, field.value]).toEqual([[], '2026-01-31']);
});
