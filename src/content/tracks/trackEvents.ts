/** What analytics hears of tracks. */
export const TRACK_EVENTS = {
  TRACK_SELECTED: 'Track selected',
  GRAPH_SELECTED: 'Graph selected',
  EXPORT_GPX: 'GPX exported',
  COMPARE_DATA_SET: 'Dataset compared',
  PHOTOS_ADDED_TO_TRACK: 'Photo added',
} as const;
