/*
 * Reads the button knobs and passes their values to the story as arguments, along with a press
 * handler that reports under itemOnPress. The defaults describe an enabled, medium, filled button
 * in BrandPrinciple, without elevation.
 */
import { ButtonColor, ButtonMode, ButtonSize, type ShadowElevation } from '@/design';
import type { Decorator } from '../browser/story';

const { BrandPrinciple, SystemPrinciple, Neutral, UI1, Positive, Negative, Inverted } = ButtonColor;
const COLORS = [BrandPrinciple, SystemPrinciple, Neutral, UI1, Positive, Negative, Inverted];
const SIZES = [ButtonSize.Small, ButtonSize.Medium, ButtonSize.Large];
const MODES = [ButtonMode.Fill, ButtonMode.Outline, ButtonMode.Text];
const ELEVATIONS: readonly ShadowElevation[] = ['E1', 'E2', 'E3', 'E4'];

/** Hands the story everything that can be chosen about a button. */
export const withButtonOptionsDecorator: Decorator = (story, { knobs, action }) => {
  const color = knobs.choice('button color', COLORS, BrandPrinciple);
  const size = knobs.choice('size', SIZES, ButtonSize.Medium);
  const mode = knobs.choice('mode', MODES, ButtonMode.Fill);
  // This is free text, so it is looked up in ELEVATIONS below: 'E2' gives E2, while the empty
  // default or 'E9' gives undefined.
  const elevation = knobs.text('shadow elevation (E1, E2, E3, E4)', '');
  return story({
    color,
    size,
    mode,
    shadowElevation: ELEVATIONS.find((known) => known === elevation),
    disabled: knobs.yesNo('disabled', false),
    onPress: action('itemOnPress'),
  });
};
