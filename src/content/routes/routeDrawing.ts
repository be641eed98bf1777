/** Which marker a point of a drawn route gets. */
export const RoutePointPositionStatus = { Start: 0, InBetween: 1, End: 2 } as const;

/** How an edited line is drawn: grey, as usual, or as one that has failed. */
export const LineStringStatus = { Disabled: 0, Visable: 1, Error: 2 } as const;

/** Feature types of what follows a finger that moves a route's point. */
export const DRAGABLE_FEATURE_POINT = 'DRAGABLE_FEATURE_POINT';
export const DRAGABLE_FEATURE_LINESTRING = 'DRAGABLE_FEATURE_LINESTRING';
