/**
 * Builds the pictures of the settings as SVG strings when the module loads. Each is a square whose
 * view box equals its size, so coordinates count in pixels at that size: 24 for a key, 36 for a
 * boat. Strokes and fills use currentColor, which leaves the colour to the place where the picture
 * is drawn.
 */
const icon = (size: number, content: string) =>
  `<svg width="${size}" height="${size}" viewBox="0 0 ${size} ${size}" fill="none" xmlns="http://www.w3.org/2000/svg">${content}</svg>`;

const FRAME =
  '<rect x="3" y="3" width="18" height="18" rx="4" stroke="currentColor" stroke-opacity="0.2" stroke-width="1.5"/>';
const key = (content: string) => icon(24, FRAME + content);
/**
 * One dot for each pair of coordinates. For `two` they lie 3.5 to either side of the middle at 12.
 */
const dots = (...places: [x: number, y: number][]) =>
  key(places.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="1.75" fill="currentColor"/>`).join(''));
const shape = (path: string) => `<path d="${path}" fill="currentColor"/>`;

/** What stands on the keys of the pedal and the remote. */
export const BUTTON_ICONS = {
  one: dots([12, 12]),
  two: dots([8.5, 12], [15.5, 12]),
  three: dots([12, 8.5], [8.5, 14.5], [15.5, 14.5]),
  left: key(shape('M14.5 7.5v9L8 12z')),
  right: key(shape('M9.5 7.5v9L16 12z')),
  foot: key(
    shape(
      'M11 6.2c1.9-.5 3.4 1 3.3 3.6-.1 1.8-.9 2.6-.9 4 0 1.3.6 1.7.4 2.9-.3 1.5-2.9 1.7-3.5.1-.4-1.1-.1-2-.4-3.4-.3-1.5-1.3-2.2-1.2-4.1.1-1.7 1-2.8 2.3-3.1z',
    ),
  ),
};

/**
 * Strokes the line where shape fills it, so open paths work here.
 */
const hull = (path: string) =>
  `<path d="${path}" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"/>`;

export const SMALL_BOAT = icon(
  36,
  hull('M11 20h17l-2 6H15z') + hull('M20 20v-4h4l1 4') + hull('M7 14v12M4 27h6M5 14h4'),
);
export const LARGE_BOAT = icon(
  36,
  hull('M3 19h30l-3 9H8z') + hull('M10 19v-7h11l4 7') + hull('M14 12V8h4v4M14 15.5h5'),
);
