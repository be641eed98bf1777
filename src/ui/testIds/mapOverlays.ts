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

export const OrvaneMapOverlayControlBottomRouteInfo = {
  ROUTE_INFO_TEXT: 'OrvaneMapOverlayControlBottomRouteInfo/ROUTE_INFO_TEXT',
} as const;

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

export const OrvaneMapOverlayLayerSelect = {
  LAYERS_BUTTON: 'OrvaneMapOverlayLayerSelect/LAYERS_BUTTON',
} as const;

export const OrvaneMapCompass = {
  COMPASS_BUTTON: 'OrvaneMapCompass/COMPASS_BUTTON',
} as const;

export const OrvaneWindOverlay = {
  WIND_OVERLAY_BUTTON: 'OrvaneWindOverlay/WIND_OVERLAY_BUTTON',
} as const;

export const OrvaneAnchoringAlarm = {
  ANCHORING_ALARM_ICON: 'OrvaneAnchoringAlarm/ANCHORING_ALARM_ICON',
  SET_ANCHOR_BUTTON: 'OrvaneAnchoringAlarm/SET_ANCHOR_BUTTON',
  DEACTIVATE_ANCHOR_BUTTON: 'OrvaneAnchoringAlarm/DEACTIVATE_ANCHOR_BUTTON',
  INPUT_TOUCHABLE_ICON: 'OrvaneAnchoringAlarm/INPUT_TOUCHABLE_ICON',
  CANCEL_BUTTON: 'OrvaneAnchoringAlarm/CANCEL_BUTTON',
  DONE_BUTTON: 'OrvaneAnchoringAlarm/DONE_BUTTON',
  BACK_BUTTON: 'OrvaneAnchoringAlarm/BACK_BUTTON',
  INPUT_FIELD: 'OrvaneAnchoringAlarm/INPUT_FIELD',
  SAVE_ANCHOR_ALARM: 'OrvaneAnchoringAlarm/SAVE_ANCHOR_ALARM',
  CLOSE_ALARM_CAUTION_POPUP: 'OrvaneAnchoringAlarm/CLOSE_ALARM_CAUTION_POPUP',
} as const;
