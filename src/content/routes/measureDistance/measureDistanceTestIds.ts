export const OrvaneMapOverlaySelectionHeader = {
  CHEVRON_DOWN_BUTTON: 'OrvaneMapOverlaySelectionHeader/CHEVRON_DOWN_BUTTON',
  TREE_DOTS_BUTTON: 'OrvaneMapOverlaySelectionHeader/TREE_DOTS_BUTTON',
  ARROW_LEFT: 'OrvaneMapOverlaySelectionHeader/ARROW_LEFT',
  UNDO: 'OrvaneMapOverlaySelectionHeader/UNDO',
} as const;

export const BottomBar = {
  HELPER_TEXT: 'BottomBar/HELPER_TEXT',
  ADD_ICON: 'BottomBar/ADD_ICON',
  DISTANCE_TEXT: 'BottomBar/DISTANCE_TEXT',
} as const;
