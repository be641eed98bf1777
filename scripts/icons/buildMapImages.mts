/**
 * Paints the pictures that the application itself brings to the chart and to lists of places. Run it with
 * `npm run build:map-images` after a change of a drawing, and commit what it writes.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { BLUE, GREEN, INK, RED, SLATE, VIOLET, WHITE } from './chartInks';
import { LAYER_PICTURES } from './layerPictures';
import { createMapPainter, type MapPicture } from './mapPicture';

const assets = path.resolve(import.meta.dirname, '../../assets');
const folder = path.join(assets, 'mapImages');
const paint = await createMapPainter();

const drawing = (name: string) => readFile(path.join(folder, 'drawings', `${name}.svg`), 'utf8');
const glyph = (name: string) => readFile(path.join(assets, 'icons/glyphs', `${name}.svg`), 'utf8');

/** Twice: an iPhone takes from a file's name how many pixels it has to the point, and other bundles want the plain one. */
const write = async (file: string, picture: MapPicture) => {
  const painted = paint(picture);
  await mkdir(path.dirname(path.join(folder, file)), { recursive: true });
  for (const ending of ['.png', '@2x.ios.png']) {
    await writeFile(path.join(folder, `${file}${ending}`), painted);
  }
};

const BROWN = '#8a5a2b';
const ORANGE = '#c25708';

/** The symbols that chartplotters know, in white: the chart puts a disc in the place's colour under them. */
const DEVICE_SYMBOLS = {
  AlphaFlag: 'flag-alpha',
  Anchor: 'anchor',
  Beach: 'beach',
  BigFish: 'fish-big',
  BoatRamp: 'boat-ramp',
  Cafe: 'cafe',
  CardinalMarkerEast: 'cardinal-marker-east',
  CardinalMarkerNorth: 'cardinal-marker-north',
  CardinalMarkerSouth: 'cardinal-marker-south',
  CardinalMarkerWest: 'cardinal-marker-west',
  Crayfish: 'crayfish',
  Cross: 'cross',
  Diamond: 'diamond',
  DiveFlag: 'flag-dive',
  Document: 'document',
  FlagBuoy: 'flag-buoy',
  Food: 'food',
  Fuel: 'fuel',
  ManOverboard: 'man-overboard',
  PortMarker: 'markers-port',
  Restroom: 'restroom',
  Rock: 'rock',
  RockAwash: 'rockawash',
  RockSubmerged: 'rock-submerged',
  SchoolOfFish: 'fish-school',
  Skull: 'skullandcrossbones',
  SmallFish: 'fish-small',
  StarboardMarker: 'markers-starboard',
  Warning: 'warning',
  Wreck: 'wreck',
};

/** What public places and older places look like in lists, as the chart shows them. */
const CATEGORIES: Record<string, [disc: string, drawing: Promise<string>]> = {
  Anchoring: [BLUE, glyph('anchor')],
  Beach: [ORANGE, glyph('beach')],
  Business: [VIOLET, glyph('chandlers')],
  Cafe: [BROWN, glyph('cafe')],
  Camping: [GREEN, glyph('inland-facilities')],
  Danger: [RED, glyph('warning')],
  Diving: [RED, glyph('flag-dive')],
  Fishing: [GREEN, glyph('fishing')],
  Fuel: [ORANGE, glyph('fuel')],
  Guest_harbor: [BLUE, glyph('harbour-master')],
  Hotel: [VIOLET, glyph('home')],
  Marina: [BLUE, glyph('sailing')],
  Mooring: [BLUE, drawing('mooring')],
  Note: [SLATE, glyph('text')],
  Ramp: [BLUE, glyph('boat-ramp')],
  Restaurant: [BROWN, glyph('restaurant')],
  Sight: [VIOLET, glyph('camera')],
  Yacht_club: [BLUE, glyph('sailing')],
};

await write('CursorReticle', { drawing: await drawing('CursorReticle'), size: 58, ink: INK, halo: WHITE });
await write('unpurchasedpattern', { drawing: await drawing('unpurchasedpattern'), size: 16, ink: SLATE });
await write('place', { drawing: await drawing('place'), size: 24, ink: WHITE, disc: BLUE });
await write('selected', { drawing: await drawing('selected'), size: 38, ink: RED, halo: WHITE });
for (const boat of ['boat_radar_moving', 'boat_radar_still']) {
  await write(boat, { drawing: await drawing(boat), size: 24, ink: VIOLET, halo: WHITE });
}
for (const [name, { from, ...picture }] of Object.entries(LAYER_PICTURES)) {
  const [folderOfDrawing, file] = from ?? [];
  const read = folderOfDrawing === 'glyphs' ? glyph : drawing;
  await write(name, { ...picture, drawing: file && (await read(file)) });
}
for (const [file, name] of Object.entries(DEVICE_SYMBOLS)) {
  // Their shadow keeps them readable on the yellow discs.
  await write(`places/${file}`, { drawing: await glyph(name), size: 32, ink: WHITE, halo: '#00000050' });
}
for (const [category, [disc, picture]] of Object.entries(CATEGORIES)) {
  await write(`categories/placeSearch${category}`, { drawing: await picture, size: 38, ink: WHITE, disc });
}
