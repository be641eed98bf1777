/**
 * Aids for developers. A release is built with the values that stand here.
 * What each one changes is told where it is read.
 */
export const DEBUG_TELVAR = true;
export const NOTIFY_WHEN_FOUND_NEW_UPDATE = true;
export const DEBUG_AUTO_UPDATE = false;
export const DEBUG_MFD = false;
export const DEBUG_LORVEX = false;
export const DEBUG_MFD_MONITOR = false;
export const DEBUG_TARQ_UPLOAD = false;
export const DEBUG_MFD_MIRRORING = false;
export const DEBUG_ZORVIK_UPDATER = false;
export const DEBUG_DUMP_STORE = false;
export const DEBUG_SARDEL = false;
export const DEBUG_DOWNLOADS = false;
export const DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR = false;
export const DEBUG_BACKGROUND_DOWNLOADER_SIMULATOR_MOCKING_ERROR = false;
export const DEBUG_BACKGROUND_UPLOADER_SIMULATOR = false;
export const DEBUG_BACKGROUND_UPLOADER_SIMULATOR_MOCKING_ERROR = false;
export const DEBUG_ZORVIK_UPDATER_REAL_FLOW = false;
export const DEBUG_LOCATION_SERVICE = false;
export const DEBUG_VERSION_COMPARE = false;
export const MOCK_PRODUCT_SERVER = false;
export const DEBUG_USING_MOCK_TARQ = false;
export const DEBUG_USING_MOCK_SENSOR_LOG = false;
export const DEBUG_VYX_DETAIL = false;
export const DEBUG_MOCK_WIFI = false;
export const DEBUG_MOCK_OPEN_SETTING_SWITCH_WIFI = false;
export const DEBUG_USE_MOCK_ZORVIK_API = false;
export const DEBUG_USING_MOCK_ZORVIK_PAIR = false;
export const DEBUG_BACKGROUND_UPLOADER_USING_MOCK_S3 = false;
export const ENABLE_SFWUPDATE_LOGS = false;
export const ENABLE_SENSORLOGS_LOGS = false;
export const LOG_SYNC_PERFORMANCE = false;
export const DEBUG_ANALYTCS = false;
export const SHOW_IN_BUILD_PACKAGE_SHOWCASE = false;
export const SHOW_GORLIN_SHOWCASE = false;
