/** Stands in the table of overlay modes for a part that isn't built yet, and shows nothing. */
export const awaited = (_part: string) => undefined;
