export const SetHomeHarborCheckOutFlow = {
  BACK_BUTTON: 'SetHomeHarborCheckOutFlow/BACK_BUTTON',
  NEXT_BUTTON: 'SetHomeHarborCheckOutFlow/NEXT_BUTTON',
  ADD_NEW_BUTTON: 'SetHomeHarborCheckOutFlow/ADD_NEW_BUTTON',
  HARBOR_LIST: 'SetHomeHarborCheckOutFlow/HARBOR_LIST',
  CATEGORY_LIST: 'SetHomeHarborCheckOutFlow/CATEGORY_LIST',
  NAME_INPUT: 'SetHomeHarborCheckOutFlow/NAME_INPUT',
  NAME_NEXT_BUTTON: 'SetHomeHarborCheckOutFlow/NAME_NEXT_BUTTON',
  SAVE_BUTTON: 'SetHomeHarborCheckOutFlow/SAVE_BUTTON',
} as const;
