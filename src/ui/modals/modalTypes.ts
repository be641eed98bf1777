/** Everything that can lie over the screens as a modal window. */
export const ModalType = {
  Landing: 0,
  WeatherBannerAlertModal: 2,
  MFDRegistrationSupport: 7,
  MFDResetRegistrationSupport: 8,
  MFDRegistrationTryNativeCameraSupport: 9,
  HomeHarborAlert: 10,
  HomeHarborPrompt: 11,
  ChangeHarborAlert: 12,
  PlaceIconsModal: 13,
  TrackSaveModal: 14,
  SelectSharingContent: 15,
  EditRouteConfimationModal: 16,
  EditRouteDeleteConfimationModal: 17,
  AutoRoutingDisclaimer: 18,
  RussianChartsDisclaimer: 19,
  AnchorSilentAndFlightMode: 21,
  AnchorBatteryWarning: 22,
  AnchoringSettingsRedirect: 23,
  AnchoringSettingsSummary: 24,
  AnchoringDeactivateConfirmation: 25,
  AnchoringSetupLeaveConfirmation: 26,
  AnchoringAlertCaution: 27,
  InfoMessage: 28,
  TermsOfUseModal: 29,
  GorlinModal: 30,
  Bottomsheet: 31,
  GoToSettingsModal: 32,
  ChartPlotterSelector: 33,
} as const;
export type ModalType = (typeof ModalType)[keyof typeof ModalType];

/** Seen this often, the landing menu has been seen enough. */
export const LANDING_MODAL_MAX_LAUNCH_COUNT = 3;
