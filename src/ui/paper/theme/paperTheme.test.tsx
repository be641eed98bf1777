import { act, render, screen } from '@testing-library/react';
import Color from 'color';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { GorlinThemeProvider, type GorlinThemeType } from '@/design';
import { writtenColor } from '@/design/testing/writtenColor';
import { useForceUpdateInterval } from '../helpers/useForceUpdateInterval';
import { usePrevious } from '../helpers/usePrevious';
import { darkTheme, lightTheme } from './paperThemes';
import { type ThemedStyles, withThemedStyles } from './withTheme';

test('styles follow the theme in force, and night looks like dark', () => {
  const createStyles = vi.fn(({ colors }: typeof lightTheme) => ({ title: { color: colors.primary } }));
  const Title = withThemedStyles(createStyles)(
    ({ theme, styles }: ThemedStyles<ReturnType<typeof createStyles>>) => (
      <Text style={styles.title}>{theme.type}</Text>
    ),
  );
  const shown = (type: GorlinThemeType) => (
    <GorlinThemeProvider themeType={type}>
      <Title />
    </GorlinThemeProvider>
  );
  const { rerender } = render(shown('light'));
  const colors = (['light', 'dark', 'night', 'light'] as const).map((type) => {
    rerender(shown(type));
    return getComputedStyle(screen.getByText(type)).color;
  });
  const [light, dark] = [lightTheme, darkTheme].map(({ colors: { primary } }) => writtenColor(primary));
  expect(colors).toEqual([light, dark, dark, light]);
  expect(createStyles).toHaveBeenCalledTimes(3);
});

test.each([lightTheme, darkTheme])('all that serves as text can be read, dark: $dark', ({ colors }) => {
  const ground = Color(colors.background);
  const texts = ['text', 'textSecondary', 'primary', 'accent', 'universalBlue', 'error'] as const;
  const faint = texts.filter((name) => {
    const color = Color(colors[name]);
    return ground.mix(color.alpha(1), color.alpha()).contrast(ground) < 4.5;
  });
  expect(faint).toEqual([]);
});

const Clock = ({ value }: { value: string }) => {
  useForceUpdateInterval(1000);
  return <Text>{`${usePrevious(value)} ${value} ${Math.round(performance.now() / 1000)}`}</Text>;
};

test('a control knows its last value and draws with the clock', () => {
  vi.useFakeTimers();
  const start = Math.round(performance.now() / 1000);
  const { rerender, container, unmount } = render(<Clock value="a" />);
  const texts = [container.textContent];
  rerender(<Clock value="b" />);
  texts.push(container.textContent);
  act(() => vi.advanceTimersByTime(1000));
  texts.push(container.textContent);
  expect(texts).toEqual([`undefined a ${start}`, `a b ${start}`, `b b ${start + 1}`]);
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});
