/** Pictures by the names that layers use. */
export const MAP_IMAGES: Record<string, number | string> = {};
