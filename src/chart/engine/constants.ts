/** Kinds of notices from the engine, by their numbers. Only the first one is acted on. */
export enum TelvarNotificationTypes {
  MapRefreshNeeded = 0,
  RemoteDeviceAdded = 1,
  RemoteDeviceRemoved = 2,
  RemoteSDAdded = 3,
  RemoteSDRemoved = 4,
  RemoteSDUpdated = 5,
  LocalSDAdded = 6,
  LocalSDRemoved = 7,
  LocalSDUpdated = 8,
  ChartSettingChanged = 9,
  NoDataAvailable = 10,
  RemoteVendorConflict = 11,
  NetworkError = 12,
  DataSynchStarted = 13,
  DataSynchStartedByRemote = 14,
  DataSynchAborted = 15,
  DataSynchAbortedByRemote = 16,
  DataSynchError = 17,
  DataSynchEnded = 18,
  DataSynchOutOfStorage = 19,
  DataSynchConnectionLost = 20,
}

export const TELVAR_LOG_HEADER = '[TELVAR]';

/** The card on which the engine keeps this device's own charts. */
export const MOBILE_SD_CARD_NAME = 'TVR-MOBILE-01';
/** The card that is built into a chartplotter. Nothing can be copied to it. */
export const TELVAR_DEFAULT_READONLY_SKU = 'TVR-BASE-01';

/** A day, in milliseconds. */
export const TIME_TO_CHECK_FOR_NEW_CONTENT = 86_400_000;

/** Of the engine in a chartplotter. The one on this device has the port of the edition. */
export const TELVAR_DEFAULT_PORT = 8443;

export const MAX_LOOPS_TO_WAIT_FOR_TELVAR = 100;
export const MAX_LOOPS_TO_WAIT_FOR_TELVAR_ERROR = 'MAX_NUMBER_POLLING_TELVAR_CALLS';

// Within the folder of the application's documents, or of one user there.
export const TELVAR_DIR = '/telvarsdk';
export const TELVAR_RESOURCES_DIR = '/telvarsdk/resources';
export const TELVAR_STYLES_DIR = `${TELVAR_RESOURCES_DIR}/styles/`;
export const TELVAR_STYLE_FILE = '/telvarsdk/resources/style_index.json';

// Within the resources that come with the application.
export const PQA_DIR = '/pqa';
export const PQA_RESOURCES_DIR = '/pqa/resources';
export const PQA_STYLE_FILE = '/pqa/resources/style_index.json';
export const ANDROID_TELVAR_ASSETS_FOLDER = 'telvarResources';
