/** Rows and cards that bring their own margins reach from edge to edge of a sheet that has some too, in points. */
export const toEdges = { marginHorizontal: -16 };
