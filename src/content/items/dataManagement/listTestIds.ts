// Names by which automated tests find what the lists show.

export const LIST_TEST_ID = 'DataManagementList';

export const Filtering = {
  CLEAR_BUTTON: 'BottomBar/CLEAR_BUTTON',
  FILTERING_TEXT: 'BottomBar/FILTERING_TEXT',
} as const;
