/*
 * Assembles the marker once, at load: a translucent ring clipped to a disc, twelve ticks on it,
 * and a pointer above a letter N in the middle. The ticks are one upright stroke turned about the
 * centre.
 */
import { iconSvg } from './svgDocument';

/**
 * Each step is 30 degrees about the centre of the 24-unit grid, so step 3 turns the top tick by 90
 * degrees to the right-hand side.
 */
const turned = (step: number, path: string) => `<path transform="rotate(${step * 30} 12 12)" d="${path}"/>`;
const hours = Array.from({ length: 12 }, (_, hour) => hour);
/**
 * Both ticks lie within the ring, which spans y from 0 to 5 at the top. This longer one is used
 * for steps 0, 3, 6 and 9.
 */
const CARDINAL_TICK = 'M12 1.200v2.600';
const SMALL_TICK = 'M12 1.500v1.500';

/**
 * The compass marker of the map's rotation button. Whoever draws it puts colours in the place of
 * `primaryColor`, `secondaryColor` and `tertiary`, which therefore stand nowhere else in the text.
 */
export const rotationMarker = iconSvg(`
<mask id="rotation-marker-disc" maskUnits="userSpaceOnUse" x="0" y="0" width="24" height="24">
<circle cx="12" cy="12" r="12" fill="white"/>
</mask>
<g mask="url(#rotation-marker-disc)">
<path d="M0 0h24v24H0z" fill="transparent"/>
<path fill-rule="evenodd" d="M0 12a12 12 0 1 0 24 0 12 12 0 1 0-24 0M5 12a7 7 0 1 1 14 0 7 7 0 1 1-14 0" fill="secondaryColor" fill-opacity="0.2"/>
</g>
<circle cx="12" cy="12" r="7" stroke="tertiary" stroke-width="1.50523"/>
<g stroke="secondaryColor" stroke-width="1" stroke-linecap="round">${hours
  .filter((hour) => hour % 3 === 0)
  .map((hour) => turned(hour, CARDINAL_TICK))
  .join('')}</g>
<g stroke="secondaryColor" stroke-width="0.6" stroke-linecap="round" stroke-opacity="0.6">${hours
  .filter((hour) => hour % 3 !== 0)
  .map((hour) => turned(hour, SMALL_TICK))
  .join('')}</g>
<path d="M12 6.4l2.7 4.8L12 10.2l-2.7 1z" fill="primaryColor" stroke="primaryColor" stroke-width="0.6" stroke-linejoin="round"/>
<path d="M10.5 16.5v-3.6l3 3.6v-3.6" stroke="secondaryColor" stroke-width="1.1" stroke-linecap="round" stroke-linejoin="round"/>`);
