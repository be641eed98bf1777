/** The identifier of one of several elements that are alike: that of their table, and what tells them apart. */
export const computeTestID = (prefix: string, suffix: string | number | boolean) => `${prefix}_${suffix}`;
