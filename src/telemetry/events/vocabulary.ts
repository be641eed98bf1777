import { setOnboardingViewed } from '@/account/onboarding/brandedOnBoarding';
import { analyticEventOnboardingStarted } from '@/account/onboarding/onboardingDue';
import {
  addMapStyleTypeOption,
  removeMapStyleTypeOption,
  setCruisingGuideVisible,
  setOptions,
} from '@/chart/camera/mapState';
import {
  pressBackButton,
  selectCoordinates,
  setSearchIsActive,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { saveDepthShadingParams, switchDepthShadingUsage } from '@/chart/depthShading/depthShading';
import { setVisibleHint } from '@/chart/hints/hintsState';
import { setMapOverlayRootMode, setMapOverlaySelectorVisible } from '@/chart/modes/overlayState';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { manageItems } from '@/content/items/dataManagement/manageItems';
import { importFinished } from '@/content/items/exchange/dataImportState';
import { applyFilters, enableFilters } from '@/content/items/filtering/filteringState';
import { getShareDetailSuccess, saveShareSuccess } from '@/content/items/shares/sharesActions';
import {
  analyticEventDeleteHomeHarbor,
  analyticEventHomeHarborEditViewed,
  analyticEventHomeHarborSet,
  analyticEventSaveHomeHarbor,
} from '@/content/places/homeHarbor/homeHarborState';
import { placeSelectedAnalyticEvent, postPlaceSuccess } from '@/content/places/placesState';
import { setPublicPlaceCreationSuccess } from '@/content/publicPlaces/contribution/contributionState';
import {
  getPublicPlaceSuccess,
  putPublicPlaceReviewSuccess,
} from '@/content/publicPlaces/publicPlacesActions';
import {
  getAutoRouteListFailure,
  getAutoRouteListRequest,
  getAutoRouteListSuccess,
} from '@/content/routes/autoRoute/autoRouteState';
import { setRoute } from '@/content/routes/liveRoute/liveRouteState';
import { addPoints } from '@/content/routes/measureDistance/measureDistanceState';
import { postRouteSuccess } from '@/content/routes/routesState';
import { setCategory } from '@/content/search/category/categorySearchState';
import { setSearchCompletion } from '@/content/search/searchState';
import { startRecording } from '@/content/tracks/recording/recordingState';
import { postTrackSuccess } from '@/content/tracks/tracksActions';
import { setScreenOrientation, setSplitScreen } from '@/core/deviceState/screen';
import { NAVIGATE } from '@/core/navigation/screenOpened';
import { AUTH_ACTION_TYPES } from '@/core/session/authActions';
import { USER_SETTINGS } from '@/core/settings/userSettingsChange';
import {
  changeDocumentationLink,
  documentOpenedAnalytics,
} from '@/devices/help/documents/documentationState';
import {
  downloadFirmwareFailure,
  downloadFirmwareRequest,
  downloadFirmwareSuccess,
  findNewTrollingMotorFailure,
  findNewTrollingMotorSuccess,
  transferFirmwareCancel,
  transferFirmwareFailure,
  transferFirmwareRequest,
  transferFirmwareSuccess,
  transferFirmwareVerifyResult,
} from '@/devices/link/motors/trollingMotorState';
import { mfdMirroringSession } from '@/devices/mirroring/mirroringState';
import {
  addDeviceFailure,
  addDeviceSuccess,
  cancel as cancelAddingDevice,
  setDetails,
  setGivenDeviceName,
  start as startAddingDevice,
} from '@/devices/registry/addingState';
import { postDeviceFailure, postDeviceRequest } from '@/devices/registry/deviceActions';
import {
  addSyncRecord,
  setError as setSyncError,
  end as syncEnded,
  start as syncStarted,
} from '@/devices/sync/syncState';
import {
  OTAUpdateClicked,
  OTAUpdateDownloadInitiated,
  OTAUpdateNotified,
} from '@/devices/updates/notificationEvents';
import { SoftwareUpdateActionTypes } from '@/devices/updates/softwareUpdates';
import {
  mfdUpdateUploadFailure,
  mfdUpdateUploadStarted,
  mfdUpdateUploadSuccess,
} from '@/devices/updates/transfer/uploadState';
import {
  ANCHORING_ALARM_ANALYTICS_TYPES,
  anchoringAlarmTriggeredAnalytics,
  setAnchoringAlarmIsEnabled,
} from '@/features/anchoring/anchoringState';
import { downloadPackSuccess } from '@/features/offlineCharts/offlineMapsState';
import { socketConnectRequest, socketDisconnect } from '@/features/traffic/trafficState';
import { changeOverlayType } from '@/features/weather/overlay/weatherOverlayState';
import { FCMPermissionDeclined, FCMPermissionGranted } from '@/notifications/push/pushNotificationsState';
import { openNPSDialog } from '@/settings/rating/npsState';
import { postCustomerSupportMessageSuccess } from '@/settings/support/supportActions';
import { AWAITED_ACTIONS } from './awaitedActions';

/** The actions that mean something to analytics, each by its owner's own constant. */
export const REDUX_ACTIONS = {
  NAVIGATION_NAVIGATE: NAVIGATE,
  ONBOARDING_STARTED: analyticEventOnboardingStarted.type,
  SCREEN_SPLIT: setSplitScreen.type,
  SCREEN_ORIENATION: setScreenOrientation.type,

  SET_MAP_OPTIONS: setOptions.type,
  ADD_MAP_STYLE_TYPE: addMapStyleTypeOption.type,
  REMOVE_MAP_STYLE_TYPE: removeMapStyleTypeOption.type,
  SET_CRUISING_GUIDE_VISIBLE: setCruisingGuideVisible.type,
  DEPTH_SHADING_PRESET_SAVED: saveDepthShadingParams.type,
  DEPTH_SHADING_ENABLED: switchDepthShadingUsage.type,
  MAP_ITEM_SELECTED: selectItemSuccess.type,
  SET_ROOT_MODE: setMapOverlayRootMode.type,
  SET_OVERLAY_SELECTOR_VISIBLE: setMapOverlaySelectorVisible.type,
  SET_VISIBLE_HINT: setVisibleHint.type,
  WEATHER_OVERLAY: changeOverlayType.type,

  SAVE_PLACE: postPlaceSuccess.type,
  SELECT_PLACE_SUCCESS: placeSelectedAnalyticEvent.type,
  HOME_HARBOR_EDIT_VIEWED: analyticEventHomeHarborEditViewed.type,
  HOME_HARBOR_SET: analyticEventHomeHarborSet.type,
  SAVE_HOME_HARBOR: analyticEventSaveHomeHarbor.type,
  DELETE_HOME_HARBOR: analyticEventDeleteHomeHarbor.type,
  POST_ROUTE_SUCCESS: postRouteSuccess.type,
  AUTOROUTE_START_NAVIGATION: setRoute.type,
  MEASURE_DISTANCE_ADD_POINTS: addPoints.type,
  GET_AUTOROUTE_REQUEST: getAutoRouteListRequest.type,
  GET_AUTOROUTE_SUCCESS: getAutoRouteListSuccess.type,
  GET_AUTOROUTE_FAILURE: getAutoRouteListFailure.type,
  RECORDING_TRACK: startRecording.type,
  SAVE_TRACK: postTrackSuccess.type,

  SEARCH_SUCCEEDED: setSearchCompletion.type,
  OPEN_SEARCH_BY_COORDINATES: setSearchIsActive.type,
  COORDINATES_BACK_BUTTON_PRESSED: pressBackButton.type,
  SELECTED_SEARCHED_COORDINATES: selectCoordinates.type,
  SET_CATEGORY_SEARCH: setCategory.type,
  SET_PUBLIC_PLACE_CREATION_SUCCESS: setPublicPlaceCreationSuccess.type,
  PUBLIC_PLACE_REVIEWED: putPublicPlaceReviewSuccess.type,
  GET_PUBLIC_PLACE_SUCCESS: getPublicPlaceSuccess.type,

  SHARE_ITEM_OPENED: getShareDetailSuccess.type,
  SHARE_ITEM_SAVED: saveShareSuccess.type,
  GPX_FILE_IMPORTED: importFinished.type,
  DATA_MANAGEMENT_MODE_OPENED: enableFilters.type,
  DATA_MANAGEMENT_FILTER_APPLIED: applyFilters.type,
  DATA_MANAGEMENT_MANAGE_ITEMS: manageItems.type,

  START_MAPS_DOWNLOAD: downloadPackSuccess.type,
  ENABLED_TRAFFIC: socketConnectRequest.type,
  DISABLED_TRAFFIC: socketDisconnect.type,
  SET_ANCHORING_ALARM_IS_ENABLED: setAnchoringAlarmIsEnabled.type,
  ANCHORING_ALARM_TRIGGERED_ANALYTICS: anchoringAlarmTriggeredAnalytics.type,
  ...ANCHORING_ALARM_ANALYTICS_TYPES,

  AUTH_LOGIN_SUCCESS: AUTH_ACTION_TYPES.LOGIN_SUCCESS,
  AUTH_LOGIN_FAILURE: AUTH_ACTION_TYPES.LOGIN_FAILURE,
  AUTH_FACEBOOK_LOGIN_SUCCESS: AUTH_ACTION_TYPES.LOGIN_FACEBOOK_SUCCESS,
  AUTH_FACEBOOK_LOGIN_FAILURE: AUTH_ACTION_TYPES.LOGIN_FACEBOOK_FAILURE,
  AUTH_SIGNUP_SUCCESS: AUTH_ACTION_TYPES.SIGNUP_SUCCESS,
  AUTH_FACEBOOK_SIGNUP_SUCCESS: AUTH_ACTION_TYPES.SIGNUP_FACEBOOK_SUCCESS,
  AUTH_FACEBOOK_SIGNUP_FAILURE: AUTH_ACTION_TYPES.SIGNUP_FACEBOOK_FAILURE,
  GET_USER_DATA_SUCCESS: AUTH_ACTION_TYPES.GET_USER_SUCCESS,
  ...USER_SETTINGS,
  BRANDED_ONBOARDING_VIEWED: setOnboardingViewed.type,

  ADD_DEVICE_START: startAddingDevice.type,
  ADD_DEVICE_SET_DETAILS: setDetails.type,
  ADD_DEVICE_SET_GIVEN_NAME: setGivenDeviceName.type,
  ADD_DEVICE_CANCEL: cancelAddingDevice.type,
  ADD_DEVICE_SUCCESS: addDeviceSuccess.type,
  ADD_DEVICE_FAILED: addDeviceFailure.type,
  DEVICE_POST_REQUEST: postDeviceRequest.type,
  DEVICE_POST_FAILURE: postDeviceFailure.type,
  VYX_SOFTWARE_UPDATE_START: SoftwareUpdateActionTypes.START,
  VYX_SOFTWARE_UPDATE_COMPLETED: SoftwareUpdateActionTypes.COMPLETE,
  VYX_SOFTWARE_UPDATE_CANCELLED: SoftwareUpdateActionTypes.CANCEL,
  VYX_SOFTWARE_UPDATE_DOWNLOAD_START: SoftwareUpdateActionTypes.DOWNLOAD_START,
  VYX_SOFTWARE_UPDATE_DOWNLOAD_SUCCEEDED: SoftwareUpdateActionTypes.DOWNLOAD_SUCCEEDED,
  VYX_SOFTWARE_UPDATE_DOWNLOAD_FAILED: SoftwareUpdateActionTypes.DOWNLOAD_FAILED,
  VYX_SOFTWARE_UPDATE_TRANSFER_START: mfdUpdateUploadStarted.type,
  VYX_SOFTWARE_UPDATE_TRANSFER_SUCCEEDED: mfdUpdateUploadSuccess.type,
  VYX_SOFTWARE_UPDATE_TRANSFER_FAILED: mfdUpdateUploadFailure.type,
  OTA_UPDATE_NOTIFICATION_NOTIFIED: OTAUpdateNotified.type,
  OTA_UPDATE_NOTIFICATION_CLICKED: OTAUpdateClicked.type,
  OTA_UPDATE_NOTIFICATION_DOWNLOAD_INITIATED: OTAUpdateDownloadInitiated.type,
  TM_SCAN_SUCCEEDED: findNewTrollingMotorSuccess.type,
  TM_SCAN_FAILURE: findNewTrollingMotorFailure.type,
  TM_FW_DOWNLOAD_START: downloadFirmwareRequest.type,
  TM_FW_DOWNLOAD: downloadFirmwareSuccess.type,
  TM_FW_DOWNLOAD_FAILURE: downloadFirmwareFailure.type,
  TM_FW_TRANSFER_START: transferFirmwareRequest.type,
  TM_FW_TRANSFER_CANCEL: transferFirmwareCancel.type,
  TM_FW_TRANSFER_FAILURE: transferFirmwareFailure.type,
  TM_FW_TRANSFER_FINISH: transferFirmwareSuccess.type,
  TM_FW_RECEIVE_VERIFICATION: transferFirmwareVerifyResult.type,
  MFD_MIRRORING_START: mfdMirroringSession.started.type,
  MFD_MIRRORING_STOP: mfdMirroringSession.stopped.type,

  CHANGE_DOCUMENTATION_LINK: changeDocumentationLink.type,
  DOCUMENT_OPENED_ANALYTICS: documentOpenedAnalytics.type,
  NPS_DIALOG_OPENED: openNPSDialog.type,
  POST_CUSTOMER_SUPPORT_MESSAGE_SUCCESS: postCustomerSupportMessageSuccess.type,
  ACCEPTED_PUSH: FCMPermissionGranted.type,
  DECLINED_PUSH: FCMPermissionDeclined.type,

  VYX_OFFLINE_MFD_WRNT_SYNC_START: syncStarted.type,
  VYX_OFFLINE_MFD_WRNT_SYNC_COMPLETED: syncEnded.type,
  VYX_OFFLINE_MFD_WRNT_SYNC_ERROR: setSyncError.type,
  VYX_OFFLINE_MFD_WRNT_SYNC_ADD_RECORD: addSyncRecord.type,
  ...AWAITED_ACTIONS,
} as const;

/** Fields that a row compares: of a screen's opening itself, else of an action's payload. */
export const REDUX_KEYS = {
  ROUTE_NAME: 'routeName',
  ROOT_MODE: 'mode',
  IS_ENABLED: 'isEnabled',
  IS_AUTO_ROUTE: 'isAutoRoute',
  SEGMENT_EVENT: 'segmentEvent',
  LONG_PRESS_SELECTION: 'isLongPressSelection',
} as const;

/** Screens whose opening is an event. */
export const REDUX_VALUES = {
  CONTENT_DASHBOARD_SCREEN: 'ContentDashboardScreen',
  CONTENT_DOCUMENTATION_SCREEN: 'ContentDocumentationScreen',
  CONTENT_VIDEOS_SCREEN: 'ContentVideosScreen',
  WEATHER_PREFERENCES_SCREEN: 'WeatherPreferencesScreen',
  ROUTES_EDIT_SCREEN: 'RoutesEditScreen',
  ROUTES_SAVE_SCREEN: 'RoutesSaveScreen',
  RADAR_ENABLED_SCREEN: 'RadarEnabledScreen',
  SEARCH_MAIN_SCREEN: 'SearchMainScreen',
  WEATHER_MAIN_SCREEN: 'WeatherScreen',
  WEATHER_SEARCH_SCREEN: 'SearchWeatherScreen',
  DOWNLOAD_MAPS_SCREEN: 'OfflineMapsDownloadSelectScreen',
  ONBOARDING_SCREEN: 'OnboardingScreen',
  DEPTH_SHADING_LIST_SCREEN: 'ShadingPresetsScreen',
  PUBLIC_PLACE_CONTRIBUTE_INITIAL: 'PublicPlacesContributeNameScreen',
  PUBLIC_PLACE_CONTRIBUTE_DETAILS: 'PublicPlacesContributeMetaScreen',
  ADD_MFD_DEVICE_FIND_QR_CODE_SCREEN: 'MfdRegistrationPairingPrimerScreen',
  ADD_MFD_BY_DEEP_LINK_SCREEN: 'MfdRegistrationDeepLinkContainerScreen',
  ADD_MFD_REGISTRATION_SUCCESS_SCREEN: 'MfdRegistrationSuccessScreen',
  ADD_MFD_WIFI_CONNECTION_FAILED_SCREEN: 'MfdConnectionFailureScreen',
  ADD_MFD_WIFI_CONNECTING_SCREEN: 'MfdRegWifiConnectionPrimerScreen',
  TROLLING_MOTOR_ADDING_START_SCREEN: 'TrollingMotorPowerOnScreen',
  TROLLING_MOTOR_ADDING_INSTRUCTION1_SCREEN: 'TrollingMotorPreParingScreen',
  TROLLING_MOTOR_ADDING_INSTRUCTION2_SCREEN: 'TrollingMotorParingScreen',
  TROLLING_MOTOR_ADDING_SCANNING_SCREEN: 'TrollingMotorConnectingScreen',
  TROLLING_MOTOR_ADDING_SUCCESS_SCREEN: 'TrollingMotorRegisterSuccessScreen',
  TROLLING_MOTOR_UPDATE_START_SCREEN: 'TrollingMotorUpdatePrepareScreenWhenConnected',
  TROLLING_MOTOR_UPDATE_SUCCESS_SCREEN: 'TrollingMotorUpdateFinishTransferScreen',
  VYX_SOFTARE_UPDATE_INSERT_SD_CARD_SCREEN: 'MfdSoftwareUpdateInsertSDCardScreen',
} as const;

/** Fixed values that events carry. */
export const PARAMS = {
  PROVIDER: { FACEBOOK: 'facebook', LOCAL: 'local' },
  VARIANT: { DEFAULT: 'default' },
  PLANNING: { PRIVATE_PLACE: 'private' },
} as const;
