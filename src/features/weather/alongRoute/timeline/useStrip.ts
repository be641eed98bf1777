import { useRef } from 'react';
import type { ScrollView } from 'react-native';

/** Points by which a strip may miss where it was sent. */
const TOLERANCE = 1;

/** A strip that a hand moves, and that can move itself. Browsers don't tell which of the two it was. */
export const useStrip = () => {
  const list = useRef<ScrollView>(null);
  /** Where the strip is moving itself, or stands since. */
  const own = useRef<{ target: number; distance: number }>(undefined);

  const scrollTo = (target: number, animated: boolean) => {
    own.current = { target, distance: Number.POSITIVE_INFINITY };
    list.current?.scrollTo({ x: target, animated });
  };
  /** Whoever moves it away from its target has taken it over. */
  const isOwnMovement = (offset: number) => {
    if (!own.current) {
      return false;
    }
    const distance = Math.abs(offset - own.current.target);
    if (distance > TOLERANCE && distance > own.current.distance) {
      own.current = undefined;
      return false;
    }
    own.current.distance = distance;
    return true;
  };
  const takeOver = () => {
    own.current = undefined;
  };
  /** Nobody has touched it since it was sent somewhere. */
  const isFree = () => own.current !== undefined;
  return { list, scrollTo, isOwnMovement, takeOver, isFree };
};
