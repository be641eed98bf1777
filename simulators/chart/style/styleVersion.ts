/** Of the styles that come with the application, and of the newest ones that the map server has. */
export const EMBEDDED_STYLES = 11;
export const NEWEST_STYLES = 12;

/** The index file that names a set of styles. */
export const styleIndex = (version: number) => ({ Format: 1, Version: version });
