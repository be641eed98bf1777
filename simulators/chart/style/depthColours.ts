import type { ExpressionSpecification } from '@maplibre/maplibre-gl-style-spec';
import type { Look } from './look';
import type { Palette } from './palettes';

/** Depth lines of an ordinary chart, and those that a detailed one has between them. */
const USUAL = [2, 5, 10, 20, 50, 100, 200, 500, 1000, 2000, 4000];
const DETAILED = [1, 3, 4, 6, 7, 8, 9, 12, 15, 25, 30, 35, 40, 60, 70, 80, 90, 120, 150, 300];

const parts = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

/** Between two colours written as `#rrggbb`. */
export const mix = (one: string, other: string, share: number): string => {
  const [from, to] = [parts(one), parts(other)];
  const mixed = from.map((part, index) => Math.round(part + share * ((to[index] ?? 0) - part)));
  return `#${mixed.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
};

/** The depths at which the water changes its colour or has a line, beginning with the shore. */
export const depthSteps = ({ isDetailed, safetyDepth, alertDepth, bands }: Look): number[] => {
  const steps = [0, safetyDepth / 2, safetyDepth, 2 * safetyDepth, alertDepth, ...USUAL];
  const own = bands.flatMap(({ from, to }) => [from, to]);
  const all = new Set(
    [...steps, ...own, ...(isDetailed ? DETAILED : [])].map((step) => Math.round(step * 100) / 100),
  );
  return [...all].filter((step) => step >= 0).sort((one, other) => one - other);
};

const usualColour = (depth: number, look: Look, palette: Palette): string => {
  const [shallowest, shallow, deep, deepest] = palette.depths;
  const safety = look.safetyDepth;
  if (look.isDetailed) {
    // One shade after another instead of four, with a clear step at the safety depth.
    return depth < safety
      ? mix(shallowest, shallow, depth / safety)
      : mix(deep, deepest, Math.min(1, (depth - safety) / (3 * safety + 20)));
  }
  return depth < safety / 2 ? shallowest : depth < safety ? shallow : depth < 2 * safety ? deep : deepest;
};

/** The colour of the water from a depth on. */
export const colourAt = (depth: number, look: Look, palette: Palette): string => {
  const own = look.bands.findLast(({ from, to }) => depth >= from && depth < to)?.colour;
  const colour = own ? mix('#000000', own, palette.glare) : usualColour(depth, look, palette);
  return depth < look.alertDepth ? mix(colour, palette.alert, 0.6) : colour;
};

const stepped = (
  field: string,
  steps: readonly number[],
  colourOf: (depth: number) => string,
): ExpressionSpecification => {
  const [first = 0, ...others] = steps;
  return ['step', ['get', field], colourOf(first), ...others.flatMap((depth) => [depth, colourOf(depth)])];
};

/** The depth at which wide views have the palest water. */
const OCEAN = 4000;

/**
 * The shallower the water, the stronger its blue. Close by it changes around the safety depth; from afar, where such
 * water is a splinter along the coast, all the way down to the oceans.
 */
export const waterColour = (look: Look, palette: Palette): ExpressionSpecification => {
  const [shallowest, , , deepest] = palette.depths;
  const steps = depthSteps(look);
  const near = (depth: number) => colourAt(depth, look, palette);
  const far = (depth: number) =>
    mix(shallowest, deepest, Math.min(1, Math.log1p(depth / 10) / Math.log1p(OCEAN / 10)));
  return [
    'interpolate',
    ['linear'],
    ['zoom'],
    5.5,
    stepped('drval1', steps, far),
    8.5,
    stepped('drval1', steps, near),
  ];
};

/** Behind the figure on a depth line: the line seems to break there. On the user's own colours it has to be read. */
export const lineGap = (look: Look, palette: Palette): string | ExpressionSpecification =>
  look.satellite === 'everywhere' || look.bands.length > 0
    ? palette.halo
    : stepped('valdco', depthSteps(look), (depth) => colourAt(depth, look, palette));
