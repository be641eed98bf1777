/** The corner of a control at which its hint shows. */
export const HINT_POSITION_CONFIGURATION = {
  TOP_LEFT: 'POSITION/TOP_LEFT',
  TOP_RIGHT: 'POSITION/TOP_RIGHT',
  BOTTOM_LEFT: 'POSITION/BOTTOM_LEFT',
  BOTTOM_RIGHT: 'POSITION/BOTTOM_RIGHT',
} as const;

export type HintPosition = (typeof HINT_POSITION_CONFIGURATION)[keyof typeof HINT_POSITION_CONFIGURATION];
