import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { PaperSettingItems, type PaperSettingItemsProps } from './PaperSettingItems';

beforeEach(() => {
  vi.useFakeTimers();
});

const shown = (props: Partial<PaperSettingItemsProps<string>> = {}) => (
  <PaperSettingItems
    title="Speed"
    items={['knots', 'km/h']}
    rawItems={['kn', 'kmh']}
    onChange={() => {}}
    testID="SPEED"
    {...props}
  />
);
const chosen = () =>
  screen
    .getAllByRole('button')
    .filter((option) => option.getAttribute('aria-pressed') === 'true')
    .map(({ textContent }) => textContent);
const press = (label: string) => fireEvent.click(screen.getByTestId(`SPEED_${label}`));

test('values come in and go out, labels are what is shown', () => {
  const onChange = vi.fn();
  const { rerender } = render(shown({ value: 'kmh', onChange }));
  press('knots');
  expect([onChange.mock.calls, chosen()]).toEqual([[['kn']], ['KM/H']]);
  rerender(shown({ value: 'kn', onChange }));
  expect(chosen()).toEqual(['KNOTS']);
  screen.getByTestId('SPEED');
});

test.each([
  [{ value: 'mph' }, []],
  [{ value: 'mph', defaultOption: 'kn' }, ['KNOTS']],
])('with an unknown value, %o, it keeps the choice itself', (props, first) => {
  const onChange = vi.fn(() => expect(chosen()).toEqual(['KM/H']));
  render(shown({ ...props, onChange }));
  expect(chosen()).toEqual(first);
  press('km/h');
  expect(onChange.mock.calls).toEqual([['kmh']]);
});

test('disabled, it shows its choice and takes no presses', () => {
  const onChange = vi.fn();
  render(shown({ value: 'kn', disabled: true, onChange }));
  press('km/h');
  expect([onChange.mock.calls, chosen()]).toEqual([[], ['KNOTS']]);
});
