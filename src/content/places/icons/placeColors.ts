import { isNumeric } from '@/measures/validators';

/** A stored id counts from the category's own colour, so that a place without a choice of its own shows in that. */
export enum PlaceIconColorId {
  Blue = 0,
  Magenta = 1,
  Red = 2,
  Yellow = 3,
  Green = 4,
  Cyan = 5,
  /** Stands outside the ring of the others. */
  Neutral = 6,
}
const { Blue, Magenta, Red, Yellow, Green, Cyan, Neutral } = PlaceIconColorId;
const RING_LENGTH = 6;

type ColorPair = readonly [light: string, dark: string];
const GREY: ColorPair = ['#8C8C8C', '#3D3D3D'];
export const PLACE_ICON_COLORS: Readonly<Record<number, ColorPair>> = {
  [Blue]: ['#007BFF', '#013A79'],
  [Magenta]: ['#E600E6', '#560056'],
  [Red]: ['#F01600', '#580800'],
  [Yellow]: ['#F4D34B', '#5B4A03'],
  [Green]: ['#00A600', '#064606'],
  [Cyan]: ['#00C3CF', '#085A60'],
  [Neutral]: GREY,
};

export const PLACE_ICON_NAMES_MAP = {
  [Blue]: 'blue',
  [Magenta]: 'magenta',
  [Red]: 'red',
  [Yellow]: 'yellow',
  [Green]: 'green',
  [Cyan]: 'cyan',
  [Neutral]: 'neutral',
} as const;
export const PLACE_ICON_NAMES = Object.values(PLACE_ICON_NAMES_MAP);
export const PLACE_ICON_COLOR_IDS = [Blue, Magenta, Red, Yellow, Green, Cyan, Neutral] as const;

/** From the colour that is stored to the one that is seen. Some sources write null for none. */
export const turnFromBase = (base: PlaceIconColorId, stored?: number | null): PlaceIconColorId =>
  isNumeric(stored) && stored !== Neutral ? (stored + base) % RING_LENGTH : Neutral;

/** And back. */
export const turnToBase = (base: PlaceIconColorId, shown: number): PlaceIconColorId =>
  shown === Neutral ? Neutral : (shown - base + RING_LENGTH) % RING_LENGTH;

/** An id that nobody knows is shown in grey. */
export const getPlaceIconColorByColorId = (colorId: number, dark = false): string => {
  const [light, darker] = PLACE_ICON_COLORS[colorId] ?? GREY;
  return dark ? darker : light;
};
