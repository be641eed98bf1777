/** With a margin around, for each stands in a circle that is as large as itself. */
const icon = (content: string) =>
  `<svg width="87" height="87" viewBox="-22.5 -22.5 132 132" fill="none" xmlns="http://www.w3.org/2000/svg"><g stroke="currentColor" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">${content}</g></svg>`;
const line = (path: string, more = '') => `<path d="${path}"${more}/>`;
const filled = (path: string) => `<path d="${path}" fill="currentColor"/>`;
const ring = (x: number, y: number, radius: number) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`;
const hollowDot = (x: number, y: number) => `<circle cx="${x}" cy="${y}" r="3" stroke-width="2"/>`;
const dot = (x: number, y: number) => `<circle cx="${x}" cy="${y}" r="3" fill="currentColor" stroke="none"/>`;

/** The tag of a direction that is held. */
const NORTH =
  '<g stroke-width="2"><rect x="34.5" y="64" width="18" height="18" rx="5"/><path d="M40 77.5v-9l7 9v-9"/></g>';

export const MODE_ICONS = {
  pointNavigation: icon(
    ring(43.5, 14, 8) +
      dot(43.5, 14) +
      hollowDot(43.5, 29.5) +
      hollowDot(43.5, 39.5) +
      filled('M43.5 46L58 78L43.5 71L29 78Z'),
  ),
  routeFollow: icon(
    hollowDot(43.5, 6) +
      hollowDot(43.5, 16) +
      hollowDot(43.5, 26) +
      filled('M43.5 34L54 58L43.5 53L33 58Z') +
      dot(43.5, 62) +
      dot(43.5, 71) +
      dot(43.5, 80),
  ),
  manual: icon(line('M22 44L43.5 22L65 44') + line('M22 66L43.5 44L65 66')),
  notConnected: icon(line('M28 30L58 58L43.5 72V15L58 29L28 57') + line('M16 16L71 71', ' stroke-width="6"')),
  stowed: icon(line('M25 25L62 62M62 25L25 62', ' stroke-width="10"')),
  anchor: icon(
    ring(43.5, 18, 6) +
      line(
        'M43.5 24V72M31 34H56M18 50C20 64 30 72 43.5 72C57 72 67 64 69 50M18 50L13 57M18 50L25 55M69 50L74 57M69 50L62 55',
      ),
  ),
  courseLock: icon(filled('M43.5 8L62 58L43.5 49L25 58Z') + NORTH),
  headingLock: icon(
    line('M43.5 8L62 58L43.5 49L25 58Z') +
      line('M43.5 43V29M38.5 34L43.5 29L48.5 34', ' stroke-width="3"') +
      NORTH,
  ),
  orbit: icon(
    '<circle cx="43.5" cy="43.5" r="38" stroke-opacity="0.2"/>' +
      ring(10, 43.5, 5) +
      line('M14 10C44 14 58 30 58 43.5C58 57 44 73 14 77', ' stroke-dasharray="1 8"') +
      filled('M58 28L69 54L58 49L47 54Z'),
  ),
};
export type ModeIcon = keyof typeof MODE_ICONS;

export const NO_POSITION =
  '<svg width="32" height="32" viewBox="0 0 32 32" fill="none" xmlns="http://www.w3.org/2000/svg"><g stroke="currentColor" stroke-width="2" stroke-linecap="round"><circle cx="16" cy="16" r="8"/><path d="M16 3v5M16 24v5M3 16h5M24 16h5M5 5l22 22"/></g></svg>';

/** Three blades that a propeller turns. */
const BLADE = 'M50 50C36 40 30 16 43 1C62 2 68 30 50 50Z';
export const BLADES = `<svg width="100" height="100" viewBox="0 0 100 100" xmlns="http://www.w3.org/2000/svg"><g fill="currentColor" fill-opacity="0.4">${[0, 120, 240].map((angle) => `<path d="${BLADE}" transform="rotate(${angle} 50 50)"/>`).join('')}</g></svg>`;
