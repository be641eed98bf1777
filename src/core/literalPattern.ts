/** Makes a text match itself in a regular expression, whatever signs are in it. */
export const literalPattern = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
