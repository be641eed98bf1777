/*
 * Renders the accordion, the banner, the window and the snackbar into a DOM and drives them with
 * clicks, fake time and layouts reported by hand. A new test platform and fake timers are set up
 * before each test, and the keyboard test speaks to the window through that platform. The
 * components leave their state to an owner in several places, so the tests play that owner, by
 * rendering again or through a small component with state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { Text } from 'react-native';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { gorlinLightTheme } from '@/design';
import { passTime } from '@/design/testing/fingers';
import { layOut } from '@/design/testing/layOut';
import { setLocale } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { createTestPlatform, type TestPlatform } from '@/platform/testing/testPlatform';
import { composeTheme } from '../theme/composedTheme';
import { PaperProvider } from '../theme/PaperProvider';
import { PaperAccordion } from './PaperAccordion';
import { PaperBanner, type PaperBannerProps } from './PaperBanner';
import { PaperModal, type PaperModalProps } from './PaperModal';
import { PaperSnackbar } from './PaperSnackbar';

let phone: TestPlatform;
// The locale is fixed because the close button is found by its English name. Waiting for it ends
// before the fake timers take over.
beforeEach(async () => {
  phone = createTestPlatform();
  installPlatform(phone.platform);
  await setLocale('en');
  vi.useFakeTimers();
});

const theme = composeTheme(gorlinLightTheme);
/**
 * For the accordion, the snackbar and the banner's long test. The window tests render without the
 * provider.
 */
const inApplication = (children: ReactNode) =>
  render(<PaperProvider theme={theme}>{children}</PaperProvider>);

describe('window', () => {
  // Visible unless `props` say otherwise, since they are spread last.
  const shown = (props: Partial<PaperModalProps> = {}) =>
    render(
      <PaperModal visible {...props}>
        <Text>Turn on the anchor alarm</Text>
      </PaperModal>,
    );
  const content = () => screen.queryByText('Turn on the anchor alarm');
  // The backdrop has no text and no button role to find it by, so it is picked by its opacity.
  // Another opacity in the window's styles has to be changed here too.
  const pressBeside = () => {
    const parts = [...document.querySelectorAll('[tabindex]')];
    fireEvent.click(parts.find((part) => getComputedStyle(part).opacity === '0.5')!);
  };

  // The content is still there after the click because `visible` is still true. It goes with the
  // second rendering, where the owner passes false.
  test('its button and the press beside it ask the owner to close it; it stays until then', () => {
    const onClose = vi.fn();
    const { rerender } = shown({ onClose });
    fireEvent.click(screen.getByRole('button', { name: 'Close' }));
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(content()).not.toBeNull();
    rerender(<PaperModal visible={false} />);
    expect(content()).toBeNull();
  });

  // The second rendering brings the default close button back but has no `onClose`, so the press
  // has nothing to call and must not throw.
  test('without a close button, a press beside it closes, and does nothing without a handler', () => {
    const onClose = vi.fn();
    const { rerender } = shown({ onClose, showCloseButton: false });
    expect(screen.queryByRole('button')).toBeNull();
    pressBeside();
    expect(onClose).toHaveBeenCalledTimes(1);
    rerender(
      <PaperModal visible>
        <Text>Turn on the anchor alarm</Text>
      </PaperModal>,
    );
    pressBeside();
    expect(content()).not.toBeNull();
  });

  // Both messages come from outside React, so they are wrapped in `act` to have the new padding in
  // place before it is read.
  test('it makes room for the keyboard', () => {
    shown();
    // Walks up from the text and collects the bottom paddings above zero. An unset one parses to
    // `NaN`, which fails the comparison and drops out. A single entry of 300px therefore also
    // proves that the room isn't made twice on the way up.
    const room = () => {
      const rooms: string[] = [];
      for (let around = content()?.parentElement; around; around = around.parentElement) {
        rooms.push(getComputedStyle(around).paddingBottom);
      }
      return rooms.filter((padding) => Number.parseInt(padding, 10) > 0);
    };
    const rooms = [room()];
    act(() => phone.heard.keyboardShown.tell(500));
    rooms.push(room());
    act(() => phone.heard.keyboardHidden.tell());
    rooms.push(room());
    expect(rooms).toEqual([[], ['300px'], []]);
  });
});

describe('banner', () => {
  // The first action hides the banner and the second ignores the function it gets, so one banner
  // covers both outcomes.
  const banner = (props: Partial<PaperBannerProps> = {}) => (
    <PaperBanner
      description="Tell us your weather"
      firstActionLabel="Dismiss"
      secondActionLabel="Set weather"
      onFirstActionPress={(hide) => hide()}
      onSecondActionPress={() => {}}
      {...props}
    />
  );
  const message = () => screen.queryByText('Tell us your weather');

  // The default delay is 1500 ms: nothing is there at 1499, and by 2499 the banner is in the tree,
  // waiting for its height. No layout happens by itself here, so `layOut` reports one and moves it
  // on to being shown. The second action leaves it there for five seconds. The first starts the
  // way out, and the five seconds after it are enough for that animation to end and the banner to
  // leave the tree.
  test('comes after a moment, stays until an action hides it, and does not come back', async () => {
    inApplication(banner({ testID: 'banner' }));
    await passTime(1499);
    expect(message()).toBeNull();
    await passTime(1000);
    layOut(screen.getByTestId('banner'), 390);
    await passTime(1000);
    fireEvent.click(screen.getByRole('button', { name: 'Set weather' }));
    await passTime(5000);
    expect(message()).not.toBeNull();
    fireEvent.click(screen.getByRole('button', { name: 'Dismiss' }));
    await passTime(5000);
    expect(message()).toBeNull();
  });

  // It is unmounted before the 1500 ms are over, so the timer is still pending and the effect's
  // cleanup has to clear it.
  test('leaves no timer when its screen goes first', () => {
    const { unmount } = render(banner());
    unmount();
    expect(vi.getTimerCount()).toBe(0);
  });
});

/**
 * An owner that keeps `expanded` itself, so the accordion runs in its controlled form.
 */
const Lights = () => {
  const [expanded, setExpanded] = useState(false);
  return (
    <PaperAccordion title="Lights" expanded={expanded} onPress={() => setExpanded(!expanded)}>
      <Text>Red over green</Text>
    </PaperAccordion>
  );
};

test('a section opens and closes as its owner says', () => {
  inApplication(<Lights />);
  // Each round looks first and clicks afterwards, so the entries are the states after no click,
  // one click and two clicks: closed, open, closed.
  const isOpen = [0, 1, 2].map(() => {
    const found = screen.queryByText('Red over green') !== null;
    fireEvent.click(screen.getByRole('button'));
    return found;
  });
  expect(isOpen).toEqual([false, true, false]);
});

// After 3000 ms the duration of 4000 isn't over, and after 5000 it is. The owner here never takes
// `visible` back, which is why the action can still be pressed after `onDismiss` was called.
test('a snackbar offers its action and goes by itself', async () => {
  const onPress = vi.fn();
  const onDismiss = vi.fn();
  const message = 'Route saved';
  inApplication(
    <PaperSnackbar visible duration={4000} onDismiss={onDismiss} action={{ label: 'Open', onPress }}>
      {message}
    </PaperSnackbar>,
  );
  await passTime(3000);
  screen.getByText(message);
  expect(onDismiss).not.toHaveBeenCalled();
  await passTime(2000);
  expect(onDismiss).toHaveBeenCalledTimes(1);
  fireEvent.click(screen.getByRole('button', { name: 'Open' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
