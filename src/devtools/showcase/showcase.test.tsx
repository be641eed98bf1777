/*
 * Renders the listed stories and checks their ground colour and that no error is logged, then
 * drives the whole browser through one story, its knobs and its list of actions. The remaining
 * tests look at the knobs and the brand themes on their own. Before each test a new platform is
 * installed and the language is set to English.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from '@/design';
import { writtenColor } from '@/design/testing/writtenColor';
// A story fetches it within its test, where the seconds that a busy machine needs for it would count.
import '@/design/graph';
import { setLocale } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform, type TestPlatform } from '@/platform/testing/testPlatform';
import { appStories } from './appStories';
import { createKnobs } from './browser/knobs';
import { decorate } from './browser/story';
import { getGorlinThemeByType } from './decorators/brandThemes';
import { withThemeDecorator } from './decorators/withThemeDecorator';
import { designStories, screenStories } from './designStories';
import GorlinShowcaseUI from './GorlinShowcaseUI';

/**
 * Supplies fixed insets, so that whatever reads them from the context finds values without a
 * device.
 */
const onPhone = (screenful: ReactElement) => (
  <SafeAreaInsetsContext.Provider value={{ top: 47, left: 0, right: 0, bottom: 34 }}>
    {screenful}
  </SafeAreaInsetsContext.Provider>
);

let phone: TestPlatform;
beforeEach(async () => {
  // Made anew each time, so that the count of splash.hide calls belongs to one test.
  phone = createTestPlatform();
  installPlatform(phone.platform);
  await setLocale('en');
});

const GROUPS = [...designStories, ...screenStories, ...appStories];
const THEMES = [gorlinNightTheme, gorlinLightTheme, gorlinDarkTheme] as const;

test.each(GROUPS)('$name: its stories draw, the themes in turn', async (group) => {
  // The spy stays in place for the whole group and is checked once, after the last story has been
  // unmounted.
  const complaints = vi.spyOn(console, 'error');
  for (const [place, name] of group.stories.entries()) {
    // Places 0, 1, 2 and 3 get night, light, dark and night again. The remainder is always a valid
    // index, so the fallback only satisfies the type.
    const theme = THEMES[place % THEMES.length] ?? gorlinLightTheme;
    const draw = decorate(await group.load(name), [withThemeDecorator, ...group.decorators]);
    // This knob decides the theme. The light one passed to draw below does not, so the ground
    // shows that withThemeDecorator followed the knob.
    const knobs = createKnobs({ theme: theme.type });
    const story = <>{draw({ knobs, theme: gorlinLightTheme, action: () => () => {} })}</>;
    const { container, unmount } = render(onPhone(story));
    const ground = getComputedStyle(container.firstElementChild!).backgroundColor;
    expect(ground).toBe(writtenColor(theme.gorlinChips.Background.surface));
    unmount();
  }
  expect(complaints).not.toHaveBeenCalled();
});

describe('browser', () => {
  // Names such as 'Basic' occur in many groups, so the search begins at the group's own heading
  // and takes the first match from there on.
  const open = async (group: string, name: string) => {
    const list = screen.getByRole('heading', { name: group, hidden: true }).parentElement!;
    const entries = [...list.children];
    const heading = entries.findIndex(({ textContent }) => textContent === group);
    const entry = entries.slice(heading).find(({ textContent }) => textContent === name)!;
    await act(async () => fireEvent.click(entry.querySelector('[role=link]')!));
    // The click starts a dynamic import; without waiting for it the story might not be on the page
    // yet.
    await act(() => vi.dynamicImportSettled());
  };
  const knob = (name: string) => screen.getByRole('switch', { name });

  test('a story follows its knobs and reports what happens in it', async () => {
    render(onPhone(<GorlinShowcaseUI />));
    expect(phone.platform.splash.hide).toHaveBeenCalledTimes(1);
    await open('GorlinCheckbox', 'Basic');
    // A function, so that each check looks the box up as it is after the latest click.
    const box = () => screen.getByRole('checkbox', { name: 'wow' });
    fireEvent.click(knob('value'));
    expect(box().getAttribute('aria-checked')).toBe('true');
    fireEvent.click(box());
    expect(box().getAttribute('aria-checked')).toBe('false');

    // Once disabled, the box ignores the click, so the actions still hold only the one press from
    // before.
    fireEvent.click(knob('disabled'));
    fireEvent.click(box());
    fireEvent.click(screen.getByRole('tab', { name: 'Actions' }));
    expect(screen.getAllByText(/^checkbox pressed/).map(({ textContent }) => textContent)).toEqual([
      'checkbox pressed(false)',
    ]);
  });
});

test('one label is one knob, and each use of it says its own until somebody turns it', () => {
  const read = (values: Record<string, string>) => {
    const knobs = createKnobs(values);
    return { texts: [knobs.text('text', 'a'), knobs.text('text', 'b')], knobs: knobs.read().length };
  };
  expect(read({})).toEqual({ texts: ['a', 'b'], knobs: 1 });
  expect(read({ text: 'c' })).toEqual({ texts: ['c', 'c'], knobs: 1 });
});

test('an object keeps the kinds of its fields, whatever is written', () => {
  // 5 and null are not strings, so 'a' and '1' from the defaults take their places. The missing
  // disabled is filled in for both rows, although the default list has only one.
  const written = { buttons: [{ text: 5 }, { text: 'b' }], unit: { model: 'QZR', version: null } };
  const knobs = createKnobs(written);
  expect(knobs.list('buttons', [{ text: 'a', disabled: false }])).toEqual([
    { text: 'a', disabled: false },
    { text: 'b', disabled: false },
  ]);
  expect(knobs.object('unit', { model: '', version: '1' })).toEqual({ model: 'QZR', version: '1' });
});

test('the default brand has the themes of the application itself', () => {
  // toEqual compares contents, because the Tovric themes are built by spreading and are not the
  // same objects.
  for (const theme of THEMES) {
    expect(getGorlinThemeByType(theme.type, 'Tovric')).toEqual(theme);
  }
  // Without this the test would also pass if the brand were ignored.
  expect(getGorlinThemeByType('dark', 'Caldrin').gorlinChips).not.toEqual(gorlinDarkTheme.gorlinChips);
});
