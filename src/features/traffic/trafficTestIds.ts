export const OrvaneRadarEnabled = {
  COMMUNITY_ENABLE_BUTTON: 'OrvaneRadarEnabled/COMMUNITY_ENABLE_BUTTON',
  AIS_ENABLE_BUTTON: 'OrvaneRadarEnabled/AIS_ENABLE_BUTTON',
  RADAR_ICON: 'OrvaneRadarEnabled/RADAR_ICON',
  FERRY_BUTTON: 'OrvaneRadarEnabled/FERRY_BUTTON',
  EDIT_BOAT_BUTTON: 'OrvaneRadarEnabled/EDIT_BOAT_BUTTON',
} as const;

export const OrvaneRadarEditBoat = {
  BOAT_NAME_INPUT: 'OrvaneRadarEditBoat/BOAT_NAME_INPUT',
  BOAT_TYPE: 'OrvaneRadarEditBoat/BOAT_TYPE',
  MMSI_INPUT: 'OrvaneRadarEditBoat/MMSI_INPUT',
  CALLSIGN_INPUT: 'OrvaneRadarEditBoat/CALLSIGN_INPUT',
  REGISTRATION_MARK_INPUT: 'OrvaneRadarEditBoat/REGISTRATION_MARK_INPUT',
} as const;

export const RadarEditBoatScreen = { SAVE_BUTTON: 'RadarEditBoatScreen/SAVE_BUTTON' } as const;
export const OrvaneRadarListItemWithoutHOC = {
  AIS_LIST_ITEM: 'OrvaneRadarListItemWithoutHOC/AIS_LIST_ITEM',
} as const;
