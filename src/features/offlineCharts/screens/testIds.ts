/**
 * Names the parts of these screens for tests; the prefixes keep the two MAP_BOX ids apart, and `as
 * const` keeps the literal types.
 */
export const OrvaneOfflineMapsDownloadSelect = {
  MAP_BOX: 'OrvaneOfflineMapsDownloadSelect/MAP_BOX',
  DOWNLOAD_BUTTON: 'OrvaneOfflineMapsDownloadSelect/DOWNLOAD_BUTTON',
} as const;
export const OfflineMapsInspectorIds = { MAP_BOX: 'OfflineMapsInspector/MAP_BOX' } as const;
export const OfflineMapsListIds = {
  ADD_ICON: 'OfflineMapsList/ADD_ICON',
  EMPTY_STATE_ICON: 'OfflineMapsList/EMPTY_STATE_ICON',
  MAP_ICON: 'OfflineMapsList/MAP_ICON',
} as const;
