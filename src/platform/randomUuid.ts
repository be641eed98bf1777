export const randomHexDigits = (count: number) =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 16).toString(16)).join('');

/** A random UUID of version 4. Good for telling things apart, not for keeping a secret. */
export const randomUuid = () => {
  const variant = '89ab'[Math.floor(Math.random() * 4)];
  return [
    randomHexDigits(8),
    randomHexDigits(4),
    `4${randomHexDigits(3)}`,
    `${variant}${randomHexDigits(3)}`,
    randomHexDigits(12),
  ].join('-');
};
