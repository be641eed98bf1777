export const SWITCH_WIDTH_LARGE = 64;
export const SWITCH_HEIGHT_LARGE = 32;
export const SWITCH_WIDTH_SMALL = 48;
export const SWITCH_HEIGHT_SMALL = 24;
export const TOGGLE_SIZE_LARGE = 24;
export const TOGGLE_SIZE_SMALL = 16;

export type SwitchSize = 'small' | 'large';
export type SwitchHaloSize = 'small' | 'medium' | 'large';

/** The track, its knob, and the knob's place at either end, from the inner edge of the track. */
export const SWITCH_MEASURES = {
  large: {
    track: { width: SWITCH_WIDTH_LARGE, height: SWITCH_HEIGHT_LARGE },
    knob: TOGGLE_SIZE_LARGE,
    off: 4,
    on: 34,
  },
  small: {
    track: { width: SWITCH_WIDTH_SMALL, height: SWITCH_HEIGHT_SMALL },
    knob: TOGGLE_SIZE_SMALL,
    off: 4,
    on: 26,
  },
} as const;

/** A small switch takes the halo one size smaller; there is none below "small". */
export const getHaloSize = (haloSize: SwitchHaloSize, size: SwitchSize): SwitchHaloSize => {
  if (haloSize === 'small') return 'small';
  if (haloSize === 'large') return size === 'large' ? 'large' : 'medium';
  return size === 'large' ? 'medium' : 'small';
};
