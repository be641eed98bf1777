import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import TextareaScreen, { type TextareaScreenParams } from './TextareaScreen';

type Screens = { TextareaScreen: TextareaScreenParams };

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const Stack = createNativeStackNavigator<Screens>();
const field = () => document.querySelector('textarea');
const canPress = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') !== 'true';

test('a text is written, and read where it was written', async () => {
  const navigation = createNavigationContainerRef<Screens>();
  const open = (params: Partial<TextareaScreenParams>) =>
    navigation.navigate('TextareaScreen', { label: 'Notes', ...params });
  const primaryAction = vi.fn(() => open({ isEditMode: false, editAction: () => open({}) }));
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen
          name="TextareaScreen"
          component={TextareaScreen}
          initialParams={{ label: 'Notes', primaryAction }}
        />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => vi.advanceTimersByTimeAsync(150));
  expect(document.activeElement).toBe(field());
  expect(canPress('Save')).toBe(false);
  fireEvent.change(field()!, { target: { value: 'Mud' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  expect(primaryAction).toHaveBeenCalledExactlyOnceWith('Mud');
  expect([field(), screen.getByText('Mud').textContent]).toEqual([null, 'Mud']);
  fireEvent.click(screen.getByRole('button', { name: 'Edit' }));
  expect(field()?.value).toBe('Mud');
});
