/*
 * Checks that the strip accepts cards, also from conditions and arrays, that a card is a button
 * when it has a handler, and that other children make it throw.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { PaperScroller } from './PaperScroller';

const { Item } = PaperScroller;

test('a strip takes cards alone, and only some of them are pressed', () => {
  const onPress = vi.fn();
  render(
    <PaperScroller>
      <Item onPress={onPress}>
        <Text>Sand</Text>
      </Item>
      {false}
      {[
        <Item key="mud">
          <Text>Mud</Text>
        </Item>,
      ]}
    </PaperScroller>,
  );
  screen.getByText('Mud');
  fireEvent.click(screen.getByRole('button', { name: 'Sand' }));
  expect(onPress).toHaveBeenCalledTimes(1);

  // React reports an error thrown during rendering on the console too. This keeps the expected one
  // out of the output.
  vi.spyOn(console, 'error').mockReturnValue();
  const withStranger = (
    <PaperScroller>
      <Item />
      <Text>Rock</Text>
    </PaperScroller>
  );
  expect(() => render(withStranger)).toThrow('Only PaperScrollerItem children allowed');
});
