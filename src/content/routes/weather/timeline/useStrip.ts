import { useRef } from 'react';
import type { ScrollView } from 'react-native';

/** Points by which a strip may miss where it was sent. */
const TOLERANCE = 1;

/** A strip that a hand moves, and that also moves itself. Nothing tells of a movement which of the two it was. */
export const useStrip = () => {
  const list = useRef<ScrollView>(null);
  /** Where the strip has sent itself; nothing once somebody has taken it over. */
  const target = useRef<number>(undefined);

  const scrollTo = (offset: number, animated: boolean) => {
    target.current = offset;
    list.current?.scrollTo({ x: offset, animated });
  };
  const takeOver = () => {
    target.current = undefined;
  };
  /** A busy browser forgets to turn back a movement that had hardly begun. */
  const arrive = (offset: number) => {
    if (target.current !== undefined && Math.abs(offset - target.current) > TOLERANCE) {
      scrollTo(target.current, true);
    }
  };
  return {
    list,
    scrollTo,
    takeOver,
    arrive,
    isTakenOver: () => target.current === undefined,
  };
};
