export const OrvanePlacesListItemWithoutHOC = {
  PLACES_TEXT_WRAPPER: 'OrvanePlacesListItemWithoutHOC/PLACES_TEXT_WRAPPER',
  THREE_DOTS_ICON: 'OrvanePlacesListItemWithoutHOC/THREE_DOTS_ICON',
  HOME_HARBOR_LIST_ITEM: 'OrvanePlacesListItemWithoutHOC/HOME_HARBOR_LIST_ITEM',
  HOME_HARBOR_LIST_ITEM_WITH_WEATHER: 'OrvanePlacesListItemWithoutHOC/HOME_HARBOR_LIST_ITEM_WITH_WEATHER',
  HOME_HARBOR_THREE_DOTS_ICON: 'OrvanePlacesListItemWithoutHOC/HOME_HARBOR_THREE_DOTS_ICON',
  HOME_HARBOR_ICON_WEATHER: 'OrvanePlacesListItemWithoutHOC/HOME_HARBOR_ICON_WEATHER',
  MANAGE_EXIT_BUTTON: 'OrvanePlacesListItemWithoutHOC/MANAGE_EXIT_BUTTON',
} as const;

export const OrvanePlacesEditLocation = {
  CANCEL_BUTTON: 'OrvanePlacesEditLocation/CANCEL_BUTTON',
  SAVE_BUTTON: 'OrvanePlacesEditLocation/SAVE_BUTTON',
  MAP_BOX: 'OrvanePlacesEditLocation/MAP_BOX',
} as const;

export const OrvanePlacesEdit = {
  PLACE_EDIT_LOCATION: 'OrvanePlacesEdit/PLACE_EDIT_LOCATION',
  PLACE_NAME_INPUT: 'OrvanePlacesEdit/PLACE_NAME_INPUT',
  PLACE_DESCRIPTION_INPUT: 'OrvanePlacesEdit/PLACE_DESCRIPTION_INPUT',
  PLACE_CATEGORIES_GROUP: 'OrvanePlacesEdit/PLACE_CATEGORIES_GROUP',
  PLACE_SAVE_BUTTON: 'OrvanePlacesEdit/PLACE_SAVE_BUTTON',
  MAKE_HOME_HARBOR_CHECKBOX: 'OrvanePlacesEdit/MAKE_HOME_HARBOR_CHECKBOX',
  COORDINATES_BUTTON: 'OrvanePlacesEdit/COORDINATES_BUTTON',
  PLACE_CATEGORIES_POPUP: 'OrvanePlacesEdit/PLACE_CATEGORIES_POPUP',
  PLACE_CATEGORIES_POPUP_COLOR: 'OrvanePlacesEdit/PLACE_CATEGORIES_POPUP_COLOR',
  CANCEL_BUTTON_POPUP_CATEGORIES: 'OrvanePlacesEdit/CANCEL_BUTTON_POPUP_CATEGORIES',
  DONE_BUTTON_POPUP_CATEGORIES: 'OrvanePlacesEdit/DONE_BUTTON_POPUP_CATEGORIES',
  CURSOR_COORDINATES: 'OrvanePlacesEdit/CURSOR_COORDINATES',
  EDIT_COORDINATES_BUTTON: 'OrvanePlacesEdit/EDIT_COORDINATES_BUTTON',
  DONE_BUTTON_CHANGE_COORDINATES: 'OrvanePlacesEdit/DONE_BUTTON_CHANGE_COORDINATES',
  BACK_BUTTON_CHANGE_COORDINATES: 'OrvanePlacesEdit/BACK_BUTTON_CHANGE_COORDINATES',
  BACK_BUTTON_EDIT_PLACE: 'OrvanePlacesEdit/BACK_BUTTON_EDIT_PLACE',
} as const;

export const PlacesListScreen = {
  ADD_ICON: 'OrvanePlacesList/ADD_ICON',
  SORT_ICON: 'OrvanePlacesList/SORT_ICON',
} as const;

export const PublicPlaceContributeName = {
  PLACES_NAME_INPUT: 'PublicPlaceContributeName/PLACESNAME',
  NEXT_BUTTON: 'PublicPlaceContributeName/NEXT_BUTTON',
} as const;

export const PublicPlaceContributeCategory = {
  NEXT_BUTTON: 'PublicPlaceContributeCategory/NEXT_BUTTON',
} as const;

export const PublicPlaceIntroduction = {
  NEXT_SKIP_BUTTON: 'PublicPlaceIntroduction/NEXT_SKIP_BUTTON',
} as const;

export const PublicPlaceReviewContribution = {
  SUBMIT_BUTTON: 'PublicPlaceReviewContribution/SUBMIT_BUTTON',
} as const;

export const OrvanePublicPlacesContributeSuccess = {
  SUCCESS_CHECK_BUTTON: 'OrvanePublicPlacesContributeSuccess/SUCCESS_CHECK_BUTTON',
} as const;
