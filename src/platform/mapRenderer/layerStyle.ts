import type { MapLayerStyle } from './mapRenderer';

/** Symbols have these to paint; everything else about icons and texts is layout. */
const PAINT_OF_SYMBOLS = /^(icon|text)-(color|halo-.*|opacity|translate.*)$/;
const LAYOUT = /^(visibility|line-(cap|join|miter-limit|round-limit)|.*-sort-key|symbol-.*|icon-.*|text-.*)$/;

const kebab = (name: string) => name.replaceAll(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

/** Divides a style as the style specification of vector maps does. */
export const splitStyle = (style: MapLayerStyle = {}) => {
  const paint: Record<string, unknown> = {};
  const layout: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(style)) {
    const property = kebab(name);
    const isLayout = LAYOUT.test(property) && !PAINT_OF_SYMBOLS.test(property);
    (isLayout ? layout : paint)[property] = value;
  }
  return { paint, layout };
};
