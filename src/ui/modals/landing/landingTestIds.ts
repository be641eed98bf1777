export const LandingModal = { DO_NOT_SHOW_BUTTON: 'LandingModal/DO_NOT_SHOW_BUTTON' } as const;
export const PQACard = { OK_BUTTON: 'PQACard/OK_BUTTON' } as const;
export const ChartSwitchModal = {
  I_UNDERSTAND_BUTTON: 'ChartSwitchModal/I_UNDERSTAND_BUTTON',
  NOT_NOW_BUTTON: 'ChartSwitchModal/NOT_NOW_BUTTON',
} as const;
export const UpdatingCharts = {
  CONTINUE_BUTTON: 'UpdatingCharts/CONTINUE_BUTTON',
  CANCEL_BUTTON: 'UpdatingCharts/CANCEL_BUTTON',
} as const;
