/** How the mouth bends, from a frown to a laugh, and the colour that goes with it. */
const FACES: [mouth: string, color: string][] = [
  ['M13 29 Q20 21 27 29', '#D9483B'],
  ['M13 28 Q20 24 27 28', '#E8833A'],
  ['M13 27 L27 27', '#E5B83C'],
  ['M13 25 Q20 30 27 25', '#8DB53F'],
  ['M12 24 Q20 35 28 24 Z', '#3F9B55'],
];

/** The pictures for the scores 1 to 5. */
export const scoreFaces = FACES.map(
  ([mouth, color]) =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" fill="none" stroke="#1B1B1B" stroke-width="2.4" stroke-linecap="round" stroke-linejoin="round"><circle cx="20" cy="20" r="18" fill="${color}" stroke="none"/><path d="M14 15v2M26 15v2"/><path d="${mouth}"/></svg>`,
);
