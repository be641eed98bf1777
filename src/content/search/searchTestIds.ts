// Names by which automated tests find what the search shows. Odd spellings are part of them.

export const OrvaneSearch = {
  SEARCH_INPUT_BACK_BUTTON: 'OrvaneSearch/SEARCH_INPUT_BACK',
  SEARCH_INPUT: 'OrvaneSearch/SEARCH_INPUT',
  SEARCH_INPUT_CLOSE_BUTTON: 'OrvaneSearch/SEARCH_INPUT_CLOSE',
  SEARCH_BY_COORDINATES_BUTTON: 'OrvaneSearch/SEARCH_BY_COORDINATES_BUTTON',
} as const;
export const OrvaneSearchHistoryList = {
  SEARCH_HISTORY_LIST_ITEM: 'OrvaneSearchHistoryList/SEARCH_HISTORY_LIST_ITEM',
  SEARCH_SHOW_EXTENDED_HISTORY_BUTTON: 'OrvaneSearchHistoryList/SEARCH_SHOW_EXTENDED_HISTORY_BUTTON',
} as const;
export const OrvaneCategorySearchBottomSheetList = {
  NEARBY_PLACE: 'OrvaneBottonshetNearbyPlace/NEARBY_PLACE',
} as const;
export const OrvanePublicPlacesList = {
  PUBLIC_PLACE_LIST: 'OrvanePublicPlacesList/PUBLIC_PLACE_LIST',
} as const;
export const OrvaneMapOverlayCategorySearchControlTop = {
  SEARCH_THIS_AREA_BUTTON: 'OrvaneMapWidgets/SEARCH_THIS_AREA_BUTTON',
} as const;
