/** The zoom at which a single selected point is shown: a harbour with its approach. */
export const ORVANE_MAP_SELECTION_ZOOM = 14;
/** The closest that the chart is drawn. */
export const ORVANE_MAX_MAP_ZOOM = 16.9;
