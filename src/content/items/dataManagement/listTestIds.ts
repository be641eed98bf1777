// Names by which automated tests find what the lists show.

export const Filtering = {
  CLEAR_BUTTON: 'BottomBar/CLEAR_BUTTON',
  FILTERING_TEXT: 'BottomBar/FILTERING_TEXT',
} as const;
