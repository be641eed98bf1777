import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGraphFrame } from './graphFrame';

interface Props {
  time: number;
  value: number;
  /** The colour of a line from the place down to the foot of the plot. */
  lineColor?: string;
  /** Drawn around the place: its middle lies there. Labels move themselves up with a `translateY`. */
  children?: ReactNode;
}

/** Something at a time and a value: a dot, a label, a line. */
export const GraphMarker = ({ time, value, lineColor, children }: Props) => {
  const { window, scale, height, heightOf } = useGraphFrame();
  if (time < window.from || time > window.to) return null;
  const top = heightOf(value);
  return (
    <View style={[styles.place, { top, transform: [{ translateX: (time - window.from) * scale }] }]}>
      {lineColor ? (
        <View style={[styles.line, { height: Math.max(0, height - top), backgroundColor: lineColor }]} />
      ) : null}
      {children}
    </View>
  );
};

/** Width for a label, in points. */
const ROOM = 240;

const styles = StyleSheet.create({
  // What it holds hangs around the place.
  place: {
    position: 'absolute',
    left: -ROOM / 2,
    width: ROOM,
    height: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  line: { position: 'absolute', top: 0, width: 1 },
});
