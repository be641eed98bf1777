import { area, curveCatmullRom, curveLinear, line } from 'd3-shape';
import { memo, type ReactNode, useId } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { type GraphFrame, useGraphFrame } from './graphFrame';
import { type GraphPoint, type GraphPoints, thinOut } from './series';
import { lengthOf } from './timeWindow';

interface Look {
  points: GraphPoints;
  color: string;
  /** Of a line: its colour at the top of the plot, from which it goes over into `color` at the foot. */
  topColor?: string;
  /** Rounds the corners at the points. */
  isSmooth?: boolean;
}
type Drawn = Look & Pick<GraphFrame, 'height' | 'scale' | 'heightOf'> & { from: number; to: number };

const shapeOf = ({ points, isSmooth, from, to, height, scale, heightOf }: Drawn) => {
  const width = (to - from) * scale;
  const x = ({ time }: GraphPoint) => (time - from) * scale;
  const y = ({ value }: GraphPoint) => heightOf(value);
  const curve = isSmooth ? curveCatmullRom : curveLinear;
  const seen = thinOut(points, { from, to }, width);
  return {
    width,
    outline: () => line<GraphPoint>(x, y).curve(curve).digits(1)(seen) ?? undefined,
    surface: () => area<GraphPoint>(x, height, y).curve(curve).digits(1)(seen) ?? undefined,
  };
};

const LinePicture = memo(function LinePicture({ width: thickness, ...drawn }: Drawn & { width: number }) {
  const id = `line${useId().replace(/\W/g, '')}`;
  const { color, topColor, height } = drawn;
  const { width, outline } = shapeOf(drawn);
  return (
    <Svg width={width} height={height}>
      {topColor ? (
        <Defs>
          <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={0} y2={height}>
            <Stop offset={0} stopColor={topColor} />
            <Stop offset={1} stopColor={color} />
          </LinearGradient>
        </Defs>
      ) : null}
      <Path
        d={outline()}
        fill="none"
        stroke={topColor ? `url(#${id})` : color}
        strokeWidth={thickness}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
});

const AreaPicture = memo(function AreaPicture({ opacity, ...drawn }: Drawn & { opacity: number }) {
  const { width, surface } = shapeOf(drawn);
  return (
    <Svg width={width} height={drawn.height}>
      <Path d={surface()} fill={drawn.color} fillOpacity={opacity} />
    </Svg>
  );
});

// A browser would paint the line anew at every place. It moves a layer of its own many times as fast.
const ownLayer = { height: '100%', willChange: 'transform' } as const;
const GLIDING: ViewStyle = Platform.OS === 'web' ? ownLayer : { height: '100%' };

/** Shows the part of a picture that the window shows, up to the cursor or to the end. */
const Pane = ({ isUpToCursor = false, children }: { isUpToCursor?: boolean; children: ReactNode }) => {
  const { width, height, window, drawn, scale } = useGraphFrame();
  const shift = (drawn.from - window.from) * scale;
  return (
    <View style={[styles.pane, { width: isUpToCursor ? width / 2 : width, height }]}>
      <View style={[GLIDING, { width: lengthOf(drawn) * scale, transform: [{ translateX: shift }] }]}>
        {children}
      </View>
    </View>
  );
};

const useDrawn = () => {
  const { drawn, height, scale, heightOf } = useGraphFrame();
  return { from: drawn.from, to: drawn.to, height, scale, heightOf };
};

export const GraphLine = ({ width = 1, ...look }: Look & { width?: number }) => {
  const drawn = useDrawn();
  return (
    <Pane>
      <LinePicture {...look} {...drawn} width={width} />
    </Pane>
  );
};

interface AreaProps extends Omit<Look, 'topColor'> {
  opacity?: number;
  /** Ends at the cursor. */
  isUpToCursor?: boolean;
}

/** What lies under a line, down to the foot of the plot. */
export const GraphArea = ({ opacity = 1, isUpToCursor, ...look }: AreaProps) => {
  const drawn = useDrawn();
  return (
    <Pane isUpToCursor={isUpToCursor}>
      <AreaPicture {...look} {...drawn} opacity={opacity} />
    </Pane>
  );
};

const styles = StyleSheet.create({
  pane: { position: 'absolute', overflow: 'hidden', pointerEvents: 'none' },
});
