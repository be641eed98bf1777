/** Kinds of shared content; analytics tells the links apart by them. */
export const linkRouteType = {
  PRIVATE_ITEM_SHARING: 'PRIVATE_ITEM_SHARING',
  NEW_PLACE_SHARING: 'NEW_PLACE_SHARING',
  PUBLIC_PLACE_SHARING: 'PUBLIC_PLACE_SHARING',
} as const;
