import { TextVariant } from '@/design';

export type CardSize = 'large' | 'small';

export const cardMeasures = {
  large: {
    previewHeight: 168,
    titleHeight: 64,
    titleVariant: TextVariant.BodyRegular,
    titleLines: 2,
    disc: 48,
    playIcon: 24,
  },
  small: {
    previewHeight: 78,
    titleHeight: 32,
    titleVariant: TextVariant.Label2,
    titleLines: 1,
    disc: 24,
    playIcon: 10,
  },
} satisfies Record<CardSize, object>;

const SMALL = 150;
const WIDEST = 450;
const EDGES = 32;
/** Of a large card in a strip: the next one shows that there is more. */
const NEXT_CARD = 50;

interface Place {
  /** The shorter side of the screen: a phone's cards stay as they are when it is turned. */
  side: number;
  isTablet: boolean;
  isStrip: boolean;
}

export const cardWidth = (size: CardSize, { side, isTablet, isStrip }: Place) => {
  if (size === 'small') {
    return SMALL;
  }
  const room = side - EDGES;
  return Math.min(WIDEST, (isTablet ? room / 2 - 16 : room) - (isStrip ? NEXT_CARD : 0));
};
