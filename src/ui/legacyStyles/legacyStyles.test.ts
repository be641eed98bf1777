/*
 * Pins the exact text of colours that the palette computes: hsl with at most one decimal for
 * darker and lighter ones, rgba for a changed alpha. White darkened by 0.1 reads 90%, not 90.0%.
 */
import { expect, it } from 'vitest';
import palette from '.';

it('writes derived colours in a form that every platform reads', () => {
  expect({
    dark: palette.darkPrimaryColor,
    light: palette.lightBackgroundColor,
    white: palette.secondaryBackgroundColor,
    danger: palette.darkDangerColor,
    clear: palette.transparentDarkBackgroundColor,
    solid: palette.linearBackgroundSolid,
    faded: palette.linearBackgroundTransparent,
  }).toEqual({
    dark: 'hsl(211.7, 94.9%, 42.8%)',
    light: 'hsl(211.7, 94.9%, 64.2%)',
    white: 'hsl(0, 0%, 90%)',
    danger: 'hsl(352.9, 95.9%, 38.4%)',
    clear: 'rgba(74, 71, 71, 0)',
    solid: 'rgba(0, 0, 0, 0.4)',
    faded: 'rgba(0, 0, 0, 0)',
  });
});
