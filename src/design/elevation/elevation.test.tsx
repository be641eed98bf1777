/*
 * Checks the style object of a level and then that it wins over the caller's style once drawn in
 * the browser's terms.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { GorlinShadowedView } from './GorlinShadowedView';
import { getShadowStyleObj } from './shadows';

test('a shadow follows its level and beats the shadow of the caller', () => {
  // The depth of E2 is 9, and half of it rounded down gives the offset of 4.
  expect(getShadowStyleObj('E2')).toEqual({
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.32,
    shadowRadius: 5.46,
    elevation: 9,
    shadowColor: '#000',
    zIndex: 999,
  });
  expect(getShadowStyleObj()).toEqual({});

  const own = { shadowOpacity: 1, shadowColor: 'red', zIndex: 1 };
  render(
    <>
      <GorlinShadowedView testID="raised" shadowElevation="E2" style={own} />
      <GorlinShadowedView testID="flat" style={own} />
    </>,
  );
  const { zIndex, boxShadow } = getComputedStyle(screen.getByTestId('raised'));
  expect([zIndex, boxShadow]).toEqual(['999', expect.stringContaining('0px 4px 5.46px rgba(0,0,0,0.32)')]);
  // Without a level nothing is overridden, so the caller's zIndex of 1 stays.
  expect(getComputedStyle(screen.getByTestId('flat')).zIndex).toBe('1');
});
