/**
 * What a browser's text faces can draw: all letters of the Latin alphabets of Europe, so that the names of harbors
 * keep their face too, and the signs that stand in texts. The device draws everything else.
 */
const RANGES = [
  [0x20, 0x7e],
  [0xa0, 0x17f],
  [0x218, 0x21b],
  // Dashes, quotation marks, the ellipsis; narrow blanks; minutes and seconds.
  [0x2010, 0x2027],
  [0x202f, 0x203a],
  // €, ™, arrows, the minus, ≈, ≠, ≤, ≥
  [0x20ac, 0x20ac],
  [0x2122, 0x2122],
  [0x2190, 0x2193],
  [0x2212, 0x2212],
  [0x2248, 0x2248],
  [0x2260, 0x2265],
] as const;

export const TEXT_CHARACTERS = RANGES.flatMap(([first, last]) =>
  Array.from({ length: last - first + 1 }, (_, index) => String.fromCodePoint(first + index)),
).join('');
