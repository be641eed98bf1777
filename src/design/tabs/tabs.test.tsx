/*
 * Checks that the tabs report presses by index, leave the selection to their owner, and look up
 * their labels when given a translator.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { i18n, setLocale } from '@/i18n/texts';
import { GorlinTabs } from './GorlinTabs';

test('the selected tab follows its owner, and every press tells the place of a tab', () => {
  const onChange = vi.fn();
  const tabs = (selectedIndex?: number) => (
    <GorlinTabs items={['Places', 'Routes']} selectedIndex={selectedIndex} onChange={onChange} />
  );
  // The texts of all tabs marked as selected, so that none or several would show up too.
  const selected = () =>
    screen.getAllByRole('tab').flatMap((tab) => (tab.ariaSelected === 'true' ? [tab.textContent] : []));
  const { rerender } = render(tabs());
  fireEvent.click(screen.getByText('Routes'));
  fireEvent.click(screen.getByText('Places'));
  expect(onChange.mock.calls).toEqual([[1], [0]]);
  // Both presses were reported, yet the first tab stays selected: the owner has passed no index.
  expect(selected()).toEqual(['Places']);
  rerender(tabs(1));
  expect(selected()).toEqual(['Routes']);
  // There are only two tabs, so index 7 selects none.
  rerender(tabs(7));
  expect(selected()).toEqual([]);
});

test('with the text lookup, the items are keys', async () => {
  await setLocale('en');
  render(<GorlinTabs items={['cancel']} I18n={i18n} onChange={() => {}} />);
  expect(screen.getByRole('tab').textContent).toBe('Cancel');
});
