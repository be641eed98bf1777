export const OrvanePlacesEditLocation = {
  CANCEL_BUTTON: 'OrvanePlacesEditLocation/CANCEL_BUTTON',
  SAVE_BUTTON: 'OrvanePlacesEditLocation/SAVE_BUTTON',
  MAP_BOX: 'OrvanePlacesEditLocation/MAP_BOX',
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
