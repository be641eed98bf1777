/*
 * Draws a progress bar of unknown length as two blocks that cross a track again and again. The
 * track's measured width starts it: until a layout reports more than zero there are no blocks and
 * no timers. Each cycle is built for that width, and its end schedules the next, until a new width
 * or the unmounting stops it.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  color: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const move = (inset: Animated.Value, toValue: number, duration: number) =>
  // Insets are part of the layout, which the interface thread can't animate.
  Animated.timing(inset, { toValue, duration, easing: Easing.out(Easing.quad), useNativeDriver: false });

/**
 * Distances from the track's two edges. A block has no width of its own: it covers what the two
 * insets leave.
 */
const createBlock = () => ({ left: new Animated.Value(0), right: new Animated.Value(0) });

type Block = ReturnType<typeof createBlock>;

/** The first block grows over the track and leaves it at the right, while the second one passes through. */
const createCycle = (first: Block, second: Block, width: number) => {
  // Each cycle ends with both blocks squeezed against the right edge, so they are put back to no
  // width at the left edge first.
  for (const { left, right } of [first, second]) {
    left.setValue(0);
    right.setValue(width);
  }
  // On a track of 200, the first block covers 50 to 200 after 1250 ms. Its left inset then runs to
  // 200 within 500 ms and closes it at the right, while the second block opens from 0 to 50. That
  // one needs 700 ms more to cross and close, so a cycle takes 2450 ms.
  return Animated.sequence([
    Animated.parallel([move(first.left, 0.25 * width, 1250), move(first.right, 0, 1250)]),
    Animated.parallel([
      move(first.left, width, 500),
      Animated.sequence([
        move(second.right, 0.75 * width, 500),
        Animated.parallel([move(second.left, width, 700), move(second.right, 0, 700)]),
      ]),
    ]),
  ]);
};

/** A bar that runs until it is taken away. */
export const IndeterminateProgress = ({ color, style, testID }: Props) => {
  // Created once and kept over renderings, so a new colour or style neither restarts the effect
  // nor loses the blocks' positions.
  const blocks = useRef<[Block, Block]>(null);
  blocks.current ??= [createBlock(), createBlock()];
  const [first, second] = blocks.current;
  const [width, setWidth] = useState(0);

  useEffect(() => {
    if (width <= 0) return;
    let cycle: Animated.CompositeAnimation | undefined;
    let next: ReturnType<typeof setTimeout> | undefined;
    const run = () => {
      cycle = createCycle(first, second, width);
      cycle.start(({ finished }) => {
        // A stopped cycle reports `finished` as false and starts no successor. The timer lets the
        // callback return first, so cycles don't nest in one another.
        if (finished) next = setTimeout(run);
      });
    };
    run();
    // Either a cycle is running or the next one is waiting for its timer, so both have to be
    // ended.
    return () => {
      clearTimeout(next);
      cycle?.stop();
    };
  }, [first, second, width]);

  return (
    <View
      role="progressbar"
      style={style}
      testID={testID}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0
        ? [first, second].map((block, at) => (
            <Animated.View
              // biome-ignore lint/suspicious/noArrayIndexKey: always the same two.
              key={at}
              style={[styles.block, block, { backgroundColor: color }]}
            />
          ))
        : null}
    </View>
  );
};

const styles = StyleSheet.create({ block: { position: 'absolute', top: 0, bottom: 0 } });
