export const randomHexDigits = (count: number) =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 16).toString(16)).join('');

/** A random UUID (version 4), by which the cloud and chartplotters know an item as the same. */
export const generateSyncId = () => {
  const variant = '89ab'[Math.floor(Math.random() * 4)];
  return [
    randomHexDigits(8),
    randomHexDigits(4),
    `4${randomHexDigits(3)}`,
    `${variant}${randomHexDigits(3)}`,
    randomHexDigits(12),
  ].join('-');
};
