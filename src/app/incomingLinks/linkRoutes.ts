import { type LinkPattern, linkPattern } from '@/core/links/linkPattern';
import type { linkRouteType } from '@/core/links/linkRouteType';
import { CHARTPLOTTER_LINKS, LORVEX_LINKS, NEWER_UPDATE_LINKS } from '@/devices/adding/registrationPatterns';

export interface LinkRoute {
  /** The screen that the link opens. */
  routeName: string;
  /** The link waits until somebody is signed in. */
  requiresLogIn: boolean;
  /** The screen takes the place of the whole stack. */
  resetStack: boolean;
  path: LinkPattern;
  linkType?: keyof typeof linkRouteType;
}

const route = (
  pattern: string | LinkPattern,
  routeName: string,
  options: Partial<Pick<LinkRoute, 'requiresLogIn' | 'resetStack' | 'linkType'>> = {},
): LinkRoute => ({
  routeName,
  requiresLogIn: false,
  resetStack: false,
  path: typeof pattern === 'string' ? linkPattern(pattern) : pattern,
  ...options,
});

const shared = (pattern: string, linkType: LinkRoute['linkType']) =>
  route(pattern, 'MapWrapperScreen', { requiresLogIn: true, linkType });

/** Screens that open by their own name, for whoever is signed in. */
const SCREENS: [path: string, routeName: string][] = [
  ['/map-wrapper-screen', 'MapWrapperScreen'],
  ['/offline-maps-list-screen-variant-a', 'OfflineMapsListScreen'],
  ['/settings', 'SettingsScreen'],
  ['/account_screen', 'AccountScreen'],
  ['/search_screen', 'SearchMainScreen'],
  ['/my_devices_screen', 'MyDevicesScreen'],
  ['/weather_screen', 'WeatherScreen'],
  ['/beta_settings_screen', 'AccountBetaScreen'],
  ['/documentation_list_screen', 'DocumentationListScreen'],
  ['/manuals_screen', 'ManualsScreen'],
  ['/lorvex_device_settings_Screen', 'LorvexDeviceSettingsScreen'],
  [
    '/lorvex_registration_without_QR_code_manual_connect_screen',
    'LorvexRegistrationWithoutQrCodeManualConnectScreen',
  ],
  ['/lorvex_registration_pairing_primer_screen', 'LorvexRegistrationWithoutQRCodePrimerScreen'],
  ['/lorvex_manual_wifi_connection_primer_screen', 'LorvexManualWifiConnectionPrimerScreen'],
  ['/lorvex_connect_prepare_screen', 'LorvexConnectPrepareScreen'],
  ['/lorvex_connect_options_screen', 'LorvexConnectOptionsScreen'],
  ['/mfd_connection_failure_screen', 'MfdConnectionFailureScreen'],
  ['/lorvex_connection_failure_screen', 'MfdConnectionFailureScreen'],
  ['/new_tarq_add_connect', 'NewTarqAddNetworkConnectScreen'],
  ['/lorvex_connection_instruction_screen', 'LorvexConnectionInstructionScreen'],
  ['/apple_watch_device_info_screen', 'AppleWatchDeviceInfoScreen'],
  ['/trolling_motor_update_transferring_screen', 'TrollingMotorUpdateTransferringScreen'],
  ['/trolling_motor_update_prepare_screen_when_connected', 'TrollingMotorUpdatePrepareScreenWhenConnected'],
  ['/trolling_motor_update_prepare_screen', 'TrollingMotorUpdatePrepareScreen'],
  ['/trolling_motor_update_finish_transfer_screen', 'TrollingMotorUpdateFinishTransferScreen'],
  ['/trolling_motor_device_info_screen', 'TrollingMotorDeviceInfoScreen'],
  ['/connect_watch_to_rovane_primer_screen', 'ConnectWatchToRovanePrimerScreen'],
  ['/connect_watch_to_rovane_success_screen', 'ConnectWatchToRovaneSuccessScreen'],
  ['/scanning_for_rovane_screen', 'ScanningForRovaneScreen'],
  ['/trolling_motor_register_screen', 'TrollingMotorRegisterScreen'],
  ['/trolling_motor_pre_paring_screen', 'TrollingMotorPreParingScreen'],
  ['/input_screen', 'InputScreen'],
  ['/routes_edit_screen', 'RoutesEditScreen'],
  ['/routes_save_screen', 'RoutesSaveScreen'],
  ['/public_places_contribute_nearby_places_screen', 'PublicPlacesContributeNearbyPlacesScreen'],
  ['/public_places_contribute_success_screen', 'PublicPlacesContributeSuccessScreen'],
  ['/public_places_contribute_location_screen', 'PublicPlacesContributeLocationScreen'],
  ['/content_videos_screen', 'ContentVideosScreen'],
  ['/telvar_chart_settings_mpa_area_screen', 'TelvarChartSettingsMPAAreaScreen'],
  ['/telvar_chart_settings_mpa_zone_screen', 'TelvarChartSettingsMPAZoneScreen'],
  ['/telvar_chart_settings_categories_screen', 'TelvarChartSettingsCategoriesScreen'],
  ['/telvar_chart_settings_root_categories_screen', 'TelvarChartSettingsRootCategoriesScreen'],
  ['/shading_presets_screen', 'TelvarChartSettingsRootCategoriesScreen'],
  ['/public_places_contribute_category_screen', 'PublicPlacesContributeCategoryScreen'],
  ['/public_places_contribute_name_screen', 'PublicPlacesContributeNameScreen'],
  ['/public_places_contribute_summary_screen', 'PublicPlacesContributeSummaryScreen'],
  ['/public_places_contribute_meta_screen', 'PublicPlacesContributeMetaScreen'],
  ['/public_places_edit_review_screen', 'PublicPlacesEditReviewScreen'],
  ['/weather_preferences_screen', 'WeatherPreferencesScreen'],
  ['/auto_route_settings_screen', 'AutoRouteSettingsScreen'],
  ['/auto_route_select_point_screen', 'AutoRouteSelectPointScreen'],
  ['/track_variables_screen', 'TrackVariablesScreen'],
  ['/tracks_save_screen', 'TracksSaveScreen'],
  ['/account_beta_screen', 'AccountBetaScreen'],
  ['/account_options_screen', 'AccountOptionsScreen'],
  ['/content_documentation_screen', 'ContentDocumentationScreen'],
  ['/track_gpx_export_screen', 'TrackGPXExportScreen'],
  ['/track_compare_variables_screen', 'TrackCompareVariablesScreen'],
  ['/content_dashboard_screen', 'ContentDashboardScreen'],
  ['/customer_support_success_screen', 'CustomerSupportSuccessScreen'],
  ['/gallery_lightbox_screen', 'GalleryLightboxScreen'],
  ['/gallery_overview_screen', 'GalleryOverviewScreen'],
  ['/help_and_feedback_screen', 'HelpAndFeedbackScreen'],
  ['/radar_edit_boat_screen', 'RadarEditBoatScreen'],
  ['/search_weather_screen', 'SearchWeatherScreen'],
  ['/track_add_places_screen', 'TrackAddPlacesScreen'],
  ['/search_main_screen', 'SearchMainScreen'],
  ['/radar_list_screen', 'RadarListScreen'],
  ['/radar_enabled_screen', 'RadarEnabledScreen'],
  ['/full_comment_list_screen', 'FullCommentListScreen'],
  ['/offline_maps_download_select_screen', 'OfflineMapsDownloadSelectScreen'],
  ['/onboarding_screen', 'OnboardingScreen'],
  ['/device_issues_screen', 'DeviceIssuesScreen'],
  ['/device_issues_description_screen', 'DeviceIssuesDescriptionScreen'],
];

const DEVICE_LINKS: LinkRoute[] = [
  ...CHARTPLOTTER_LINKS.map((pattern) => route(pattern, 'MfdRegistrationDeepLinkContainerScreen')),
  ...NEWER_UPDATE_LINKS.map((pattern) => route(pattern, 'MavrinSoftwareUpdateContainerScreen')),
  ...LORVEX_LINKS.map((pattern) =>
    route(pattern, 'LorvexRegistrationDeepLinkContainerScreen', { requiresLogIn: true }),
  ),
];

/**
 * The first row that matches wins, so the order counts: a pattern that extends another stands before it,
 * because a last parameter takes all the rest of the path.
 */
export const LINK_ROUTE_TABLE: LinkRoute[] = [
  route('/login/magic-link/:email/:token', 'LoginMagicLinkWaitScreen', { resetStack: true }),
  route('/login/token/:loginToken', 'LoginMagicLinkWaitScreen', { resetStack: true }),
  route('email_callback.html?action=:action&token=:token&brand=:brand', 'SignedOutScreen'),
  route(
    'email_callback.html?action=:action&brand=:brand&client_assertion=:clientAssertion',
    'SignedOutScreen',
  ),
  shared('/shared/remote/:responseId/:responseSecret', 'PRIVATE_ITEM_SHARING'),
  shared('redirect-track.html?id=:responseId&key=:responseSecret', 'PRIVATE_ITEM_SHARING'),
  shared('redirect-place.html?id=:responseId&key=:responseSecret', 'PRIVATE_ITEM_SHARING'),
  shared('redirect-route.html?id=:responseId&key=:responseSecret', 'PRIVATE_ITEM_SHARING'),
  shared('/core/select/bottom-sheet/@:lng,:lat/new_place', 'NEW_PLACE_SHARING'),
  shared('/place/:placeId', 'PUBLIC_PLACE_SHARING'),
  route('/login/quarn-magic-link/:email/:password', 'QuarnLoginWaitScreen', { resetStack: true }),
  ...SCREENS.map(([path, routeName]) => route(path, routeName, { requiresLogIn: true })),
  ...DEVICE_LINKS,
];

const rowFor = (rows: LinkRoute[]) => (path: string) => rows.find((row) => row.path.match(path));

export const findPath = rowFor(LINK_ROUTE_TABLE);
/** For the path of a link that a device has written, as it stands there. */
export const findDeviceLink = rowFor(DEVICE_LINKS);
