export const TracksListScreen = {
  ADD_ICON: 'TracksListScreen/ADD_ICON',
  TRACKS_TEXT_WRAPPER: 'OrvaneTracksListItem/TRACKS_TEXT_WRAPPER',
  THREE_DOTS_ICON: 'OrvanePlacesListItemWithoutHOC/THREE_DOTS_ICON',
  STOP_TRACK: 'TracksListScreen/STOP_TRACK',
  MANAGE_EXIT_BUTTON: 'TracksListScreen/MANAGE_EXIT_BUTTON',
} as const;

export const OrvaneTracksEdit = {
  NAME_INPUT: 'OrvaneTracksEdit/NAME_INPUT',
  START_INPUT: 'OrvaneTracksEdit/START_INPUT',
  DESTINATION_INPUT: 'OrvaneTracksEdit/DESTINATION_INPUT',
  NOTE_INPUT: 'OrvaneTracksEdit/NOTE_INPUT',
  SHOW_TRACK_CHECKBOX: 'OrvaneTracksEdit/SHOW_TRACK_CHECKBOX',
  ADD_PHOTOS_ICON: 'OrvaneTracksEdit/ADD_PHOTOS_ICON',
  REMOVE_PHOTO_ICON: 'OrvaneTracksEdit/REMOVE_PHOTO_ICON',
} as const;

export const TracksSaveScreen = {
  SAVE_BUTTON: 'TracksSaveScreen/SAVE_BUTTON',
  THUMBNAIL_IMAGE: 'TracksSaveScreen/THUMBNAIL_IMAGE',
} as const;

export const TracksImages = {
  GALLERY_IMAGE: 'TracksImages/GALLERY_IMAGE',
  IMAGE_ICON: 'TracksImages/IMAGE_ICON',
} as const;

export const TrackGraphElements = {
  ANIMATION: 'TrackGraphElements/ANIMATION',
  DROPDOWN_FILTER: 'TrackGraphElements/DROPDOWN_FILTER',
} as const;
