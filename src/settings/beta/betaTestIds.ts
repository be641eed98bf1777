export const OrvaneSettingsBeta = {
  SCROLL_BETA_SETTINGS: 'OrvaneSettingsBeta/SCROLL_BETA_SETTINGS',
  DEPTH_SHADING: 'OrvaneSettingsBeta/DEPTH_SHADING',
} as const;
