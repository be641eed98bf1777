import { ticks as roundValues } from 'd3-array';
import { utcTickInterval } from 'd3-time';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import type { TextFace } from '../text/textFaces';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { useGraphFrame } from './graphFrame';
import { lengthOf, type TimeWindow } from './timeWindow';

const MINUTE = 60_000;

/** Round times of a clock that is so many minutes ahead of UTC, about as many as asked for. */
export const roundTimes = (window: TimeWindow, count: number, utcOffset: number): number[] => {
  const ahead = utcOffset * MINUTE;
  // By the length alone: while the window moves, the steps stay.
  const interval = utcTickInterval(new Date(0), new Date(lengthOf(window)), count);
  const times = interval?.range(new Date(window.from + ahead), new Date(window.to + ahead + 1)) ?? [];
  return times.map((time) => time.getTime() - ahead);
};

interface Labels {
  textStyle?: StyleProp<TextStyle>;
  lineColor?: string;
  lineWidth?: number;
}

const useLook = ({ textStyle, lineColor, lineWidth = 0.5 }: Labels) => {
  const { on, strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return {
    text: [styles.text, { color: on }, textStyle],
    line: { backgroundColor: lineColor ?? strokeOn },
    lineWidth,
  };
};

interface TimeAxisProps extends Labels {
  /** About how many, at round times, or exactly these. */
  ticks: number | readonly number[];
  /** Minutes by which the clock that the labels show is ahead of UTC. */
  utcOffset?: number;
  label: (time: number) => string;
}

/** Times along the foot of the plot. They need room below it. */
export const TimeAxis = ({ ticks, utcOffset = 0, label, ...labels }: TimeAxisProps) => {
  const { window, scale, width, height } = useGraphFrame();
  const look = useLook(labels);
  const times =
    typeof ticks === 'number'
      ? roundTimes(window, ticks, utcOffset)
      : ticks.filter((time) => time >= window.from && time <= window.to);
  return (
    <View style={[styles.axis, { top: height, width }]}>
      <View style={[look.line, { height: look.lineWidth }]} />
      {times.map((time) => (
        <View key={time} style={[styles.time, { transform: [{ translateX: (time - window.from) * scale }] }]}>
          <Text allowFontScaling={false} numberOfLines={1} style={look.text}>
            {label(time)}
          </Text>
        </View>
      ))}
    </View>
  );
};

interface ValueAxisProps extends Labels {
  /** About how many, at round values, or exactly these. */
  ticks: number | readonly number[];
  label: (value: number) => string;
  /** The unit, above the values. */
  title?: string;
}

/** Values at the left of the plot, with a line across it for each. They need room beside it. */
export const ValueAxis = ({ ticks, label, title, ...labels }: ValueAxisProps) => {
  const { values, width, padding, heightOf } = useGraphFrame();
  const look = useLook(labels);
  const marks = typeof ticks === 'number' ? roundValues(...values, ticks) : ticks;
  const beside = { left: -padding.left, width: padding.left };
  return (
    <View style={[styles.axis, { width }]}>
      {marks.map((value) => (
        <View key={value} style={[styles.value, { top: heightOf(value), width }]}>
          <View style={[look.line, { height: look.lineWidth }]} />
          <View style={[styles.valueText, beside]}>
            <Text allowFontScaling={false} numberOfLines={1} style={look.text}>
              {label(value)}
            </Text>
          </View>
        </View>
      ))}
      {title ? (
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          style={[look.text, styles.title, { left: 8 - padding.left }]}
        >
          {title}
        </Text>
      ) : null}
    </View>
  );
};

const FACE: TextFace = 'NotoSansDisplay-Regular';
/** For a text around its place, in points. */
const TIME_ROOM = 120;
const VALUE_ROOM = 20;

const styles = StyleSheet.create({
  text: { fontFamily: FACE, fontSize: 14 },
  axis: { position: 'absolute', left: 0, pointerEvents: 'none' },
  time: { position: 'absolute', left: -TIME_ROOM / 2, top: 6, width: TIME_ROOM, alignItems: 'center' },
  value: { position: 'absolute', left: 0, height: 0 },
  valueText: {
    position: 'absolute',
    top: -VALUE_ROOM / 2,
    height: VALUE_ROOM,
    justifyContent: 'center',
    alignItems: 'flex-end',
    paddingRight: 8,
  },
  title: { position: 'absolute', fontSize: 12, top: -10 },
});
