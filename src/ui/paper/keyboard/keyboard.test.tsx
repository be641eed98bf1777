/*
 * Checks how much room the scroll view leaves for the keyboard on each phone system. A test
 * platform is installed before rendering, since the view subscribes to the keyboard as it mounts,
 * and the test then plays the keyboard's events by hand. The padding of the outer frame is the
 * measure.
 */
import { act, render, screen } from '@testing-library/react';
import { Platform, Text } from 'react-native';
import { afterEach, expect, test } from 'vitest';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { PaperKeyboardAwareScrollView } from './PaperKeyboardAwareScrollView';

// `Platform` is one shared object, so the system set by a case would leak into the next test
// without this.
afterEach(() => {
  Object.assign(Platform, { OS: 'web' });
});

test.each([
  ['android', '300px'],
  // Lists make room there by themselves.
  ['ios', '0px'],
])('a form of an %s phone ends where the keyboard begins', (OS, room) => {
  Object.assign(Platform, { OS });
  const { platform, heard } = createTestPlatform();
  installPlatform(platform);
  const { container } = render(
    <PaperKeyboardAwareScrollView enableOnAndroid>
      <Text>Serial number</Text>
    </PaperKeyboardAwareScrollView>,
  );
  const form = container.firstElementChild!;
  // The event tells where the keyboard's top edge lies. An edge 300 above the window's foot makes
  // the covered height 300, which only Android turns into padding.
  act(() => heard.keyboardShown.tell(platform.keyboard.windowHeight() - 300));
  expect(form.contains(screen.getByText('Serial number'))).toBe(true);
  expect(getComputedStyle(form).paddingBottom).toBe(room);
  act(() => heard.keyboardHidden.tell());
  expect(getComputedStyle(form).paddingBottom).toBe('0px');
});
