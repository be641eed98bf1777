/*
 * Draws graphs over time from computed data: wind-like tracks, a tide, and a row of equal steps.
 * In the tracks and the tide the visible window is state: the graph hands a new one to the setter,
 * and cursor, value and reading are worked out from it in the next render. The steps have a fixed
 * window and no state. The data depends on nothing but constants, seeds and the number of points,
 * so the same settings give the same curves.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import {
  cursorOf,
  GraphArea,
  GraphLine,
  GraphMarker,
  TimeAxis,
  TimeGraph,
  type TimeWindow,
  ValueAxis,
  valueAt,
  valuesOf,
} from '@/design/graph';
import type { Story } from '../browser/story';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/**
 * Built in UTC because the clock labels are cut from an ISO string, which is in UTC too. The start
 * thus reads 06:00 in every time zone.
 */
const START = Date.UTC(2026, 5, 9, 6);

/** Ten hours at sea: gusts over a wind that turns with the sun. */
const sailed = (count: number, seed: number) => {
  let gust = seed;
  return Array.from({ length: count }, (_, index) => {
    // Each gust follows from the one before, so a seed repeats its series: seed 1 gives 16807,
    // then 282475249. The seed must not be 0, which would stay 0 for good. The products stay well
    // below the largest exact integer, so nothing is rounded.
    gust = (gust * 16807) % 2147483647;
    // Runs from 0 at the first point to 1 at the last, as 9999 / 9999 for 10,000 points. The lower
    // bound of 1 keeps a single point from dividing 0 by 0.
    const share = index / Math.max(1, count - 1);
    return {
      time: START + share * 10 * HOUR,
      value: 6 + 3 * Math.sin(share * 9 + seed) + Math.sin(share * 70 * seed) + (0.4 * gust) / 2147483647,
    };
  });
};

/**
 * Hourly points from 36 hours before the start to 36 after it, so 73 with both ends. The value
 * swings between 0.2 and 2.2, and a full turn takes 12.4 hours.
 */
const tide = Array.from({ length: 73 }, (_, hour) => ({
  time: START + (hour - 36) * HOUR,
  value: 1.2 + Math.cos((hour / 12.4) * 2 * Math.PI),
}));

/**
 * Cuts the time out of the ISO string: up to 16 gives '06:00', up to 19 gives '06:00:00'.
 */
const clock = (time: number, end = 16) => new Date(time).toISOString().slice(11, end);
/**
 * A window 390 wide gives 358, and one of 800 gives 480. It calls a hook, so it has to run in
 * every render of its component.
 */
const useRoom = () => Math.min(useWindowDimensions().width - 32, 480);

interface TrackProps {
  names: readonly string[];
  points: number;
  onRelease: (window: TimeWindow) => void;
}

const Track = ({ names, points, onRelease }: TrackProps) => {
  const { UI1Default, BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  const width = useRoom();
  // Up to thousands of points are computed for each name, so this must not run again with every
  // move of the window.
  const graphs = useMemo(
    () =>
      names.map((name, index) => {
        const series = sailed(points, index + 1);
        return { name, series, values: valuesOf(series) };
      }),
    [names, points],
  );
  // One window for all the graphs, so moving one moves the others with it. It opens an hour before
  // the first point.
  const [window, setWindow] = useState<TimeWindow>({ from: START - HOUR, to: START + 3 * HOUR });
  const cursor = cursorOf(window);
  // In a window under three minutes, several ticks could fall in the same minute and read alike,
  // so the seconds are added.
  const label = (time: number) => clock(time, window.to - window.from < 3 * MINUTE ? 19 : 16);

  return graphs.map(({ name, series, values }) => {
    // Where the series has no value at the cursor, 0 stands in, so that the reading and the marker
    // still get a number.
    const value = valueAt(series, cursor) ?? 0;
    const reading = `${label(cursor)} | ${value.toFixed(1)} kn`;
    return (
      <View key={name} style={styles.graph}>
        <View style={styles.head}>
          <GorlinText variant={TextVariant.Label1Bold}>{name}</GorlinText>
          <GorlinText variant={TextVariant.Label1Regular}>{reading}</GorlinText>
        </View>
        <TimeGraph
          width={width}
          height={200}
          padding={{ top: 10, left: 45, right: 30, bottom: 40 }}
          room={20}
          window={window}
          reach={{ from: START, to: START + 10 * HOUR }}
          smallestWindow={30_000}
          values={values}
          onWindowChange={setWindow}
          onRelease={onRelease}
          accessibilityLabel={name}
          aria-valuetext={reading}
        >
          <ValueAxis ticks={3} label={(tick) => tick.toFixed(1)} title="kn" />
          <GraphArea points={series} color={BrandPrincipleDefault.surface} opacity={0.2} isUpToCursor />
          <GraphLine
            points={series}
            width={3}
            topColor={UI1Default.on}
            color={BrandPrincipleDefault.surface}
          />
          <TimeAxis ticks={3} label={label} />
          <GraphMarker time={cursor} value={value}>
            <View style={[styles.dot, { backgroundColor: UI1Default.on, borderColor: UI1Default.surface }]} />
          </GraphMarker>
        </TimeGraph>
      </View>
    );
  });
};

/**
 * The reach spans the same 36 hours on either side as the tide points, and has to change with
 * them. With zoom off, the window is meant to be moved, not resized. The upper value handed over
 * is 5.94, which is 2.7 times the top of the curve.
 */
const Tide = ({ onRelease }: Pick<TrackProps, 'onRelease'>) => {
  const { userContentColors, gorlinChips } = useGorlinTheme().theme;
  const { surface, on } = gorlinChips.BrandPrincipleDefault;
  const width = useRoom();
  const [window, setWindow] = useState<TimeWindow>({ from: START - 6 * HOUR, to: START + 6 * HOUR });
  const cursor = cursorOf(window);
  // The height of the water at the cursor, not that of the graph, which is fixed.
  const height = valueAt(tide, cursor) ?? 0;
  return (
    <TimeGraph
      width={width}
      height={320}
      padding={{ bottom: 32 }}
      window={window}
      reach={{ from: START - 36 * HOUR, to: START + 36 * HOUR }}
      canZoom={false}
      values={[0, 2.7 * 2.2]}
      onWindowChange={setWindow}
      onRelease={onRelease}
      accessibilityLabel="Tide"
      aria-valuetext={`${clock(cursor)}, ${height.toFixed(1)} m`}
    >
      <GraphArea points={tide} color={userContentColors.svgGraph} isSmooth />
      <TimeAxis ticks={4} label={clock} textStyle={styles.small} />
      <GraphMarker time={cursor} value={height} lineColor={surface}>
        <View style={[styles.dot, { backgroundColor: surface, borderColor: on }]} />
        <View style={[styles.label, { backgroundColor: surface }]}>
          <GorlinText numberOfLines={1} color={on}>{`${clock(cursor)}, ${height.toFixed(1)} m`}</GorlinText>
        </View>
      </GraphMarker>
    </TimeGraph>
  );
};

/** Equal steps instead of times: the places in the list stand for them. */
const EVENTS = ['Mon', '03:12', '09:24', '15:40', '21:55', 'Wed'];
/**
 * Odd places are low at 0.3, even ones rise slowly: 1.6, 1.8, 2.0. All of them lie within the 0 to
 * 2.2 that the graph is given.
 */
const events = EVENTS.map((_, index) => ({ time: index, value: index % 2 ? 0.3 : 1.6 + index / 10 }));

/**
 * The ticks are the places themselves, so each label belongs to a point, and a place outside the
 * list gets an empty label. The window runs from the first place to the last, 0 to 5.
 */
const Steps = () => {
  const { surface } = useGorlinTheme().theme.gorlinChips.BrandPrincipleDefault;
  return (
    <TimeGraph
      width={useRoom()}
      height={200}
      padding={{ top: 20, left: 35, right: 20, bottom: 30 }}
      window={{ from: 0, to: EVENTS.length - 1 }}
      values={[0, 2.2]}
      accessibilityLabel="Tides of the day"
    >
      <ValueAxis ticks={4} label={String} />
      <GraphArea points={events} color={surface} opacity={0.2} isSmooth />
      <GraphLine points={events} color={surface} isSmooth />
      <TimeAxis
        ticks={events.map(({ time }) => time)}
        label={(index) => EVENTS[index] ?? ''}
        textStyle={styles.small}
      />
    </TimeGraph>
  );
};

/**
 * These lists live outside the stories so that they stay the same arrays between renders. Written
 * inline they would be new each time, and the track would compute its points again with each
 * render of the story.
 */
const ONE = ['Boat speed'];
const THREE = ['Boat speed', 'True wind speed', 'Depth'];

export default {
  track: (({ knobs, action }) => (
    <Track names={ONE} points={knobs.number('points', 10_000)} onRelease={action('released')} />
  )) satisfies Story,
  compared: (({ knobs, action }) => (
    <Track names={THREE} points={knobs.number('points', 10_000)} onRelease={action('released')} />
  )) satisfies Story,
  tide: (({ action }) => <Tide onRelease={action('released')} />) satisfies Story,
  steps: (() => <Steps />) satisfies Story,
};

/**
 * Dot and label are positioned absolutely, so neither pushes the other aside, and the label is
 * shifted up by 34.
 */
const styles = StyleSheet.create({
  graph: { marginBottom: 16 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 8 },
  dot: { position: 'absolute', width: 10, height: 10, borderRadius: 5, borderWidth: 2 },
  label: {
    position: 'absolute',
    padding: 8,
    borderRadius: 3.5,
    transform: [{ translateY: -34 }],
  },
  small: { fontSize: 11 },
});
