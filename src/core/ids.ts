const fourDigits = () =>
  Math.floor((1 + Math.random()) * 0x10000)
    .toString(16)
    .slice(1);

/** An id for something that the server doesn't know yet. */
export const localGuid = () => `LOCAL-${fourDigits()}${fourDigits()}${fourDigits()}${fourDigits()}`;

export const isClientId = (id?: string | null) => Boolean(id?.startsWith('LOCAL'));
export const isItemLocal = (item: { _id?: string }) => isClientId(item._id);

/** Counts on its own: the prefix and 1, the prefix and 2, and so on. */
export const idGenerator = (prefix = '') => {
  let count = 0;
  return () => {
    count += 1;
    return `${prefix}${count}`;
  };
};
