/*
 * Checks what texts and pictures look like in the document, and which words of a text can be
 * pressed. Looks are read from computed styles or attributes, and expected colours go through
 * `writtenColor` so that both sides are written alike.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { PaperProvider } from 'react-native-paper';
import { expect, test, vi } from 'vitest';
import { writtenColor } from '../testing/writtenColor';
import { materialKitFonts } from '../theme/fonts';
import { GorlinThemeProvider } from '../theme/GorlinThemeProvider';
import { gorlinDarkTheme, gorlinLightTheme } from '../theme/themes';
import { GorlinSvg } from './GorlinSvg';
import { GorlinText } from './GorlinText';
import { TextVariant } from './TextVariant';

/**
 * The order matters to the tests below: face, size, letter spacing, colour. The text must occur
 * just once on the page, or `getByText` throws.
 */
const lookOf = (text: string) => {
  const { fontFamily, fontSize, letterSpacing, color } = getComputedStyle(screen.getByText(text));
  return [fontFamily, fontSize, letterSpacing, color];
};

test("the variant's face and size beat the caller's style, whose colour beats the given one", () => {
  render(
    <>
      <GorlinText>plain</GorlinText>
      <GorlinText
        variant={TextVariant.Separator}
        color="red"
        style={{ fontSize: 30, fontFamily: 'Arial', color: 'blue' }}
      >
        styled
      </GorlinText>
    </>,
  );
  // The plain text is drawn without a provider around it and is expected in the light theme, with
  // the default variant's 14 and 0.4.
  const { on } = gorlinLightTheme.gorlinChips.UI1Default;
  expect(lookOf('plain')).toEqual(['NotoSansDisplay-Regular', '14px', '0.4px', writtenColor(on)]);
  expect(lookOf('styled')).toEqual([
    'NotoSansDisplaySemiCondensed-Medium',
    '16px',
    '0.4px',
    writtenColor('blue'),
  ]);
});

test('text follows the theme', () => {
  // The same element goes into both renders, so its props can't cause the change: the theme has to
  // reach the memoised text by itself.
  const text = <GorlinText>plain</GorlinText>;
  const { rerender } = render(<GorlinThemeProvider themeType="light">{text}</GorlinThemeProvider>);
  rerender(<GorlinThemeProvider themeType="dark">{text}</GorlinThemeProvider>);
  expect(lookOf('plain')[3]).toBe(writtenColor(gorlinDarkTheme.gorlinChips.UI1Default.on));
});

test('only the marked words are a link, for fingers and for the keyboard', () => {
  const onLinkAction = vi.fn();
  // The line break inside the marks checks that a link may run over several lines.
  render(<GorlinText onLinkAction={onLinkAction}>{'Check <link>your\nWi-Fi</link> and retry'}</GorlinText>);
  const link = screen.getByRole('link');
  expect(link.textContent).toBe('your\nWi-Fi');
  expect(link.parentElement?.textContent).toBe('Check your\nWi-Fi and retry');
  // A click on the text around the link must not trigger its action.
  fireEvent.click(link.parentElement!);
  expect(onLinkAction).not.toHaveBeenCalled();
  fireEvent.click(link);
  fireEvent.keyDown(link, { key: 'Enter' });
  // One call from the click and one from the Enter key.
  expect(onLinkAction).toHaveBeenCalledTimes(2);
});

test('a picture takes its size and the colour of the theme in force, or black', () => {
  const picture = <GorlinSvg xmlSvgSrc='<svg viewBox="0 0 1 1"><path fill="currentColor" /></svg>' />;
  const lookOfPicture = () => {
    const svg = screen.getByTestId('gorlin-svg');
    return ['width', 'height', 'color'].map((name) => svg.getAttribute(name));
  };
  const { rerender } = render(picture);
  // No theme with chips surrounds the picture here, so the colour falls back to black.
  expect(lookOfPicture()).toEqual(['24', '24', 'black']);
  // Pictures read their theme from the material kit's provider, so the chips are handed over
  // through it.
  rerender(<PaperProvider theme={{ ...gorlinDarkTheme, fonts: materialKitFonts }}>{picture}</PaperProvider>);
  expect(lookOfPicture()).toEqual(['24', '24', gorlinDarkTheme.gorlinChips.UI1Default.on]);
});
