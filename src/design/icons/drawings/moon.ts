/*
 * Paints each phase in layers: a black disc, a grey shade that fades out towards the bottom, the
 * lit part and a thin rim. The lit part is one closed path that runs down an outer rim and back up
 * along a half ellipse.
 */
import { illustrationSvg } from './svgDocument';

const DISC = 'M5.5 32a26.5 26.5 0 1 0 53 0a26.5 26.5 0 1 0-53 0';
const RIGHT_RIM = 'M32 5.5A26.5 26.5 0 0 1 32 58.5';
const LEFT_RIM = 'M32 5.5A26.5 26.5 0 0 0 32 58.5';
/** The line between light and dark, from the lower pole back to the upper one. */
const BULGING_LEFT = 'A15 26.5 0 0 1 32 5.5';
/**
 * After the right rim this returns through x = 47 and leaves a crescent from there to 58.5.
 * Bulging left, it returns through x = 17 and gives a gibbous moon.
 */
const BULGING_RIGHT = 'A15 26.5 0 0 0 32 5.5';

/**
 * An empty lit part draws no path, as for the new moon. A rim alone is closed by a straight line,
 * which makes a half moon.
 */
function moon(name: string, lit: string): string {
  return illustrationSvg(`
<defs>
<linearGradient id="${name}-lit" x1="32" y1="58.5" x2="32" y2="5.5" gradientUnits="userSpaceOnUse"><stop stop-color="#D4D4D4"/><stop offset="1" stop-color="#EFEFEF"/></linearGradient>
<linearGradient id="${name}-dark" x1="32" y1="5.5" x2="32" y2="58.5" gradientUnits="userSpaceOnUse"><stop stop-color="#C4C4C4"/><stop offset="1" stop-color="#C4C4C4" stop-opacity="0"/></linearGradient>
</defs>
<path d="${DISC}" fill="black"/>
<path d="${DISC}" fill="url(#${name}-dark)" fill-opacity="0.6"/>
${lit && `<path d="${lit}z" fill="url(#${name}-lit)"/>`}
<path d="${DISC}" stroke="black" stroke-opacity="0.2" stroke-width="2"/>`);
}

export const moonDrawings = {
  moon_1of4: moon('moon-new', ''),
  moon_2of4: moon('moon-first-quarter', RIGHT_RIM),
  moon_3of4: moon('moon-last-quarter', LEFT_RIM),
  moon_4of4: moon('moon-full', DISC),
  moon_waning_crescent: moon('moon-waning-crescent', LEFT_RIM + BULGING_LEFT),
  moon_waning_gibbous: moon('moon-waning-gibbous', LEFT_RIM + BULGING_RIGHT),
  moon_waxxing_crescent: moon('moon-waxing-crescent', RIGHT_RIM + BULGING_RIGHT),
  moon_waxxing_gibbous: moon('moon-waxing-gibbous', RIGHT_RIM + BULGING_LEFT),
};
