/**
 * The events of use, by their names in the makers' reports: those count on every letter, odd ones included.
 * Steps of a funnel are numbered, and end in `_FAIL` or `_FAILED` where one went wrong.
 */
export const EVENTS = {
  SESSION: {
    INITIAL_APP_LAUNCH: 'First session launched',
  },
  FUNNEL_LOGIN: {
    STEP2: 'Login succeeded',
    STEP2_FAILED: 'Login failed',
  },
  FUNNEL_ONBOARDING: {
    STEP5: 'Signup succeeded',
    STEP6: 'User authenticated',
    STEP3_FAILED: 'Signup failed',
    ONBOARDING_ENTRY_VIEWED: 'Onboarding entry viewed',
    ONBOARDING_STARTED: 'Onboarding started',
  },
  ADD_DEVICE_FUNNEL: {
    STEP0: 'Add Device viewed',
    STEP1: 'Primed connection instructions',
    STEP2: 'Add Device details scanned',
    STEP2_FAIL: 'Add Device details failed',
    STEP3: 'Add Device name set',
    STEP4: 'Add Device succeeded',
    STEP4_FAIL: 'Add Device failed',
  },
  ADD_MFD_DEVICE: {
    VIEWED_REGISTER_MFD_CONFIRMATION: 'Add Device register viewed',
    VIEWED_REGISTRATION_SUCCESS: 'Add Device register succeeded',
    VIEWED_REGISTRATION_DEEP_LINK_CONTAINER: 'Deeplink container viewed',
    VIEWED_REGISTER_MFD_WIFI_CONNECTION_FAILED_SCREEN: 'MFD connection failure viewed',
    VIEWED_REGISTER_MFD_WIFI_CONNECTING_SCREEN: 'MFD wifi connecting viewed',
  },
  ROUTES: {
    VIEWED_CREATE_ROUTE: 'Create route viewed',
    VIEWED_ROUTES_SAVE: 'Route settings viewed',
    CREATED_ROUTE: 'Route created',
  },
  WEATHER_PREFERENCES: {
    VIEWED_WEATHER_PREFERENCES: 'Weather preferences viewed',
    WEATHER_PREFERENCES_CHANGED: 'Weather preferences changed',
  },
  TRACKS: {
    RECORDING_TRACK: 'Track record started',
    TRACK_SAVED: 'Track saved',
  },
  SHARES: {
    SHARE_ITEM_OPENED: 'Share Item opened',
    SHARE_ITEM_SAVED: 'Share Item saved',
    SHARE_NEW_PLACE_OPENED: 'Share New place opened',
    SHARE_PUBLIC_PLACE_OPENED: 'Share Public place opened',
  },
  SEARCH: {
    SEARCH_MENU_OPEN: 'Search viewed',
    SEARCH_SUCCEEDED: 'Search succeeded',
  },
  RADAR: {
    ENABLED_TRAFFIC: 'Traffic enabled',
    DISABLED_TRAFFIC: 'Traffic disabled',
    RADAR_ENABLED_SCREEN: 'Radar enabled viewed',
  },
  PERMISSIONS: {
    ACCEPTED_PUSH: 'Push accepted',
    DECLINED_PUSH: 'Push declined',
  },
  MAP_SELECTION: {
    SET_MAP_OPTIONS: 'Map options set',
    MAP_LAYER_ENABLED: 'Layer enabled',
    MAP_LAYER_DISABLED: 'Layer disabled',
    SET_CRUISING_GUIDE_VISIBLE: 'Cruising guide vis changed',
  },
  COORDINATES: {
    SEARCH_OPEN: 'SbC opened',
    BACK_BUTTON: 'SbC back pressed',
    SELECT_COORDINATES: 'SbC coordinates selected',
  },
  HOME_HARBOR: {
    HOME_HARBOR_EDIT_VIEWED: 'Home Harbor edit viewed',
    HOME_HARBOR_SET: 'Home Harbor set',
    HOME_HARBOR_SAVED: 'Home Harbor saved',
    HOME_HARBOR_DELETED: 'Home Harbor deleted',
  },
  AUTO_ROUTE: {
    ROUTE_REQUESTED: 'Autoroute requested',
    ROUTE_SUCCEEDED: 'Autoroute request succeeded',
    ROUTE_FAILED: 'Autoroute request failed',
    ROUTE_NAVIGATE: 'Autoroute navigate started',
  },
  PLANNING: {
    AUTOROUTE_EDIT_VIEWED: 'Autoroute edit viewed',
    AUTOROUTE_EDITED: 'Autoroute edited',
  },
  GUIDE: {
    GUIDE_ITEM_VIEWED: 'Guide item viewed',
  },
  WEATHER: {
    WEATHER_OPENED: 'Weather viewed',
    WEATHER_SEARCH_OPEN: 'Weather search viewed',
  },
  WEATHER_OVERLAY: {
    LAYER_ENABLED: 'Layer enabled',
  },
  DOWNLOAD: {
    DOWNLOAD_MAPS_VIEWED: 'Download offline maps viewed',
    DOWNLOAD_MAPS_STARTED: 'Download offline maps started',
    DOWNLOAD_MAPS_SUCCEEDED: 'Download offline maps succeeded',
  },
  NPS: {
    NPS_DIALOG_OPENED: 'NPS viewed',
  },
  PUBLIC_PLACES_CONTRIBUTION: {
    PUBLIC_PLACE_CONTRIBUTE_VIEWED: 'Public place contribute viewed',
    PUBLIC_PLACE_CONTRIBUTE_DETAILS: 'Public place details viewed',
    PUBLIC_PLACE_CONTRIBUTE_SUCCESS: 'Public place created',
  },
  MEASURE_DISTANCE: {
    TOOL_VIEWED: 'Measure Distance viewed',
    POINT_ADDED: 'Measure Distance point added',
  },
  MAP_LAYERS_PANEL: {
    MAP_LAYERS_PANEL_VIEWED: 'Map Layers Panel viewed',
  },
  POWER_SAVING_OPTION: {
    POWER_SAVING_OPTION_CHANGED: 'Power saving option changed',
  },
  CUSTOMER_SUPPORT: {
    POST_MESSAGE_SUCCESS: 'CS request sent',
  },
  DATA_MANAGEMENT: {
    MANAGE_MODE_VIEWED: 'DM Manage mode entered',
    FILTER_APPLIED: 'DM Data filtered',
    EDIT_APPLIED: 'DM Data edited',
  },
  FUNNEL_TM_ADDING: {
    STARTED: 'TM add started',
    INSTRUCTION1_VIEWED: 'TM preparation viewed',
    INSTRUCTION2_VIEWED: 'TM pairing viewed',
    SCAN_START: 'TM scan started',
    SCAN_FAILURE: 'TM scan failed',
    SCANNED: 'TM scan succeeded',
    NAME_SET: 'TM add name succeeded',
    POST_FAILURE: 'TM post failed',
    SUCCESS: 'TM add succeeded',
  },
  FUNNEL_TM_UPDATE_FW: {
    STARTED: 'TM FW update started',
    DOWNLOAD_START: 'TM FW download started',
    DOWNLOADED: 'TM FW download succeeded',
    DOWNLOAD_FAILURE: 'TM FW download failed',
    TRANSFER_STARTED: 'TM FW transfer started',
    TRANSFER_CANCELLED: 'TM FW transfer cancelled',
    TRANSFER_FINISH: 'TM FW transfer succeeded',
    TRANSFER_VERIFIED: 'TM FW transfer verified',
    TRANSFER_FAILURE: 'TM FW transfer failed',
    SUCCESS: 'TM FW update succeeded',
  },
  GPX_IMPORT: {
    FINISHED_IMPORT: 'GPX file imported',
  },
  SCREEN: {
    ORIENTATION_CHANGED: 'Device orientation changed',
    SPLIT_SCREEN_ENTERED: 'Split screen entered',
    SPLIT_SCREEN_EXITED: 'Split screen exited',
  },
  WEATHER_ALONG_THE_ROUTE: {
    WEATHER_VIEWED: 'RURO viewed',
  },
  CATEGORY_SEARCH: {
    CATEGORY_SELECTED: 'Search POIs viewed',
  },
  BRANDED_ONBOARDING: {
    VIEWED: 'Brand onboarding viewed',
    SUCCEEDED: 'Brand onboarding succeeded',
    NOT_NOW: 'Brand onboarding dismissed',
    DISMISSED: 'Brand onboarding disabled',
  },
  MFD_MIRRORING: {
    START: 'MFD mirroring started',
    STOP: 'MFD mirroring stopped',
  },
  QUARN: {
    LOGIN_ERROR: 'Auth issue found',
  },
  CONTENT_DASHBOARD: {
    CD_VIEWED: 'CD viewed',
    CD_DOCS_VIEWED: 'CD docs viewed',
    CD_DOC_INFO_VIEWED: 'CD doc info viewed',
    CD_VIDEOS_VIEWED: 'CD videos viewed',
    CD_VIDEO_PLAYED: 'CD video played',
    CD_FAQ_VIEWED: 'CD FAQ viewed',
  },
  SELECTION: {
    SHORT_PRESS: 'Short press selected',
  },
  DEPTH_SHADING: {
    PRESET_SAVED: 'DS Preset saved',
    PRESET_LIST_VIEWED: 'DS Preset list viewed',
    PRESETS_ENABLED: 'DS Preset enabled',
  },
  TELVAR: {
    TELVAR_BACKGROUND_ERROR: 'Telvar background error',
    TELVAR_OFFLINE_ERROR: 'Telvar offline error',
    TELVAR_INIT_ERROR: 'Telvar init error',
  },
  VYX_OFFLINE_MFD_WRNT_SYNC: {
    START: 'VYX Offline WRnT sync start',
    COMPLETED: 'VYX Offline WRnT sync completed',
    ERROR: 'VYX Offline WRnT sync error',
    ADD_RECORD: 'VYX Offline WRnT sync success',
  },
  VYX_SOFTWARE_UPDATE: {
    START: 'VYX SW update started',
    COMPLETED: 'VYX SW install verified',
    NO_SD_CARD: 'VYX SW update - No SD Card',
    DOWNLOAD_START: 'VYX SW download started',
    DOWNLOAD_SUCCEEDED: 'VYX SW download succeeded',
    DOWNLOAD_FAILED: 'VYX SW download failed',
    TRANSFER_STARTED: 'VYX SW transfer started',
    TRANSFER_SUCCEEDED: 'VYX SW transfer succeeded',
    TRANSFER_FAILED: 'VYX SW transfer failed',
    CANCEL: 'VYX SW update cancelled',
  },
  ROUTE: {
    STARTED: 'Route started',
    SAVED: 'Route saved',
    FIRST_LEG_CREATED: 'Route first leg created',
    POINT_RENAMED: 'Route point renamed',
  },
  TIDES_AND_CURRENTS: {
    TIDE_STATION_VIEWED: 'Tide station viewed',
  },
  ANCHORING_ALARM: {
    SET_ANCHORING_ALARM_IS_ENABLED: 'Anchoring enabled or disabled',
    ANCHORING_ALARM_TRIGGERED_ANALYTICS: 'Anchoring alarm triggered',
    ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS: 'Anchoring settings changed',
    ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS: 'Anchoring settings rejected',
  },
  DOCUMENTATION: {
    CHANGE_DOCUMENTATION_LINK: 'Documentation file downloaded',
    DOCUMENT_OPENED: 'Documentation was opened',
  },
  OTA_UPDATE_NOTIFICATION_FUNNEL: {
    UPDATE_NOTIFIED: 'OTA Update Notified',
    UPDATE_NOTIFICATION_CLICKED: 'OTA Update Notification clicked',
    UPDATE_DOWNLOAD_INITIATED: 'OTA Update download initiated',
  },
} as const;
