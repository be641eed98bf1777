import { useCallback, useRef, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { measurePlace } from './measurePlace';
import { RippleWave } from './RippleWave';

interface Wave {
  number: number;
  x: number;
  y: number;
  radius: number;
  released: boolean;
}

interface Options {
  color: string;
  /** The wave grows no farther than this; without it, to the farthest corner. */
  reach?: number;
  /** The corner radii of the surface, for the wave to end at. */
  corners?: StyleProp<ViewStyle>;
}

/** The wave of a press. It lies under the content of the surface, whose press events call `start` and `release`. */
export const useRippleWave = ({ color, reach, corners }: Options) => {
  const [wave, setWave] = useState<Wave>();
  const pressed = useRef(false);
  const start = ({ currentTarget, nativeEvent }: GestureResponderEvent) => {
    pressed.current = true;
    measurePlace(currentTarget, ({ x: left, y: top, width, height }) => {
      // A key that presses the surface has no place: then the wave comes from the middle.
      const x = nativeEvent.pageX === undefined ? width / 2 : nativeEvent.pageX - left;
      const y = nativeEvent.pageY === undefined ? height / 2 : nativeEvent.pageY - top;
      const farthest = Math.hypot(Math.max(x, width - x), Math.max(y, height - y));
      const radius = Math.min(reach ?? farthest, farthest);
      // A short tap is over before the surface has been measured.
      setWave((last) => ({ number: (last?.number ?? 0) + 1, x, y, radius, released: !pressed.current }));
    });
  };
  const release = () => {
    pressed.current = false;
    setWave((last) => last && { ...last, released: true });
  };
  // The last wave may fade when the next press has begun.
  const end = useCallback(() => setWave((last) => (last?.released ? undefined : last)), []);
  const layer = wave ? (
    <View style={[styles.layer, corners]}>
      <RippleWave key={wave.number} color={color} {...wave} onFaded={end} />
    </View>
  ) : null;
  return { wave: layer, start, release };
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
