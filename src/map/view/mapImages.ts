import cursorReticle from '@assets/mapImages/CursorReticle.png';
import place from '@assets/mapImages/place.png';
import selected from '@assets/mapImages/selected.png';
import unpurchasedPattern from '@assets/mapImages/unpurchasedpattern.png';
import { ZORVIK_MAP_ICONS } from '@/content/places/icons/deviceIcons';

/** Pictures by the names that layers use. */
export const MAP_IMAGES: Record<string, number | string> = {
  ...ZORVIK_MAP_ICONS,
  CursorReticle: cursorReticle,
  place,
  selected,
  unpurchasedpattern: unpurchasedPattern,
};
