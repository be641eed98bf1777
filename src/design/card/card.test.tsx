/*
 * Checks the card and the key-value block as rendered in a DOM: repeated presses, the title's
 * styles, and the labels with and without a translator.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { TextVariant } from '../text/TextVariant';
import { GorlinCard } from './GorlinCard';
import { GorlinKeyValuesBlock } from './GorlinKeyValuesBlock';

test('a card takes one press of several in quick succession', () => {
  const onPress = vi.fn();
  render(<GorlinCard title="Bell" subtitle="Twice a second" onPress={onPress} />);
  const card = screen.getByRole('button');
  fireEvent.click(card);
  // The second click lands on the subtitle, to show that the text belongs to the same touchable
  // and the same guard.
  fireEvent.click(screen.getByText('Twice a second'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test("a card's title keeps its typography, whatever else its owner gives it", () => {
  // One style that should get through and one that shouldn't: the colour is kept, while 40 gives
  // way to the variant's 18px.
  const own = { color: 'rgb(1, 2, 3)', fontSize: 40 };
  render(<GorlinCard title="Bell" titleVariant={TextVariant.BodyBold} titleStyles={own} />);
  const { color, fontSize } = getComputedStyle(screen.getByText('Bell'));
  expect([color, fontSize]).toEqual(['rgb(1, 2, 3)', '18px']);
});

test.each([
  [undefined, 'length'],
  [{ t: (key: string) => `the ${key}` }, 'the length'],
])('labels are keys or their texts', (I18n, label) => {
  render(<GorlinKeyValuesBlock info={[{ key: 'length', value: '12 nm' }]} I18n={I18n} />);
  // Relies on the value being the element right after its label.
  expect(screen.getByText(label).nextElementSibling?.textContent).toBe('12 nm');
});
