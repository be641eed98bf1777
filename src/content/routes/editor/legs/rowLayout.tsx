import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { SkeletonPlaceholderAnimation } from '@/design';

// The rows of a route hang on a line that runs down their left column, from one point's icon to the next.

export const ROW_HEIGHT = 64;
/** More for a leg that leads through shallow water. */
export const WARNING_HEIGHT = 60;
/** Of what can be done with a point. */
export const ACTIONS_HEIGHT = 88;
export const LEFT_ELEMENT_WIDTH = 32;
const ROUTE_LEG_WIDTH = 2;
const DASH_THICKNESS = 4;
const DASH_LENGTH = 6;
export const DASH_GAP = 2;

/** A row in the list, or one that stands alone. */
export enum RowType {
  List = 0,
  Single = 1,
}

export const getDefaultVerticalLineHeight = (rowType: RowType, isSummaryViewOnly = false) => {
  if (isSummaryViewOnly) {
    return 44;
  }
  return rowType === RowType.Single ? ROW_HEIGHT : 2 * ROW_HEIGHT - 22;
};

interface ConnectorProps {
  length: number;
  color: string;
  /** 0 draws it through. */
  gap?: number;
  /** From the row's edges; without either it is centred on the row. */
  top?: number;
  bottom?: number;
}

export const Connector = ({ length, color, gap = DASH_GAP, top, bottom }: ConnectorProps) => {
  const isCentred = top === undefined && bottom === undefined;
  return (
    <View
      style={[
        styles.connector,
        { height: length, top, bottom },
        isCentred && { top: '50%', marginTop: -length / 2 },
      ]}
    >
      <Svg width={DASH_THICKNESS} height={length}>
        <Line
          x1={DASH_THICKNESS / 2}
          x2={DASH_THICKNESS / 2}
          y1={0}
          y2={length}
          stroke={color}
          strokeWidth={DASH_THICKNESS}
          strokeDasharray={gap ? `${DASH_LENGTH} ${gap}` : undefined}
        />
      </Svg>
    </View>
  );
};

/** Stands where the router is still at work. */
export const BottomSheetRouteLoadingState = ({
  rows = 1,
  style,
}: {
  rows?: number;
  style?: StyleProp<ViewStyle>;
}) => (
  <View style={style}>
    {Array.from({ length: rows }, (_, row) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the rows are all the same
      <View key={row} style={styles.skeletonRow}>
        <SkeletonPlaceholderAnimation>
          <View style={styles.skeleton}>
            <View style={[styles.bar, styles.shortBar]} />
            <View style={styles.bar} />
          </View>
        </SkeletonPlaceholderAnimation>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  connector: {
    position: 'absolute',
    left: LEFT_ELEMENT_WIDTH / 2 - ROUTE_LEG_WIDTH,
    width: DASH_THICKNESS,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  skeletonRow: { height: ROW_HEIGHT, justifyContent: 'center' },
  skeleton: { width: '50%', maxWidth: 150, gap: 6 },
  bar: { height: 12, borderRadius: 6 },
  shortBar: { width: '74%' },
});
