import { useEffect } from 'react';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { type GorlinTheme, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';

interface Props {
  /** Of the square that it stands in. */
  size?: number;
  /** From 0 to 1. */
  largeProgress?: number;
  largeProgressGray?: boolean;
  /** The arc in the gap below is there only with a value. */
  smallProgress?: number;
  smallProgressGray?: boolean;
}

const AnimatedPath = Animated.createAnimatedComponent(Path);

const LARGE = { width: 8, from: 144, span: 252 };
const SMALL = { width: 4, from: 112.5, span: -45 };

/** Angles are in degrees, clockwise from the right. */
const arcOf = (size: number, { from, span }: typeof LARGE) => {
  const [centre, radius] = [size / 2, (size - LARGE.width) / 2];
  const point = (degrees: number) => {
    const angle = (degrees * Math.PI) / 180;
    return `${centre + radius * Math.cos(angle)} ${centre + radius * Math.sin(angle)}`;
  };
  const flags = `${Number(Math.abs(span) > 180)} ${Number(span > 0)}`;
  return {
    path: `M ${point(from)} A ${radius} ${radius} 0 ${flags} ${point(from + span)}`,
    length: (Math.abs(span) / 180) * Math.PI * radius,
  };
};

const useShare = (progress: number, first: number) => {
  const share = useSharedValue(first);
  useEffect(() => {
    share.value = withTiming(progress, { duration: 300, easing: Easing.linear });
  }, [progress, share]);
  return share;
};

interface ArcProps extends ReturnType<typeof arcOf> {
  share: SharedValue<number>;
  width: number;
  color: string;
  strokeLinecap?: 'round';
}

/** The filled part begins at the left end. */
const Arc = ({ path, length, share, width, color, strokeLinecap }: ArcProps) => {
  const filled = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - share.value) }), [share, length]);
  return (
    <AnimatedPath
      d={path}
      fill="none"
      stroke={color}
      strokeWidth={width}
      strokeLinecap={strokeLinecap}
      // Another dash would begin at the arc's end.
      strokeDasharray={[length, 2 * length]}
      animatedProps={filled}
    />
  );
};

const grey = ({ gorlinChips }: GorlinTheme) => gorlinChips.UI1Default.strokeOn;

const SmallArc = ({ size, progress, isGrey }: { size: number; progress: number; isGrey: boolean }) => {
  const { theme } = useGorlinTheme();
  const arc = arcOf(size, SMALL);
  return (
    <>
      <Path
        d={arc.path}
        fill="none"
        stroke={theme.gorlinChips.Background.surface}
        strokeWidth={SMALL.width}
        strokeLinecap="round"
      />
      <Arc
        {...arc}
        share={useShare(progress, 0)}
        width={3}
        strokeLinecap="round"
        color={isGrey ? grey(theme) : markColor(theme, 'PositiveDefault')}
      />
    </>
  );
};

/** A gauge of one arc over the top, and a short one in the gap below. */
export const ArcProgress = ({
  size = 200,
  largeProgress = 0,
  largeProgressGray = false,
  smallProgress,
  smallProgressGray = false,
}: Props) => {
  const { theme } = useGorlinTheme();
  return (
    <Svg width={size} height={size}>
      <Arc
        {...arcOf(size, LARGE)}
        share={useShare(largeProgress, largeProgress)}
        width={LARGE.width}
        color={largeProgressGray ? grey(theme) : theme.gorlinChips.BrandPrincipleDefault.surface}
      />
      {smallProgress === undefined ? null : (
        <SmallArc size={size} progress={smallProgress} isGrey={smallProgressGray} />
      )}
    </Svg>
  );
};
