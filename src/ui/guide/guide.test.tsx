/*
 * Renders the guide screen and the card into a DOM and checks what a user meets: the order, look
 * and test ids of buttons, which presses get through, and the lines around a title. The helpers
 * reduce a rendered page to short lists of strings, so that one comparison covers order and
 * content together. Each test renders afresh on a newly installed test platform.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { writtenColor } from '@/design/testing/writtenColor';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { lightTheme } from '../paper';
import { CardItem } from './CardItem';
import { ButtonStyleType, type GuideButton } from './guideButton';
import { TrollingMotorGuideScreen } from './TrollingMotorGuideScreen';

beforeEach(() => installPlatform(createTestPlatform().platform));

/**
 * The screen reads its insets from this context, and useSafeAreaInsets throws where no provider
 * supplies them.
 */
const onPhone = (screenful: ReactElement) =>
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 47, left: 0, right: 0, bottom: 34 }}>
      {screenful}
    </SafeAreaInsetsContext.Provider>,
  );

const { primary } = lightTheme.colors;
const buttons = () => screen.getAllByRole('button');
/**
 * Filled means the light theme's primary colour as background; other backgrounds count as plain.
 */
const isFilled = (button: HTMLElement) => getComputedStyle(button).backgroundColor === writtenColor(primary);
const looks = () =>
  buttons().map((button) => `${button.textContent} ${isFilled(button) ? 'filled' : 'plain'}`);

// Every button here is disabled and several named ones carry a contrary style, to show which of
// these wishes are honoured.
test('the listed buttons come first, without a gap for one that is left out, and each in its look', () => {
  const presses = vi.fn();
  const button = (text: string, style?: ButtonStyleType): GuideButton => ({
    text,
    style,
    disabled: true,
    onPress: () => presses(text),
  });
  const { primary: first, secondary, inverted } = ButtonStyleType;
  onPhone(
    <TrollingMotorGuideScreen
      title="Not found"
      buttons={[
        button('Retry', first),
        undefined,
        button('Help', secondary),
        button('Close'),
        button('Map', inverted),
      ]}
      primaryButton={button('Continue', secondary)}
      secondaryButton={button('Cancel', first)}
      tertiaryButton={button('Later', first)}
      quaternaryButton={button('Another way', first)}
    />,
  );
  // The roles win over the styles passed in: Continue asked for secondary and is filled, Cancel
  // asked for primary and is plain.
  expect(looks()).toEqual([
    ...['Retry filled', 'Help plain', 'Close plain', 'Map filled'],
    ...['Continue filled', 'Cancel plain', 'Later plain', 'Another way plain'],
  ]);
  // Only the three named buttons get an id. The primary one's also contains its text.
  expect(buttons().map(({ dataset }) => dataset.testid)).toEqual([
    ...[undefined, undefined, undefined, undefined],
    'TrollingMotorGuideScreen/PRIMARY_BUTTON_Continue',
    'TrollingMotorGuideScreen/SECONDARY_BUTTON',
    'TrollingMotorGuideScreen/TERTIARY_BUTTON',
    undefined,
  ]);
  // An unsteady hand presses twice.
  for (const each of buttons()) {
    fireEvent.click(each);
    fireEvent.click(each);
  }
  // Each name appears once despite two clicks, as repeated presses are held back. Retry, Help,
  // Close and Continue stay silent because they are disabled. Map gets through as its inverted
  // look ignores that, and the last three because GuideButtons doesn't hand disabled on for them.
  expect(presses.mock.calls.flat()).toEqual(['Map', 'Cancel', 'Later', 'Another way']);
});

test('the title has a line above it with and without a step, and an empty detail takes none', () => {
  const linesAround = (props: { step?: string; detailInfo?: string }) => {
    const { unmount } = onPhone(<TrollingMotorGuideScreen title="Connect" {...props} />);
    const lines = [...screen.getByRole('heading').parentElement!.children].map(
      ({ textContent }) => textContent,
    );
    // Unmounted before the next call, which would otherwise find two headings, and getByRole
    // accepts just one.
    unmount();
    return lines;
  };
  // The last, empty entry is the content's container, which is drawn even without children.
  expect(linesAround({ step: 'Step 1 of 3', detailInfo: 'Stay near.' })).toEqual([
    ...['Step 1 of 3', 'Connect', 'Stay near.', ''],
  ]);
  // The non-breaking space holds the line of the missing step, while the empty detail adds no
  // entry.
  expect(linesAround({ detailInfo: '' })).toEqual(['\u00a0', 'Connect', '']);
});

test('a card keeps its buttons in their looks, and names them after itself', () => {
  const onPress = vi.fn();
  const { inverted } = ButtonStyleType;
  const primaryButton = { text: 'Connect', onPress };
  const { rerender } = render(
    <CardItem
      title="Foredeck"
      testID="plotter"
      primaryButton={primaryButton}
      secondaryButton={{ text: 'More' }}
    />,
  );
  expect(looks()).toEqual(['Connect filled', 'More plain']);
  fireEvent.click(screen.getByTestId('plotter_Connect'));
  // Has neither title nor second button, and asks for the inverted look while disabled: the card
  // must turn that into primary for disabled to work.
  rerender(
    <CardItem testID="plotter" primaryButton={{ ...primaryButton, style: inverted, disabled: true }} />,
  );
  expect(looks()).toEqual(['Connect filled']);
  fireEvent.click(screen.getByTestId('plotter_Connect'));
  // The click before the rerender counts, the one on the disabled button doesn't.
  expect(onPress).toHaveBeenCalledTimes(1);
});
