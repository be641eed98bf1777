import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { gorlinLightTheme } from '@/design';
import { setLocale } from '@/i18n/texts';
import { getGorlinNavigationBar } from './navigationBar';

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

it.each([
  ['Back', { backButton: true, title: 'Tides' }, 'Tides'],
  ['Close', { backButton: true, closeButton: true, title: 'Tides' }, undefined],
])('leaves the screen by "%s" with %j', async (label, options, title) => {
  await setLocale('en');
  const goBack = vi.fn();
  const { header } = getGorlinNavigationBar(gorlinLightTheme, options, { goBack });
  render(<SafeAreaInsetsContext value={NO_INSETS}>{header?.()}</SafeAreaInsetsContext>);
  fireEvent.click(screen.getByRole('button', { name: label }));
  expect(goBack).toHaveBeenCalledOnce();
  expect(screen.queryByRole('heading')?.textContent).toBe(title);
});
