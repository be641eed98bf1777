/*
 * Checks how a theme reaches components: through the context hook, the picture style and the two
 * wrappers. Counting mocks record drawings and the making of styles, since extra work wouldn't
 * show in the output.
 */
import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { useGorlinTheme } from './GorlinThemeContext';
import { GorlinThemeProvider } from './GorlinThemeProvider';
import { gorlinNightTheme } from './themes';
import type { GorlinThemeType } from './themeType';
import { usePictureStyle } from './usePictureStyle';
import { type ThemeProp, withTheme } from './withTheme';
import { type WithGorlinStylesType, withThemedStyles } from './withThemedStyles';

const drawn = vi.fn();
const Reader = () => {
  const { theme } = useGorlinTheme();
  drawn(theme.type);
  return null;
};
/**
 * One element for all renders: React skips an element that is identical to the last one, so only a
 * change of context can draw Reader again.
 */
const reader = <Reader />;

test('a change of the theme draws once, in the new theme; the same theme again draws nothing', () => {
  drawn.mockClear();
  const types: (GorlinThemeType | undefined)[] = ['light', 'dark', 'dark', 'night', undefined];
  const { rerender } = render(reader);
  for (const type of types) rerender(<GorlinThemeProvider themeType={type}>{reader}</GorlinThemeProvider>);
  // Six renders, five drawings: the first 'light' is without a provider, the second comes from
  // mounting anew inside one, the repeated 'dark' draws nothing, and undefined ends in 'light'.
  expect(drawn.mock.calls.flat()).toEqual(['light', 'light', 'dark', 'night', 'light']);
});

const Photo = () => <Text style={usePictureStyle()}>photo</Text>;

test('a photo is as it is by day, and dim at night', () => {
  const opacityIn = (themeType: GorlinThemeType) => {
    const { unmount } = render(
      <GorlinThemeProvider themeType={themeType}>
        <Photo />
      </GorlinThemeProvider>,
    );
    const { opacity } = getComputedStyle(screen.getByText('photo'));
    unmount();
    // A style without an opacity counts as fully opaque.
    return Number(opacity || 1);
  };
  expect(opacityIn('light')).toBe(1);
  expect(opacityIn('night')).toBeLessThan(0.6);
});

test('the wrappers pass all properties on and make styles once for each theme', () => {
  const createStyles = vi.fn(({ gorlinChips }: ThemeProp['theme']) => ({
    title: { color: gorlinChips.UI1Default.on },
  }));
  const title = vi.fn();
  const Title = withThemedStyles(createStyles)(
    ({ text, styles }: { text: string } & WithGorlinStylesType<ReturnType<typeof createStyles>>) => {
      title();
      return <Text style={styles.title}>{text}</Text>;
    },
  );
  const Type = withTheme(({ prefix, theme }: { prefix: string } & ThemeProp) => (
    <Text>{`${prefix} ${theme.type}`}</Text>
  ));
  const shown = (type: GorlinThemeType) => (
    <GorlinThemeProvider themeType={type}>
      <Title text="one" />
      <Title text="two" />
      <Type prefix="in" />
      <Type prefix="given" theme={gorlinNightTheme} />
    </GorlinThemeProvider>
  );

  const { rerender } = render(shown('light'));
  rerender(shown('light'));
  // Both titles were drawn by the first render; the same theme and texts again add nothing.
  expect(title).toHaveBeenCalledTimes(2);
  rerender(shown('dark'));
  rerender(shown('light'));
  // Once for light and once for dark: the return to light finds its styles kept.
  expect(createStyles).toHaveBeenCalledTimes(2);
  screen.getByText('in light');
  // A theme given as a property wins over the provided one; getByText throws if the text isn't
  // there.
  screen.getByText('given night');
});
