import { render, screen } from '@testing-library/react';
import { Pressable, Text, TextInput, View } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { TitleText } from '@/design';
import { platform } from '../platform';
import { leadTo, say } from './browser';

const shadows: ShadowRoot[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(platform(), 'leadTo').mockImplementation(leadTo);
  shadows.length = 0;
  const { attachShadow } = Element.prototype;
  vi.spyOn(Element.prototype, 'attachShadow').mockImplementation(function (this: Element, options) {
    const shadow = attachShadow.call(this, options);
    shadows.push(shadow);
    return shadow;
  });
  // jsdom lays nothing out.
  vi.spyOn(Element.prototype, 'getClientRects').mockImplementation(function (this: Element) {
    return Object.assign(this.closest('[hidden]') ? [] : [new DOMRect()], { item: () => null });
  });
});

const pass = () => vi.advanceTimersByTime(300);
const said = () =>
  shadows.map(({ host, textContent }) => `${host.getAttribute('aria-live')}: ${textContent}`);

test('leads to the title of a screen that has opened, and back to what opened it', () => {
  const draw = (isOpen: boolean) => (
    <>
      <View testID="settings">
        <TitleText>Settings</TitleText>
        <Pressable role="button">
          <Text>Weather</Text>
        </Pressable>
      </View>
      {isOpen ? <TitleText>Weather preferences</TitleText> : null}
    </>
  );
  const look = () => {
    pass();
    return [document.title.replace(/ –.*/, ''), document.activeElement?.textContent];
  };
  const { rerender } = render(draw(false));
  expect(look()).toEqual(['Settings', 'Settings']);
  screen.getByRole('button').focus();

  screen.getByTestId('settings').hidden = true;
  rerender(draw(true));
  expect(look()).toEqual(['Weather preferences', 'Weather preferences']);
  screen.getByTestId('settings').hidden = false;
  rerender(draw(false));
  expect(look()).toEqual(['Settings', 'Weather']);
  expect(said()).toEqual([]);
});

test('only says the name where somebody is at work already', () => {
  const draw = (name?: string) => (
    <>
      <TextInput />
      {name ? <TitleText>{name}</TitleText> : null}
    </>
  );
  const { rerender } = render(draw());
  const field = screen.getByRole('textbox');
  field.focus();
  for (const name of ['Cove', 'Bay']) {
    rerender(draw(name));
    pass();
  }
  expect([document.activeElement, said()]).toEqual([field, ['polite: Cove', 'polite: Bay']]);
});

test('says a notice within an open dialog: what lies outside of one is not read', () => {
  const dialog = document.body.appendChild(document.createElement('dialog'));
  dialog.open = true;
  say('Anchor alarm', true);
  pass();
  expect([said(), shadows[0]?.host.parentElement]).toEqual([['assertive: Anchor alarm'], dialog]);
  dialog.remove();
});
