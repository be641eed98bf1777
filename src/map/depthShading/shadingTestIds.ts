/** Names by which automated tests find the parts of the shading screens. */
export const ShadingLayersElements = {
  DONE_BUTTON: 'ShadingLayersElements/DONE_BUTTON',
  CLOSE_BUTTON: 'ShadingLayersElements/CLOSE_BUTTON',
  NAME_INPUT_PRESET: 'ShadingLayersElements/NAME_INPUT_PRESET',
  SHADING_COLOR_BUTTON: 'ShadingLayersElements/SHADING_COLOR',
  REMOVE_LAYER_PRESET_BUTTON: 'ShadingLayersElements/REMOVE_LAYER_PRESET_BUTTON',
  ADD_LAYER_PRESET_BUTTON: 'ShadingLayersElements/ADD_LAYER_PRESET_BUTTON',
  DELETE_PRESET_BUTTON: 'ShadingLayersElements/DELETE_PRESET_BUTTON',
  HANDLE_SWIPE_ELEMENT: 'ShadingLayersElements/HANDLE_SWIPE_ELEMENT',
  DONE_COLOR_POPUP_BUTTON: 'ShadingLayersElements/DONE_COLOR_POPUP_BUTTON',
  CANCEL_COLOR_POPUP_BUTTON: 'ShadingLayersElements/CANCEL_COLOR_POPUP_BUTTON',
  COLOR_POPUP_BUTTON: 'ShadingLayersElements/COLOR_POPUP_BUTTON',
  FROM_METERS_INPUT_FIELD: 'ShadingLayersElements/FROM_METERS_INPUT_FIELD',
  TO_METERS_INPUT_FIELD: 'ShadingLayersElements/TO_METERS_INPUT_FIELD',
  CUSTOM_SHADING_CHECKBOX: 'ShadingLayersElements/CUSTOM_SHADING_CHECKBOX',
  CUSTOM_PRESET: 'ShadingLayersElements/CUSTOM_PRESET',
} as const;
