import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { isBrandedApp } from '@/core/config/edition';
import { tallHeader } from './firstHeader';

// biome-ignore lint/suspicious/noExplicitAny: each screen has parameters of its own.
type AnyScreen = ComponentType<any>;
type LoadScreen = () => Promise<{ default: AnyScreen }>;

interface ScreenEntry {
  load: LoadScreen;
  options?: NativeStackNavigationOptions;
}

const noHeader: NativeStackNavigationOptions = { headerShown: false };
const noHeaderNoSwipe: NativeStackNavigationOptions = { headerShown: false, gestureEnabled: false };
const portrait: NativeStackNavigationOptions = { orientation: 'portrait' };
const tallPortrait = { ...portrait, ...tallHeader };

const screen = (load: LoadScreen, options?: NativeStackNavigationOptions): ScreenEntry => ({ load, options });

/** The first one of whoever is signed in. */
export const loadChartScreen = () => import('@/map/screen/MapWrapperScreen');

const loadRegistrationLinkScreen = () =>
  import('@/devices/adding/link/MfdRegistrationDeepLinkContainerScreen');
const loadUpdateLinkScreen = () => import('@/devices/adding/update/MavrinSoftwareUpdateContainerScreen');

/**
 * Every screen of the signed-in application, by the name under which it is opened. Whoever builds one puts
 * `() => import('…')` into its line, so that it is loaded when it is first opened.
 */
export const SCREENS = {
  // Shared UI kit and overlays
  InputScreen: screen(() => import('@/ui/screens/InputScreen'), tallHeader),
  // Map screen and overlay modes
  MapWrapperScreen: screen(loadChartScreen, noHeader),
  // Map layers and styles
  RussianChartCoverage: screen(() => import('@/map/chartSettings/RussianChartScreen')),
  ShadingPresetsScreen: screen(() => import('@/map/depthShading/presetList/ShadingPresetsScreen'), noHeader),
  TelvarChartSettingsFilterScreen: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsFilterScreen'),
    noHeader,
  ),
  TelvarChartSettingsCartographyType: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsCartographyType'),
    noHeader,
  ),
  TelvarChartSettingsRootCategoriesScreen: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsRootCategoriesScreen'),
    noHeader,
  ),
  TelvarChartSettingsCategoriesScreen: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsCategoriesScreen'),
    noHeader,
  ),
  TelvarChartSettingsMPAAreaScreen: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsMPAAreaScreen'),
    noHeader,
  ),
  TelvarChartSettingsMPAZoneScreen: screen(
    () => import('@/map/chartSettings/TelvarChartSettingsMPAZoneScreen'),
    noHeader,
  ),
  // Routes and route editing
  RoutesEditScreen: screen(() => import('@/map/screen/RoutesEditScreen'), noHeaderNoSwipe),
  RoutesSaveScreen: screen(() => import('@/content/routes/lineEditor/save/RoutesSaveScreen')),
  AutoRouteSelectPointScreen: screen(
    () => import('@/content/routes/autoRoute/selectPoint/AutoRouteSelectPointScreen'),
    noHeader,
  ),
  AutoRouteSettingsScreen: screen(() => import('@/content/routes/autoRoute/AutoRouteSettingsScreen')),
  // Location and tracks
  TracksSaveScreen: screen(() => import('@/content/tracks/recording/TracksSaveScreen')),
  TrackVariablesScreen: screen(() => import('@/content/tracks/compare/TrackVariablesScreen'), noHeader),
  TrackGPXExportScreen: screen(() => import('@/content/tracks/sharing/TrackGPXExportScreen'), noHeader),
  TrackCompareVariablesScreen: screen(
    () => import('@/content/tracks/compare/TrackCompareVariablesScreen'),
    noHeader,
  ),
  TrackAddPlacesScreen: screen(() => import('@/content/tracks/places/SelectPlacesScreen')),
  // Weather and tides
  WeatherScreen: screen(() => import('@/features/weather/screen/WeatherScreen')),
  WeatherPreferencesScreen: screen(() => import('@/features/weather/preferences/WeatherPreferencesScreen')),
  TideStationPredictionScreen: screen(() => import('@/features/weather/tides/TideStationPredictionScreen')),
  // Search
  SearchMainScreen: screen(() => import('@/content/search/SearchMainScreen'), noHeader),
  SearchWeatherScreen: screen(() => import('@/content/search/SearchWeatherScreen'), noHeader),
  RoutePlacesSearchScreen: screen(() => import('@/content/search/RoutePlacesSearchScreen')),
  // Public places
  GalleryOverviewScreen: screen(() => import('@/content/publicPlaces/photos/GalleryOverviewScreen')),
  GalleryLightboxScreen: screen(() => import('@/content/publicPlaces/photos/GalleryLightboxScreen')),
  PublicPlacesEditReviewScreen: screen(
    () => import('@/content/publicPlaces/reviews/PublicPlacesRateScreen'),
    tallHeader,
  ),
  PublicPlacesContributeNameScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesContributeNameScreen'),
  ),
  PublicPlacesContributeLocationScreen: screen(
    () => import('@/map/screen/PublicPlacesContributeLocationScreen'),
  ),
  PublicPlacesContributeNearbyPlacesScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesContributeNearbyPlacesScreen'),
  ),
  PublicPlacesContributeCategoryScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesContributeCategoryScreen'),
  ),
  PublicPlacesContributeMetaScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesIntroductionScreen'),
  ),
  PublicPlacesContributeSummaryScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesContributeSummaryScreen'),
  ),
  PublicPlacesContributeSuccessScreen: screen(
    () => import('@/content/publicPlaces/contribution/PublicPlacesContributeSuccessScreen'),
  ),
  FullCommentListScreen: screen(() => import('@/content/publicPlaces/reviews/FullCommentListScreen')),
  // Data management and exchange
  TextareaScreen: screen(() => import('@/ui/screens/TextareaScreen'), tallHeader),
  DataManagementFilter: screen(() => import('@/content/items/filtering/DataManagementFilter'), noHeader),
  DataManagementSortBy: screen(() => import('@/content/items/sorting/DataManagementSortBy'), noHeader),
  // Offline charts
  OfflineMapsDownloadSelectScreen: screen(
    () => import('@/map/screen/OfflineMapsDownloadSelectScreen'),
    noHeader,
  ),
  OfflineMapsListScreen: screen(() => import('@/features/offlineCharts/screens/OfflineMapsListScreen')),
  OfflineMapsInspectorScreen: screen(() => import('@/map/screen/OfflineMapsInspectorScreen'), noHeader),
  // Anchoring alarm and traffic
  RadarEnabledScreen: screen(() => import('@/features/traffic/RadarEnabledScreen')),
  RadarListScreen: screen(() => import('@/features/traffic/RadarListScreen')),
  RadarEditBoatScreen: screen(() => import('@/features/traffic/RadarEditBoatScreen')),
  SettingsAnchoringAlarm: screen(() => import('@/features/anchoring/AnchoringSettingsScreen')),
  SettingsAnchoringAlarmSound: screen(() => import('@/features/anchoring/AnchoringSettingsSoundScreen')),
  // Account and onboarding
  AccountScreen: screen(() => import('@/account/screens/AccountScreen')),
  AccountOptionsScreen: screen(() => import('@/account/screens/AccountOptionsScreen'), noHeader),
  DeleteAccountScreen: screen(() => import('@/account/screens/DeleteAccountScreen'), tallHeader),
  OnboardingScreen: screen(() => import('@/account/onboarding/OnboardingCarousel'), noHeaderNoSwipe),
  // Chartplotter link and sync
  ConnectionFailedScreen: screen(
    () => import('@/devices/network/screens/ConnectionFailedScreen'),
    tallHeader,
  ),
  NetworkSetupScreen: screen(() => import('@/devices/network/screens/NetworkSetupScreen'), tallHeader),
  MfdCannotFindDeviceScreen: screen(() => import('@/devices/network/screens/MfdCannotFindDeviceScreen')),
  MfdPassphraseNeededScreen: screen(() => import('@/devices/network/screens/MfdPassphraseNeededScreen')),
  // Device registration and mirroring
  LorvexConnectionInstructionScreen: screen(
    () => import('@/devices/adding/steps/LorvexConnectionInstructionScreen'),
  ),
  MfdRegistrationPrepareConnectScreen: screen(
    () => import('@/devices/adding/steps/MfdRegistrationPrepareConnectScreen'),
  ),
  MfdRegistrationCameraPermissionPrimerScreen: screen(
    () => import('@/devices/adding/steps/MfdRegistrationCameraPermissionPrimerScreen'),
  ),
  MfdRegistrationPairingPrimerScreen: screen(
    () => import('@/devices/adding/steps/MfdRegistrationPairingPrimerScreen'),
  ),
  MfdRegistrationWithoutQRCodePrimerScreen: screen(
    () => import('@/devices/adding/network/MfdRegistrationWithoutQRCodePrimerScreen'),
  ),
  MfdRegistrationWithoutQRCodeManualConnectScreen: screen(
    () => import('@/devices/adding/network/MfdRegistrationWithoutQRCodeManualConnectScreen'),
  ),
  MfdRegistrationQRCodeScanScreen: screen(
    () => import('@/devices/adding/steps/MfdRegistrationQRCodeScanScreen'),
  ),
  MfdRegistrationSuccessScreen: screen(() => import('@/devices/adding/steps/MfdRegistrationSuccessScreen')),
  MfdRegistrationNickNameDeviceScreen: screen(
    () => import('@/devices/adding/steps/MfdRegistrationNickNameDeviceScreen'),
  ),
  MfdMirroringContainerScreen: screen(
    () => import('@/devices/mirroring/MfdMirroringContainerScreen'),
    noHeaderNoSwipe,
  ),
  MfdMirroringConnectingScreen: screen(() => import('@/devices/mirroring/MfdMirroringConnectingScreen')),
  MfdRegWifiConnectionPrimerScreen: screen(
    () => import('@/devices/adding/connecting/MfdRegWifiConnectionPrimerScreen'),
  ),
  MfdConnectionFailureScreen: screen(() => import('@/devices/adding/connecting/MfdConnectionFailureScreen')),
  ZorvikMirroringScreen: screen(() => import('@/devices/mirroring/ZorvikMirroringScreen'), noHeader),
  AddOtherDevicesScreen: screen(() => import('@/devices/adding/network/AddOtherDevicesScreen')),
  FoundDevicesToRegisterScreen: screen(() => import('@/devices/adding/network/FoundDevicesToRegisterScreen')),
  FoundLorvexDevicesToRegisterScreen: screen(
    () => import('@/devices/adding/network/FoundLorvexDevicesToRegisterScreen'),
  ),
  ConnectAndScanNetworkForDevicesScreen: screen(
    () => import('@/devices/adding/network/ConnectAndScanNetworkForDevicesScreen'),
  ),
  ConnectAndScanNetworkForLorvexScreen: screen(
    () => import('@/devices/adding/network/ConnectAndScanNetworkForLorvexScreen'),
  ),
  WifiConnectionQRCodeScanScreen: screen(
    () => import('@/devices/adding/steps/WifiConnectionQRCodeScanScreen'),
  ),
  LorvexWifiQrCodeScanAndConnectScreen: screen(
    () => import('@/devices/adding/steps/LorvexWifiQrCodeScanAndConnectScreen'),
  ),
  MfdDeviceOccupiedScreen: screen(() => import('@/devices/adding/steps/MfdDeviceOccupiedScreen')),
  LorvexConnectPrepareScreen: screen(() => import('@/devices/adding/steps/LorvexConnectPrepareScreen')),
  LorvexRegistrationSuccessScreen: screen(
    () => import('@/devices/adding/steps/LorvexRegistrationSuccessScreen'),
  ),
  MavrinSoftwareUpdateConfirmationScreen: screen(
    () => import('@/devices/adding/update/MavrinSoftwareUpdateConfirmationScreen'),
  ),
  MfdRegistrationDeepLinkContainerScreen: screen(loadRegistrationLinkScreen),
  LorvexPinInputScreen: screen(() => import('@/devices/link/lorvex/pin/PinInputScreen'), noHeader),
  // Device software updates
  ZorvikUpdaterScreen: screen(() => import('@/devices/updates/newerChartplotter/ZorvikUpdaterScreen')),
  MavrinSoftwareUpdateContainerScreen: screen(loadUpdateLinkScreen),
  UpdateAndSyncPreferenceScreen: screen(
    () => import('@/devices/updates/UpdateAndSyncPreferenceScreen'),
    noHeader,
  ),
  // System reports and sailing processor
  LorvexConnectOptionsScreen: screen(() => import('@/devices/adding/steps/LorvexConnectPrepareScreen')),
  NewTarqHomeScreen: screen(() => import('@/devices/reports/screens/NewTarqHomeScreen')),
  LorvexRegistrationWithoutQrCodeManualConnectScreen: screen(
    () => import('@/devices/adding/network/LorvexRegistrationWithoutQrCodeManualConnectScreen'),
  ),
  LorvexRegistrationPairingPrimerScreen: screen(
    () => import('@/devices/adding/steps/LorvexRegistrationPairingPrimerScreen'),
  ),
  LorvexRegistrationCameraPermissionPrimerScreen: screen(
    () => import('@/devices/adding/steps/LorvexRegistrationCameraPermissionPrimerScreen'),
  ),
  LorvexRegistrationWithoutQRCodePrimerScreen: screen(
    () => import('@/devices/adding/network/LorvexRegistrationWithoutQRCodePrimerScreen'),
  ),
  LorvexRegistrationConfirmationScreen: screen(
    () => import('@/devices/adding/link/LorvexRegistrationConfirmationScreen'),
  ),
  LorvexRegistrationDeepLinkContainerScreen: screen(
    () => import('@/devices/adding/link/LorvexRegistrationDeepLinkContainerScreen'),
  ),
  LorvexRegWifiConnectionPrimerScreen: screen(
    () => import('@/devices/adding/connecting/LorvexRegWifiConnectionPrimerScreen'),
  ),
  LorvexConnectionFailureScreen: screen(
    () => import('@/devices/adding/connecting/LorvexConnectionFailureScreen'),
  ),
  LorvexManualWifiConnectionPrimerScreen: screen(
    () => import('@/devices/adding/connecting/LorvexManualWifiConnectionPrimerScreen'),
  ),
  LorvexDeviceSettingsScreen: screen(
    () => import('@/devices/pages/processorSettings/LorvexDeviceSettingsScreen'),
  ),
  NewTarqNetworkSelectionScreen: screen(
    () => import('@/devices/reports/screens/NewTarqNetworkSelectionScreen'),
  ),
  NewTarqAddNetworkConnectScreen: screen(
    () => import('@/devices/reports/screens/NewTarqAddNetworkConnectScreen'),
  ),
  NewTarqAddNetworkManualScreen: screen(
    () => import('@/devices/reports/screens/NewTarqAddNetworkManualScreen'),
  ),
  NewTarqScanningDevicesScreen: screen(
    () => import('@/devices/reports/screens/NewTarqScanningDevicesScreen'),
  ),
  NewTarqReportDownloadScreen: screen(() => import('@/devices/reports/screens/NewTarqReportDownloadScreen')),
  NewTarqSendingReportScreen: screen(() => import('@/devices/reports/screens/NewTarqSendingReportScreen')),
  // Trolling-motor link
  TrollingMotorPowerOnScreen: screen(() => import('@/devices/adding/motors/TrollingMotorPowerOnScreen')),
  TrollingMotorPreParingScreen: screen(() => import('@/devices/adding/motors/TrollingMotorPreParingScreen')),
  TrollingMotorParingScreen: screen(() => import('@/devices/adding/motors/TrollingMotorParingScreen')),
  TrollingMotorConnectingScreen: screen(
    () => import('@/devices/adding/motors/TrollingMotorConnectingScreen'),
  ),
  TrollingMotorRegisterScreen: screen(() => import('@/devices/adding/motors/TrollingMotorRegisterScreen')),
  TrollingMotorRegisterSuccessScreen: screen(
    () => import('@/devices/adding/motors/TrollingMotorRegisterSuccessScreen'),
  ),
  TrollingMotorDeviceInfoScreen: screen(
    () => import('@/devices/pages/motorPage/TrollingMotorDeviceInfoScreen'),
  ),
  TrollingMotorUpdateFinishTransferScreen: screen(
    () => import('@/devices/pages/motorPage/TrollingMotorUpdateFinishTransferScreen'),
  ),
  TrollingMotorUpdatePrepareScreen: screen(
    () => import('@/devices/pages/motorPage/TrollingMotorUpdatePrepareScreen'),
  ),
  TrollingMotorUpdatePrepareScreenWhenConnected: screen(
    () => import('@/devices/pages/motorPage/TrollingMotorUpdatePrepareScreenWhenConnected'),
  ),
  TrollingMotorUpdateTransferringScreen: screen(
    () => import('@/devices/pages/motorPage/TrollingMotorUpdateTransferringScreen'),
  ),
  // Device pages and calibration
  DeviceInfoScreen: screen(() => import('@/devices/pages/deviceInfo/DeviceInfoScreen'), tallHeader),
  DevicePageScreen: screen(() => import('@/devices/pages/devicePage/DevicePageScreen'), tallHeader),
  DeviceSettingsListScreen: screen(() => import('@/devices/pages/motorSettings/DeviceSettingsListScreen')),
  DeviceSettingsScreen: screen(() => import('@/devices/pages/motorSettings/DeviceSettingsScreen')),
  CalibrateQuessaBowOffsetScreenOne: screen(
    () => import('@/devices/pages/calibration/CalibrateQuessaBowOffsetScreenOne'),
    portrait,
  ),
  CalibrateQuessaBowOffsetScreenTwo: screen(
    () => import('@/devices/pages/calibration/CalibrateQuessaBowOffsetScreenTwo'),
    portrait,
  ),
  CalibrateQuessaCompassScreenOne: screen(
    () => import('@/devices/pages/calibration/CalibrateQuessaCompassScreenOne'),
    portrait,
  ),
  CalibrateQuessaCompassScreenTwo: screen(
    () => import('@/devices/pages/calibration/CalibrateQuessaCompassScreenTwo'),
    portrait,
  ),
  CalibrationInProgressScreen: screen(
    () => import('@/devices/pages/calibration/CalibrationInProgressScreen'),
    tallPortrait,
  ),
  CalibrateQuessaStepsScreen: screen(
    () => import('@/devices/pages/calibration/CalibrateQuessaStepsScreen'),
    tallPortrait,
  ),
  // Device onboarding, help and watch link
  MyDevicesScreen: screen(() => import('@/devices/pages/MyDevicesScreen'), tallHeader),
  DeviceHelpScreen: screen(() => import('@/devices/help/DeviceHelpScreen'), tallHeader),
  OwnerRegistrationScreen: screen(
    () => import('@/devices/pages/ownerRegistration/OwnerRegistrationScreen'),
    tallPortrait,
  ),
  PairingQuessaFirstScreen: screen(
    () => import('@/devices/adding/motors/PairingQuessaFirstScreen'),
    portrait,
  ),
  PairingQuessaSecondScreen: screen(
    () => import('@/devices/adding/motors/PairingQuessaSecondScreen'),
    portrait,
  ),
  PairingQuessaThirdScreen: screen(
    () => import('@/devices/adding/motors/PairingQuessaThirdScreen'),
    portrait,
  ),
  UserDocumentationScreen: screen(() => import('@/devices/help/UserDocumentationScreen'), tallHeader),
  VideoListScreen: screen(() => import('@/devices/help/VideoListScreen'), tallHeader),
  DocumentListScreen: screen(() => import('@/devices/help/DocumentListScreen'), tallHeader),
  ErrorCodesListScreen: screen(() => import('@/devices/help/errorCodes/ErrorCodesListScreen'), tallHeader),
  ErrorCodesListHistoryScreen: screen(
    () => import('@/devices/help/errorCodes/ErrorCodesListHistoryScreen'),
    tallHeader,
  ),
  ErrorCodeScreen: screen(() => import('@/devices/help/errorCodes/ErrorCodeScreen'), tallHeader),
  AddDeviceListScreen: screen(() => import('@/devices/adding/choosing/AddDeviceListScreen'), tallPortrait),
  QRCodeScanScreen: screen(() => import('@/devices/adding/choosing/QRCodeScanScreen'), tallPortrait),
  AddMfdScreen: screen(() => import('@/devices/adding/choosing/AddMfdScreen'), tallPortrait),
  AddTrollingMotorScreen: screen(
    () => import('@/devices/adding/choosing/AddTrollingMotorScreen'),
    tallPortrait,
  ),
  ConnectWatchToRovanePrimerScreen: screen(
    () => import('@/devices/watch/screens/ConnectWatchToRovanePrimerScreen'),
  ),
  ScanningForRovaneScreen: screen(() => import('@/devices/watch/screens/ScanningForRovaneScreen')),
  ConnectWatchToRovaneSuccessScreen: screen(
    () => import('@/devices/watch/screens/ConnectWatchToRovaneSuccessScreen'),
  ),
  AppleWatchDeviceInfoScreen: screen(() => import('@/devices/watch/screens/AppleWatchDeviceInfoScreen')),
  // Settings, help and support
  SettingsScreen: screen(() => import('@/settings/screens/SettingsMapScreen'), noHeader),
  AccountBetaScreen: screen(() => import('@/settings/beta/SettingsBetaScreen')),
  HelpAndFeedbackScreen: screen(() => import('@/settings/help/HelpAndFeedbackScreen'), noHeader),
  HelpAndFeedbackWebScreen: screen(() => import('@/settings/help/HelpAndFeedbackWebScreen')),
  WebViewScreen: screen(() => import('@/settings/help/WebViewScreen')),
  FeaturesDashboardScreen: screen(() => import('@/settings/screens/FeaturesDashboardScreen')),
  TermsOfUseScreen: screen(() => import('@/settings/help/TermsOfUseScreen')),
  CustomerSupportMainScreen: screen(() => import('@/settings/support/CustomerSupportMainScreen')),
  DeviceIssuesScreen: screen(() => import('@/settings/support/DeviceIssuesScreen')),
  DeviceIssuesDescriptionScreen: screen(() => import('@/settings/support/DeviceIssuesDescriptionScreen')),
  SyncIssuesScreen: screen(() => import('@/settings/support/SyncIssuesScreen')),
  SyncIssuesDescriptionScreen: screen(() => import('@/settings/support/SyncIssuesDescriptionScreen')),
  OtherIssuesScreen: screen(() => import('@/settings/support/OtherAppIssuesScreen')),
  CustomerSupportSuccessScreen: screen(() => import('@/settings/support/CustomerSupportSuccessScreen')),
  ContentDashboardScreen: screen(() => import('@/settings/help/ContentDashboardScreen')),
  DocumentationListScreen: screen(() => import('@/devices/help/documents/DocumentationListScreen')),
  ManualsScreen: screen(() => import('@/devices/help/documents/ManualsScreen')),
  ContentDocumentationScreen: screen(() => import('@/devices/help/documents/ContentDocumentationScreen')),
  ContentVideosScreen: screen(() => import('@/settings/help/ContentVideosScreen')),
  // Developer tools and showcase
  LogsScreen: screen(() => import('@/devtools/liveLog/LogScreen'), { title: 'Debug Logs' }),
  ZorvikUpdaterDebugScreen: screen(() => import('@/devtools/benches/updates/DebugZorvikUpdateScreen'), {
    title: 'D. Zorvik Updater',
  }),
  MfdSoftwareUpdateDownloadListsScreen: screen(
    () => import('@/devtools/benches/transfer/MfdSoftwareUpdateDownloadListsScreen'),
    { title: 'Debug downloads' },
  ),
  SardelDebugScreen: screen(() => import('@/devtools/benches/connection/SardelDebugScreen'), {
    title: 'Debug Sardel',
  }),
  DebugAutoUpdateScreen: screen(() => import('@/devtools/benches/updates/DebugAutoUpdateScreen'), {
    title: 'D. Auto Update',
  }),
  DebugStoreScreen: screen(() => import('@/devtools/state/DebugStoreScreen'), { title: 'Dump Store' }),
  MfdTarqUploadDebugListsScreen: screen(
    () => import('@/devtools/benches/transfer/MfdTarqUploadDebugListsScreen'),
    { title: 'D. Tarq Upload' },
  ),
  MfdMirroringDebugScreen: screen(
    () => import('@/devtools/benches/mirroring/MfdMirroringDebugScreen'),
    noHeaderNoSwipe,
  ),
  DeveloperDialogFetchStore: screen(() => import('@/devtools/dialog/FetchStoreScreen')),
  LorvexUpdateUploadDebugScreen: screen(
    () => import('@/devtools/benches/processor/LorvexUpdateUploadDebugScreen'),
  ),
  LorvexSensorLogDownloadDebugScreen: screen(
    () => import('@/devtools/benches/processor/LorvexSensorLogDownloadDebugScreen'),
  ),
  ProtocolsDebugMain: screen(() => import('@/devtools/benches/processor/ProtocolsMainDebugScreen'), noHeader),
  MfdMonitorDebugListsScreen: screen(
    () => import('@/devtools/benches/connection/MfdMonitorDebugListsScreen'),
    { title: 'D. Mfd Monitor' },
  ),
} satisfies Record<string, ScreenEntry>;

/** What a link opens also for somebody who isn't signed in. */
export const GUEST_LINK_SCREENS = {
  MfdRegistrationDeepLinkContainerScreen: loadRegistrationLinkScreen,
  MavrinSoftwareUpdateContainerScreen: loadUpdateLinkScreen,
};

/** The onboarding of the hardware brands' editions. */
const BRANDED_SCREENS = { BrandedOnBoardingScreen: SCREENS.OnboardingScreen };

export const builtScreens = () =>
  Object.entries<ScreenEntry>({ ...SCREENS, ...(isBrandedApp() ? BRANDED_SCREENS : {}) });
