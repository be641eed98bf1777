/*
 * Turns the theme, size and state of a switch into its style sheet. `colorsOf` picks the colours,
 * `SWITCH_MEASURES` gives the sizes, and `createSwitchStyles` joins them.
 */
import { StyleSheet } from 'react-native';
import type { GorlinChips } from '../theme/chips';
import type { GorlinTheme } from '../theme/themes';
import { createDragGround } from '../touch/useDrag';
import { SWITCH_MEASURES, type SwitchSize } from './switchSizes';

/**
 * Off, only the knob shows that the switch is disabled; on, the track and the knob's border change
 * as well. The knob has a border only when on.
 */
const colorsOf = (chips: GorlinChips, isOn: boolean, disabled: boolean) => {
  if (!isOn) {
    return {
      track: { backgroundColor: chips.UI2Default.surface, borderColor: chips.UI1Default.strokeOn },
      knob: { backgroundColor: (disabled ? chips.UIInvertedDisabled : chips.UIInvertedDefault).surface },
    };
  }
  const knob = disabled ? chips.UI1Disabled : chips.UI1Default;
  return {
    track: disabled
      ? {
          backgroundColor: chips.BrandPrincipleTranslucentDisabled.surface,
          borderColor: chips.UI1Disabled.strokeOn,
        }
      : {
          backgroundColor: chips.BrandPrincipleActive.surface,
          borderColor: chips.BrandPrincipleActive.strokeOn,
        },
    knob: { backgroundColor: knob.surface, borderColor: knob.strokeOn, borderWidth: 1 },
  };
};

export const createSwitchStyles = (
  { gorlinChips }: GorlinTheme,
  size: SwitchSize,
  isOn: boolean,
  disabled: boolean,
) => {
  // The track's border of 1 leaves 46 of a small switch's 48 inside. A knob of 16 at 26 ends at
  // 42, so 4 remain, as at the off end.
  const { track, knob } = SWITCH_MEASURES[size];
  const colors = colorsOf(gorlinChips, isOn, disabled);
  return StyleSheet.create({
    // The owner may place the switch; its box is its own.
    place: {
      ...createDragGround(false),
      ...track,
      borderRadius: 128,
      borderWidth: 0,
      padding: 0,
      backgroundColor: 'transparent',
    },
    track: { ...track, ...colors.track, borderRadius: 128, borderWidth: 1, justifyContent: 'center' },
    carriage: { width: knob, height: knob },
    knob: { ...colors.knob, width: knob, height: knob, borderRadius: 16 },
  });
};
