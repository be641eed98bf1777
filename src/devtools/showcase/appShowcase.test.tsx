import { act, fireEvent, render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeAll, expect, test, vi } from 'vitest';
import { RootComponent } from '@/app/shell/rootComponent';
import { setLocale } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';

vi.hoisted(() => {
  process.env.EXPO_PUBLIC_DEVELOPER_SWITCHES = 'SHOW_GORLIN_SHOWCASE,SHOW_IN_BUILD_PACKAGE_SHOWCASE';
});

beforeAll(async () => {
  installPlatform(createTestPlatform().platform);
  await setLocale('en');
});

const open = async (story: string) => {
  await act(async () => fireEvent.click(screen.getByText(story)));
  await act(() => vi.dynamicImportSettled());
};
const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));

test('the showcase of the screens stands before that of the controls, and plays their data', async () => {
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 47, left: 0, right: 0, bottom: 34 }}>
      <Suspense>
        <RootComponent />
      </Suspense>
    </SafeAreaInsetsContext.Provider>,
  );
  await act(() => vi.dynamicImportSettled());

  await open('HomeNoActiveTarqReports');
  const chips = screen.getAllByText(/^(NOT COMPLETE|ERROR|UPLOADING|SENT.*)$/);
  expect(chips.map(({ textContent }) => textContent?.replace(/ \d.*/, ''))).toEqual([
    'NOT COMPLETE',
    'ERROR',
    'NOT COMPLETE',
    'UPLOADING',
    'ERROR',
    'SENT',
  ]);

  await open('HinEntryModal');
  await press('Show HinEntry Modal Page');
  fireEvent.change(screen.getByLabelText(/^HIN/), { target: { value: 'FR-ABC12345' } });
  await press('Next');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.getByText('hin: FR-ABC12345')).toBeTruthy();
  expect(screen.getByText('action: onHinChanged with FR-ABC12345')).toBeTruthy();
});
