import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { CHOOSE_POINT_SAVE, PRESS_TO_PLOT, PRESS_TO_WAYPOINT } from '@/chart/hints/hintKeys';
import { getHintsBundle } from '@/chart/hints/hintsBundleState';
import { type HintWidths, WidthAwareHint } from '@/chart/hints/OrvaneHintContainer';

const BOX_WIDTH = 200;
/** A sheet at its lowest, which the bubble clears by itself. */
const LOW_SHEET = 130;

const box = (): ViewStyle => ({ width: BOX_WIDTH, left: -BOX_WIDTH / 2 });
const label = ({ hintWidth }: HintWidths): ViewStyle => ({
  left: (BOX_WIDTH - hintWidth) / 2,
  bottom: 170,
  height: 50,
  paddingVertical: 7,
  paddingHorizontal: 5,
  alignItems: 'center',
});
const noTriangle = (): ViewStyle => ({ opacity: 0 });

interface Props {
  /** What covers the map: top, right, bottom, left. */
  contentInset: readonly [number, number, number, number];
}

/** The hint of the chart itself, over the lower part of what is to be seen of it. */
export const MapBoxHint = ({ contentInset: [, right, bottom, left] }: Props) => {
  const bundle = useSelector(getHintsBundle);
  const hint = bundle.find((key) => key === PRESS_TO_PLOT || key === CHOOSE_POINT_SAVE) ?? PRESS_TO_WAYPOINT;
  return (
    <View style={[styles.place, { right, left, bottom: Math.max(bottom - LOW_SHEET, 0) }]}>
      <WidthAwareHint
        config={hint}
        hintBoxStyles={box}
        labelWrapperStyles={label}
        triangleStyles={noTriangle}
      >
        <View />
      </WidthAwareHint>
    </View>
  );
};

const styles = StyleSheet.create({
  place: { position: 'absolute', alignItems: 'center', pointerEvents: 'none' },
});
