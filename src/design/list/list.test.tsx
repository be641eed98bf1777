/*
 * Renders list rows, dividers, the middle part and the loading placeholder to the DOM and checks
 * them by computed style and by counted presses. Expected colours are taken from the same themes
 * that the components draw with, so a change of palette does not break the tests. Colours pass
 * through writtenColor before they are compared with what getComputedStyle returns. The row tests
 * come first, followed by one test for each of the smaller parts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { describe, expect, test, vi } from 'vitest';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { writtenColor } from '../testing/writtenColor';
import { GorlinThemeProvider } from '../theme/GorlinThemeProvider';
import { gorlinDarkTheme, gorlinLightTheme } from '../theme/themes';
import { GorlinDivider } from './GorlinDivider';
import { GorlinListItem } from './GorlinListItem';
import { GorlinListItemMiddle } from './GorlinListItemMiddle';
import { SkeletonPlaceholder } from './SkeletonPlaceholder';

const { UI1Default, UI1Pressed, UI1Disabled, InfoDefault } = gorlinLightTheme.gorlinChips;
const nothing = () => {};

// The table fixes which background wins. Disabled beats selected, and a containerColor beats
// disabled. Dragging beats the containerColor, but just for a row that has an onPress.
describe('list row', () => {
  test.each<[string, ComponentProps<typeof GorlinListItem>, string]>([
    ['plain', {}, UI1Default.surface],
    ['selected', { selectedVariant: 'info' }, UI1Pressed.surface],
    ['selected and disabled', { selectedVariant: 'info', disabled: true }, UI1Disabled.surface],
    ['in its own colour', { containerColor: '#123456', disabled: true }, '#123456'],
    ['dragged, but not pressable', { containerColor: '#123456', isOnHover: true }, '#123456'],
    ['dragged', { containerColor: '#123456', isOnHover: true, onPress: nothing }, UI1Pressed.surface],
  ])('%s, it has its background', (_name, props, color) => {
    const { container } = render(<GorlinListItem {...props} />);
    expect(getComputedStyle(container.firstElementChild!).backgroundColor).toBe(writtenColor(color));
  });

  // The medium size gives 72px. The content gives up its left padding because the bar, 8px wide
  // with a margin of 8px, fills the same 16px.
  test('a selected row begins with its bar, in place of the space there', () => {
    render(<GorlinListItem testID="row" selectedVariant="info" size="medium" />);
    const row = screen.getByTestId('row');
    const content = row.firstElementChild!;
    const bar = getComputedStyle(content.firstElementChild!);
    expect([getComputedStyle(row).height, getComputedStyle(content).paddingLeft]).toEqual(['72px', '0px']);
    expect([bar.width, bar.backgroundColor]).toEqual(['8px', writtenColor(InfoDefault.surface)]);
  });

  // The remove button sits inside the pressable row, so its events bubble through it. The counts
  // show that neither its click nor its Enter key is taken for a press on the row.
  test('the row and a control in it are pressed apart, and the control outlives a disabled row', () => {
    const onPress = vi.fn();
    const onRemove = vi.fn();
    const row = (disabled: boolean) => (
      <GorlinListItem
        middleComponent={<GorlinListItemMiddle title="Skagen" />}
        rightComponent={
          <GorlinIconButton iconName="cross" accessibilityLabel="Remove" onPress={() => onRemove()} />
        }
        disabled={disabled}
        onPress={onPress}
      />
    );
    // Row presses first, removals second.
    const calls = () => [onPress.mock.calls.length, onRemove.mock.calls.length];
    const { rerender } = render(row(false));
    fireEvent.click(screen.getByText('Skagen'));
    fireEvent.keyDown(screen.getByRole('link'), { key: 'Enter' });
    // One press from the click on the title and one from the Enter key on the row, which has the
    // role of a link.
    expect(calls()).toEqual([2, 0]);
    fireEvent.keyDown(screen.getByRole('button'), { key: 'Enter' });
    fireEvent.click(screen.getByRole('button', { name: 'Remove' }));
    // The bare keyDown on the button adds nothing to either count; the click adds the one removal.
    expect(calls()).toEqual([2, 1]);

    // The sum is worked out once, so from here on the clock stands still, one second ahead of the
    // presses above.
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
    rerender(row(true));
    fireEvent.click(screen.getByText('Skagen'));
    fireEvent.click(screen.getByRole('button', { name: 'Remove' }));
    // The click on the disabled row leaves its count at 2, while the button still works and goes
    // from 1 to 2.
    expect(calls()).toEqual([2, 2]);
  });

  test('dots and dividers follow the theme', () => {
    const themed = (type: 'light' | 'dark') => (
      <GorlinThemeProvider themeType={type}>
        <GorlinListItem testID="row" showNotification withDivider="left64" />
      </GorlinThemeProvider>
    );
    // Relies on the order of the row's children, content before divider, and on the dot being the
    // first aria-hidden element in the content.
    const look = () => {
      const [content, divider] = screen.getByTestId('row').children;
      const { marginLeft, backgroundColor } = getComputedStyle(divider!);
      return [getComputedStyle(content!.querySelector('[aria-hidden]')!).color, backgroundColor, marginLeft];
    };
    const { rerender } = render(themed('light'));
    // The same tree is drawn again with the other theme, so the dark round proves that mounted
    // rows change their colours, not just new ones.
    for (const { type, gorlinChips } of [gorlinLightTheme, gorlinDarkTheme]) {
      rerender(themed(type === 'dark' ? 'dark' : 'light'));
      const dot = writtenColor(gorlinChips.NegativeDefault.surface);
      expect(look()).toEqual([dot, writtenColor(gorlinChips.UI1Default.strokeOn), '64px']);
    }
  });
});

// Red loses to blue and the margin of 3 to the 16 of left16. The top margin of 5 has no rival and
// stays.
test("a divider's colour and margins beat the caller's style, which adds the rest", () => {
  const style = { backgroundColor: 'red', marginLeft: 3, marginTop: 5 };
  const { container } = render(<GorlinDivider style={style} color="blue" variant="left16" />);
  const { backgroundColor, marginLeft, marginTop } = getComputedStyle(container.firstElementChild!);
  expect([backgroundColor, marginLeft, marginTop]).toEqual([writtenColor('blue'), '16px', '5px']);
});

test('a disabled middle part dims its title and subtitle, unless they have colours of their own', () => {
  const props = { title: 'Skagen', subtitle: 'Harbour', tailLabel: '3 nm', disabled: true };
  const colors = () =>
    ['Skagen', 'Harbour', '3 nm'].map((text) => getComputedStyle(screen.getByText(text)).color);
  const { rerender } = render(<GorlinListItemMiddle {...props} />);
  const dimmed = writtenColor(UI1Disabled.subOn);
  // The tail label keeps its usual colour: disabled does not reach it.
  expect(colors()).toEqual([dimmed, dimmed, writtenColor(UI1Default.subOn)]);
  rerender(<GorlinListItemMiddle {...props} subtitleColor="blue" />);
  expect(colors()[1]).toBe(writtenColor('blue'));
});

// The outer view has a child and is left unpainted, hence the transparent background. The bar has
// none, so its red gives way to the placeholder's colour while its width stays.
test('a placeholder paints its innermost boxes, and a light passes over them again and again', async () => {
  vi.useFakeTimers();
  render(
    <SkeletonPlaceholder backgroundColor="#111111" highlightColor="#222222">
      <View testID="row">
        <View testID="bar" style={{ width: 80, backgroundColor: 'red' }} />
      </View>
    </SkeletonPlaceholder>,
  );
  const [row, bar] = ['row', 'bar'].map((id) => getComputedStyle(screen.getByTestId(id)));
  expect([row!.backgroundColor, bar!.backgroundColor, bar!.width]).toEqual([
    'rgba(0, 0, 0, 0)',
    writtenColor('#111111'),
    '80px',
  ]);
  // The light is the one child that the placeholder puts into the bar, so its transform tells how
  // far it has come.
  const lightAfter = async (time: number) => {
    await act(() => vi.advanceTimersByTimeAsync(time));
    return getComputedStyle(screen.getByTestId('bar').firstElementChild!).transform;
  };
  // The left side is awaited first, so the readings are taken at about 10,000 and 10,100 ms. With
  // 1400 ms a passage, seven are over by 9800 ms and the eighth is underway. A light that crossed
  // just once would rest at the same place in both.
  expect(await lightAfter(10_000)).not.toBe(await lightAfter(100));
});
