import { type AppIdentifier, AppIdentifierType, EDITIONS } from '@/core/config/editions';
import { WORDMARKS } from '@/ui/brand/wordmarks';

// The brands' marks as SVG documents. Those for dark grounds are drawn in the colour of the text there.

type Size = readonly [width: number, height: number];

const document = ([width, height]: Size, viewBox: Size, drawing: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${viewBox.join(' ')}" preserveAspectRatio="xMinYMid meet">${drawing}</svg>`;

const logo = (edition: AppIdentifier, size: Size, ink = 'currentColor') => {
  const { width, height, path } = WORDMARKS[edition];
  return document(size, [width, height], `<path fill="${ink}" d="${path}"/>`);
};

const { Tovric, Brivel, Caldrin, Dovrak } = AppIdentifierType;
const brandColor = (edition: AppIdentifier) => EDITIONS[edition].PRIMARY_BRAND_COLOR;

export const logoTovric = logo(Tovric, [76, 28], brandColor(Tovric));
export const logoTovricNegative = logo(Tovric, [76, 28]);
export const logoBrivel = logo(Brivel, [88, 14], brandColor(Brivel));
export const logoBrivelNegative = logo(Brivel, [88, 14]);
/** For every ground. */
export const logoCaldrin = logo(Caldrin, [75, 22]);
export const logoDovrak = logo(Dovrak, [58, 14], brandColor(Dovrak));
export const logoDovrakNegative = logo(Dovrak, [58, 14]);

const POWERED_BY =
  'M34 -55Q43 -55 48 -48Q54 -41 54 -27Q54 -18 51 -12Q49 -5 44 -2Q39 1 33 1Q30 1 27 0Q24 -1 22 -3Q20 -5 18 -7H18Q18 -5 18 -2Q18 0 18 2V24H8V-54H16L18 -47H18Q20 -49 22 -51Q24 -53 27 -54Q30 -55 34 -55ZM31 -46Q26 -46 24 -44Q21 -42 20 -38Q18 -35 18 -29V-27Q18 -21 20 -17Q21 -12 23 -10Q26 -8 31 -8Q35 -8 38 -10Q40 -13 41 -17Q43 -21 43 -27Q43 -36 40 -41Q37 -46 31 -46ZM113 -27Q113 -20 111 -15Q110 -10 106 -6Q103 -3 99 -1Q94 1 89 1Q84 1 79 -1Q75 -3 72 -6Q68 -10 67 -15Q65 -20 65 -27Q65 -36 68 -42Q71 -48 76 -52Q82 -55 89 -55Q96 -55 101 -52Q107 -48 110 -42Q113 -36 113 -27ZM76 -27Q76 -21 77 -17Q79 -12 81 -10Q84 -8 89 -8Q93 -8 96 -10Q99 -12 100 -17Q102 -21 102 -27Q102 -33 100 -37Q99 -42 96 -44Q93 -46 89 -46Q82 -46 79 -41Q76 -36 76 -27ZM161 -30Q160 -34 159 -38Q158 -41 158 -44H157Q157 -41 156 -38Q155 -34 154 -30L146 0H134L120 -54H131L137 -26Q138 -23 139 -20Q139 -17 140 -15Q140 -12 140 -10H141Q141 -12 142 -14Q142 -17 143 -20Q143 -22 144 -24L152 -54H164L171 -24Q172 -22 172 -20Q173 -17 174 -15Q174 -12 174 -10H174Q175 -13 176 -17Q177 -21 178 -26L184 -54H195L181 0H168ZM225 -55Q232 -55 237 -52Q242 -49 245 -44Q247 -38 247 -30V-25H213Q214 -16 217 -12Q221 -8 228 -8Q233 -8 237 -9Q240 -10 245 -11V-3Q241 -1 237 0Q233 1 227 1Q220 1 214 -2Q209 -5 205 -11Q202 -18 202 -26Q202 -36 205 -42Q208 -48 213 -52Q218 -55 225 -55ZM226 -47Q220 -47 217 -43Q214 -39 214 -32H236Q236 -37 235 -40Q234 -43 232 -45Q229 -47 226 -47ZM286 -55Q288 -55 289 -55Q291 -55 292 -54L291 -44Q290 -45 288 -45Q287 -45 286 -45Q283 -45 280 -44Q278 -43 276 -41Q274 -39 273 -36Q272 -32 272 -28V0H261V-54H269L271 -44H271Q273 -47 275 -50Q277 -52 280 -53Q283 -55 286 -55ZM323 -55Q330 -55 335 -52Q340 -49 342 -44Q345 -38 345 -30V-25H311Q311 -16 315 -12Q319 -8 326 -8Q331 -8 334 -9Q338 -10 342 -11V-3Q338 -1 335 0Q331 1 325 1Q318 1 312 -2Q306 -5 303 -11Q300 -18 300 -26Q300 -36 303 -42Q306 -48 311 -52Q316 -55 323 -55ZM323 -47Q318 -47 315 -43Q312 -39 311 -32H334Q334 -37 333 -40Q332 -43 329 -45Q327 -47 323 -47ZM376 1Q367 1 361 -6Q356 -13 356 -27Q356 -41 361 -48Q367 -55 376 -55Q380 -55 383 -54Q386 -53 388 -51Q390 -49 391 -47H392Q392 -48 391 -51Q391 -54 391 -56V-76H402V0H393L391 -7H391Q390 -5 387 -3Q385 -1 382 0Q380 1 376 1ZM379 -8Q386 -8 389 -12Q391 -16 391 -25V-27Q391 -36 389 -41Q386 -46 379 -46Q373 -46 370 -41Q367 -36 367 -27Q367 -18 370 -13Q373 -8 379 -8ZM455 -58Q455 -54 455 -51Q455 -48 455 -47H455Q457 -50 461 -52Q465 -55 470 -55Q479 -55 485 -48Q490 -41 490 -27Q490 -18 488 -12Q485 -5 481 -2Q476 1 470 1Q464 1 461 -1Q457 -4 455 -7H454L452 0H444V-76H455ZM468 -46Q463 -46 460 -44Q458 -42 456 -38Q455 -34 455 -28V-27Q455 -18 458 -13Q460 -8 468 -8Q474 -8 476 -13Q479 -18 479 -27Q479 -37 476 -41Q474 -46 468 -46ZM497 -54H508L519 -23Q520 -21 520 -19Q521 -17 521 -14Q522 -12 522 -10H522Q523 -13 524 -16Q525 -20 526 -23L536 -54H547L526 7Q524 12 521 16Q518 20 515 22Q511 24 506 24Q504 24 502 24Q500 24 499 23V15Q500 15 501 15Q503 15 504 15Q507 15 509 14Q512 13 513 11Q514 9 515 6L517 0Z';

/** The name of the chart's brand, under the words. */
const poweredByMark = (ink = 'currentColor') =>
  document(
    [56, 33],
    [560, 330],
    `<g fill="${ink}"><path transform="translate(0 100)" d="${POWERED_BY}"/><path transform="translate(0 160) scale(2)" d="${WORDMARKS[Tovric].path}"/></g>`,
  );
export const poweredBy = poweredByMark(brandColor(Tovric));
export const poweredByNegative = poweredByMark();
