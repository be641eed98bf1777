/*
 * Makes the symbols for places that users mark, each a coloured disc with a white icon and a faint
 * shadow. Most icons are taken from the application's SVG files, which are read while the module
 * loads, so a missing one stops the import. CATEGORIES pairs each place with a colour and an icon,
 * and PLACES turns the pairs into drawings under the symbol names.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { type Drawing, disc, type Shape } from './shapes';

const GLYPHS = path.join(import.meta.dirname, '../../../../assets/icons/glyphs');

/** One of the application's own icons, in white; what is cut out of it shows the ground. */
const glyph = (name: string, ground: string): Shape[] => {
  const svg = readFileSync(path.join(GLYPHS, `${name}.svg`), 'utf8');
  return [...svg.matchAll(/<path\b([^>]*)>/g)].map(([, text = '']) => {
    // The lookbehind keeps a short key from matching the end of a longer one: `d` must not find
    // `id="..."`.
    const read = (key: string, otherwise: string) =>
      new RegExp(`(?<![-\\w])${key}="([^"]*)"`).exec(text)?.[1] ?? otherwise;
    // 'none' leaves the key out altogether. White becomes the disc's colour, so it looks cut out,
    // and any other colour becomes white.
    const ink = (key: string, otherwise: string) => {
      const colour = read(key, otherwise);
      return colour === 'none' ? {} : { [key]: colour === 'white' ? ground : '#ffffff' };
    };
    return {
      outline: read('d', ''),
      ...ink('fill', 'none'),
      ...ink('stroke', 'currentColor'),
      width: Number(read('stroke-width', '2')),
    };
  });
};

/**
 * Side of the whole symbol; the disc is centred at 16, 16.
 */
const SIZE = 32;

/** A buoy to tie up to, which the icons lack. */
const MOORING: Shape[] = [disc(12, 14.5, 6.5), disc(12, 4.7, 2.6)].map((outline) => ({
  outline,
  stroke: '#ffffff',
  width: 2.2,
}));

/**
 * Icons are scaled and then shifted to sit in the middle of the disc: 12 becomes 12 × 0.75 + 7 =
 * 16.
 */
const place = (fill: string, icon: string | Shape[]): Drawing => ({
  width: SIZE,
  height: SIZE,
  shapes: [
    { outline: disc(16, 16.8, 14.4), fill: '#000000', opacity: 0.22 },
    { outline: disc(16, 16, 14), fill, stroke: '#ffffff', width: 2 },
    ...(typeof icon === 'string' ? glyph(icon, fill) : icon).map(
      (shape): Shape => ({ ...shape, scale: 0.75, at: [7, 7] }),
    ),
  ],
});

const BLUE = '#1768b3';
const RED = '#cc3328';
const GREEN = '#23824a';
const VIOLET = '#7c4396';
const BROWN = '#8a5a2b';
const SLATE = '#47596b';
const ORANGE = '#c25708';

/** By the ids that the application has for them, odd spellings included. */
const CATEGORIES: Record<string, [colour: string, icon: string | Shape[]]> = {
  Anchoring: [BLUE, 'anchor'],
  Mooring: [BLUE, MOORING],
  Marina: [BLUE, 'sailing'],
  Yacht_club: [BLUE, 'sailing'],
  Guest_harbor: [BLUE, 'harbour-master'],
  Ramp: [BLUE, 'boat-ramp'],
  Diving: [RED, 'flag-dive'],
  Alpha_flag: [BLUE, 'flag-alpha'],
  Flag_bouy: [ORANGE, 'flag-buoy'],
  Port_marker: [RED, 'markers-port'],
  Starboard_marker: [GREEN, 'markers-starboard'],
  North_cardinal_marker: [SLATE, 'cardinal-marker-north'],
  East_cardinal_marker: [SLATE, 'cardinal-marker-east'],
  South_cardinal_marker: [SLATE, 'cardinal-marker-south'],
  West_cardinal_marker: [SLATE, 'cardinal-marker-west'],
  Danger: [RED, 'warning'],
  Warning: [RED, 'warning'],
  Skull: [RED, 'skullandcrossbones'],
  Mob: [RED, 'man-overboard'],
  Rock: [SLATE, 'rock'],
  Rock_awash: [SLATE, 'rockawash'],
  Rock_submerged: [SLATE, 'rock-submerged'],
  Wreck: [SLATE, 'wreck'],
  Fishing: [GREEN, 'fishing'],
  Big_fish: [GREEN, 'fish-big'],
  School_fish: [GREEN, 'fish-school'],
  Small_Fish: [GREEN, 'fish-small'],
  Small_fish: [GREEN, 'fish-small'],
  Crayfish: [GREEN, 'crayfish'],
  Beach: [ORANGE, 'beach'],
  Cafe: [BROWN, 'cafe'],
  Food: [BROWN, 'food'],
  Restaurant: [BROWN, 'restaurant'],
  Hotel: [VIOLET, 'home'],
  Camping: [GREEN, 'inland-facilities'],
  Business: [VIOLET, 'chandlers'],
  Sight: [VIOLET, 'camera'],
  Fuel: [ORANGE, 'fuel'],
  Rest_rooms: [SLATE, 'restroom'],
  Note: [SLATE, 'text'],
  Cross: [SLATE, 'cross'],
  Diamond: [SLATE, 'diamond'],
};

/**
 * The id goes into the name unchanged, capitals included: Small_Fish and Small_fish are two
 * symbols with the same picture.
 */
export const PLACES: Record<string, Drawing> = {
  ...Object.fromEntries(
    Object.entries(CATEGORIES).map(([id, [colour, icon]]) => [`ic_app_place${id}`, place(colour, icon)]),
  ),
  ic_app_placeHomeHarbor: place('#0b3d66', 'home'),
};
