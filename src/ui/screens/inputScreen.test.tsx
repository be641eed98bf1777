import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { layOut } from '@/design/testing/layOut';
import InputScreen, { type InputScreenParams } from './InputScreen';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const Stack = createNativeStackNavigator();
const open = async (params: Partial<InputScreenParams>) => {
  const before = { name: 'Before' };
  const routes = [
    before,
    { name: 'InputScreen', params: { label: 'Rename', isMultiline: false, ...params } },
  ];
  render(
    <NavigationContainer initialState={{ index: 1, routes }}>
      <Stack.Navigator>
        <Stack.Screen name="Before">{() => null}</Stack.Screen>
        <Stack.Screen name="InputScreen" component={InputScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => vi.advanceTimersByTimeAsync(150));
};
const field = () => document.querySelector('input')!;
const write = (value: string) => fireEvent.change(field(), { target: { value } });
const save = () => screen.getByText('Save').closest('[role=button]')!;
const canSave = () => save().getAttribute('aria-disabled') !== 'true';

test('a text that is too long is refused, typed or pasted', async () => {
  const onSave = vi.fn();
  await open({ defaultValue: 'x'.repeat(20), maxLength: 20, minLength: 0, onSave });
  expect(document.activeElement).toBe(field());
  write('x'.repeat(21));
  write('y'.repeat(25));
  expect(field().value).toBe('x'.repeat(20));
  write('');
  write('z'.repeat(25));
  expect([field().value, canSave()]).toEqual(['', false]);
  write('Skerries');
  fireEvent.click(save());
  expect(onSave).toHaveBeenCalledExactlyOnceWith('Skerries');
  expect(field()).toBeNull();
});

test('on a low screen the keyboard leaves room for the field, not for the buttons', async () => {
  await open({});
  const body = document.querySelector('[tabindex="-1"]')!;
  layOut(body, 740, 112);
  expect([Boolean(field()), screen.queryByText('Save')]).toEqual([true, null]);
  layOut(body, 740, 300);
  expect(screen.queryByText('Save')).toBeTruthy();
});

test.each<[InputScreenParams['minLength'], string, boolean, [string, boolean][]]>([
  [
    1,
    'A',
    true,
    [
      ['AB', true],
      ['A', false],
      ['', false],
    ],
  ],
  [
    0,
    '',
    true,
    [
      ['A', true],
      ['', false],
    ],
  ],
  [
    undefined,
    '',
    true,
    [
      ['A', true],
      ['', true],
    ],
  ],
  [1, '', false, []],
])('with a least length of %s', async (minLength, defaultValue, atFirst, steps) => {
  await open({ minLength, defaultValue });
  expect(canSave()).toBe(atFirst);
  for (const [text, expected] of steps) {
    write(text);
    expect([text, canSave()]).toEqual([text, expected]);
  }
});
