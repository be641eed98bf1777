/*
 * Checks the toast, the info box and the badge through what ends up in the DOM: which presses
 * reach which callback, what is handed to the platform to be spoken, and the computed colours.
 * Speech and app state come from the shared platform object, so tests that use them clear its
 * mocks first and put replaced methods back afterwards.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { describe, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { platform } from '@/platform';
import { writtenColor } from '../testing/writtenColor';
import { GorlinThemeProvider } from '../theme/GorlinThemeProvider';
import { gorlinLightTheme, gorlinNightTheme } from '../theme/themes';
import { GorlinBadge } from './GorlinBadge';
import { GorlinInfoBox } from './GorlinInfoBox';
import { GorlinToast } from './GorlinToast';

/**
 * What is rendered without a theme provider is compared with the light theme.
 */
const { gorlinChips } = gorlinLightTheme;

describe('toast', () => {
  // The button lies within the pressable card in both layouts. If its press also reached the card,
  // a second "open" would be recorded.
  test.each([false, true])('the card and its button are pressed apart, withButton: %s', (withButton) => {
    const calls: string[] = [];
    render(
      <GorlinToast
        label="Anchor alarm"
        actionText="Dismiss"
        withButton={withButton}
        onAction={() => calls.push('open')}
        onClose={() => calls.push('dismiss')}
      />,
    );
    fireEvent.click(screen.getByText('Anchor alarm'));
    fireEvent.click(screen.getByRole('button', { name: 'Dismiss' }));
    expect(calls).toEqual(['open', 'dismiss']);
  });

  test('without a text there is no button, and no line above it', () => {
    const { container } = render(<GorlinToast label="Saved" withButton onAction={vi.fn()} />);
    expect(screen.queryByRole('button')).toBeNull();
    // The divider is looked for by its computed height of one pixel, the only trace it leaves in
    // the DOM.
    const lines = [...container.querySelectorAll('*')].filter(
      (part) => getComputedStyle(part).height === '1px',
    );
    expect(lines).toEqual([]);
  });

  test('it is read aloud as it comes, and only an alarm cuts short what is being said', () => {
    // The mock is shared, so calls left by earlier tests would otherwise be counted here.
    const say = vi.mocked(platform().say).mockClear();
    const { rerender } = render(<GorlinToast label="Saved" color="positive" />);
    // A new onClose renders the toast again but changes neither the joined text nor the urgency,
    // so nothing is said: four renders give three calls.
    rerender(<GorlinToast label="Saved" color="positive" onClose={vi.fn()} />);
    rerender(<GorlinToast label="Anchor alarm" secondaryText="You drift" color="negative" />);
    rerender(<GorlinToast label="Poor GPS signal" color="warning" />);
    expect(say.mock.calls).toEqual([
      ['Saved', false],
      ['Anchor alarm. You drift', true],
      ['Poor GPS signal', false],
    ]);
  });

  test('what comes while the phone is locked is read aloud once its user is back, if it still stands', () => {
    const { say, appState } = platform();
    vi.mocked(say).mockClear();
    const isActive = vi.spyOn(appState, 'isActive').mockReturnValue(false);
    // Stands in for the app's list of subscribers. The returned function takes a listener off
    // again, as the effect's cleanup needs.
    const listeners = new Set<(isActive: boolean) => void>();
    const subscribe = vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    });
    // Two separate renders, so that the first toast can go while the second stays. Its cleanup
    // unsubscribes it, and its text is never said.
    const { unmount } = render(<GorlinToast label="Poor GPS signal" color="warning" />);
    render(<GorlinToast label="Anchor alarm" color="negative" />);
    unmount();
    expect(say).not.toHaveBeenCalled();
    isActive.mockReturnValue(true);
    // Each listener is called twice, as if the app came to the front two times. The alarm must
    // still be said once, because the hook marks it as done before speaking.
    for (const listener of [...listeners, ...listeners]) listener(true);
    expect(vi.mocked(say).mock.calls).toEqual([['Anchor alarm', true]]);
    isActive.mockRestore();
    subscribe.mockRestore();
  });

  test('a card that leads somewhere can be closed without a word for it', async () => {
    // The cross has no visible text. Its name comes from the translated texts, so the language has
    // to be set before "Close" can be found.
    await setLocale('en');
    const calls: string[] = [];
    render(
      <GorlinToast label="Check" onAction={() => calls.push('open')} onClose={() => calls.push('close')} />,
    );
    fireEvent.click(screen.getByRole('button', { name: 'Close' }));
    expect(calls).toEqual(['close']);
  });
});

// The first row relies on the default colour, "info". The last passes a red ground that the box
// must overrule with its own.
test.each<[ComponentProps<typeof GorlinInfoBox>, surface: string]>([
  [{}, gorlinChips.InfoDefault.surface],
  [{ color: 'warning' }, gorlinChips.WarningTranslucentDefault.surface],
  [{ color: 'ui', containerStyle: { backgroundColor: 'red' } }, gorlinChips.UITranslucentDefault.surface],
])('an info box of %o has the ground of its meaning', (props, surface) => {
  const { container } = render(<GorlinInfoBox title="No internet" {...props} />);
  expect(getComputedStyle(container.firstElementChild!).backgroundColor).toBe(writtenColor(surface));
});

describe('badge', () => {
  // Zero is falsy, so a badge that tested its count instead of its variant would lose the figure.
  test('it shows a count of nothing too', () => {
    const { container } = render(<GorlinBadge variant="number" count={0} />);
    expect(container.textContent).toBe('0');
  });

  // By day a warning takes the ink of UI1Default and the other colours that of UIInvertedDefault.
  // At night all take the latter, so the warning appears under both themes.
  test.each([
    { theme: gorlinLightTheme, color: 'warning', ink: gorlinLightTheme.gorlinChips.UI1Default.on },
    { theme: gorlinLightTheme, color: 'negative', ink: gorlinLightTheme.gorlinChips.UIInvertedDefault.on },
    { theme: gorlinNightTheme, color: 'warning', ink: gorlinNightTheme.gorlinChips.UIInvertedDefault.on },
  ] as const)('$theme.type, $color: its count can be read', ({ theme, color, ink }) => {
    render(
      <GorlinThemeProvider themeType={theme.type}>
        <GorlinBadge variant="number" color={color} count={7} />
      </GorlinThemeProvider>,
    );
    expect(getComputedStyle(screen.getByText('7')).color).toBe(writtenColor(ink));
  });
});
