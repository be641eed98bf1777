/*
 * Opens the showcase that is picked when both flags are set and goes through two of its stories by
 * their names in the list: one for the data it draws, one for a dialog whose entered value must
 * come back to the story.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeAll, expect, test } from 'vitest';
import { showcaseOf } from '@/app/shell/rootComponent';
import { setLocale } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
// The test fetches them within itself, where the seconds that a busy machine needs for it would count.
import './screens/newTarq';

beforeAll(async () => {
  installPlatform(createTestPlatform().platform);
  await setLocale('en');
});

const open = async (story: string) => {
  // Waits for the list to be drawn. The async act around the click then lets promises that it
  // starts, such as the loading of the story, move on before the test does.
  const entry = await screen.findByText(story);
  await act(async () => fireEvent.click(entry));
};
const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));

test('the showcase of the screens stands before that of the controls, and plays their data', async () => {
  const Showcase = (await showcaseOf({ screens: true, controls: true })!()).default;
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 47, left: 0, right: 0, bottom: 34 }}>
      <Showcase />
    </SafeAreaInsetsContext.Provider>,
  );
  await open('HomeNoActiveTarqReports');
  const chips = await screen.findAllByText(/^(NOT COMPLETE|ERROR|UPLOADING|SENT.*)$/);
  // The pattern cuts from the first blank that a digit follows, so "SENT 12 May" would compare as
  // "SENT". The order of the chips is part of what is checked.
  expect(chips.map(({ textContent }) => textContent?.replace(/ \d.*/, ''))).toEqual([
    'NOT COMPLETE',
    'ERROR',
    'NOT COMPLETE',
    'UPLOADING',
    'ERROR',
    'SENT',
  ]);

  // The list stays mounted while a story is shown, so the next one can be opened without going
  // back.
  await open('HinEntryModal');
  await screen.findByText('hin:');
  await press('Show HinEntry Modal Page');
  fireEvent.change(screen.getByLabelText(/^HIN/), { target: { value: 'FR-ABC12345' } });
  await press('Next');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.getByText('hin: FR-ABC12345')).toBeTruthy();
  expect(screen.getByText('action: onHinChanged with FR-ABC12345')).toBeTruthy();
});
