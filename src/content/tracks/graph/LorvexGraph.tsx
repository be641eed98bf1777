import Color from 'color';
import { DateTime } from 'luxon';
import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getColor } from '@/chart/mapColors';
import { BOTTOM_SHEET_WIDTH } from '@/chart/modes/layout';
import { getIsTablet } from '@/core/deviceState/screen';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinCircularProgress, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { TimeAxis, ValueAxis } from '@/design/graph/GraphAxes';
import { GraphArea, GraphLine } from '@/design/graph/GraphLine';
import { GraphMarker } from '@/design/graph/GraphMarker';
import { type GraphPoint, valueAt, valuesOf } from '@/design/graph/series';
import { TimeGraph } from '@/design/graph/TimeGraph';
import { cursorOf, lengthOf, type TimeWindow } from '@/design/graph/timeWindow';
import { ONE_MINUTE_IN_MILLISECONDS } from '@/measures/time';
import { roundValue } from '@/measures/units';
import type { Track } from '../track';
import { setTrackMarkerPosition } from '../tracksActions';
import { sampleAt, samplesOf } from './phoneSeries';
import { type Row, useMeasurements } from './useMeasurements';

const GRAPH_HEIGHT = 200;
/** For the axes. */
const chartPadding = { top: 10, left: 45, right: 30, bottom: 40 };
const SMALLEST_WINDOW = 30_000;
/** Points in all graphs together. */
const MOST_POINTS = 100;

const pointsOf = (rows: Row[], field: string): GraphPoint[] =>
  rows.flatMap((row) => {
    const value: unknown = Reflect.get(row, field);
    return typeof value === 'number' ? { time: row.time, value } : [];
  });

/** Clock times where the boat was, or where the phone is. */
const clockOf = (zone: string | undefined, withSeconds: boolean) => {
  const isKnown = DateTime.local({ zone }).isValid;
  const at = (time: number) => DateTime.fromMillis(time, isKnown ? { zone } : {});
  return {
    read: (time: number) => at(time).toFormat(withSeconds ? 'HH:mm:ss' : 'HH:mm'),
    utcOffset: (time: number) => at(time).offset,
  };
};

interface GraphProps {
  field: string;
  /** Of several graphs each tells its name, and none the time. */
  isOneOfSeveral: boolean;
  rows: Row[];
  label: string;
  clock: ReturnType<typeof clockOf>;
  width: number;
  window: TimeWindow;
  reach: TimeWindow;
  canZoom: boolean;
  onWindowChange: (window: TimeWindow) => void;
  onRelease: (window: TimeWindow) => void;
}

const Graph = ({ field, isOneOfSeveral, rows, label, clock, ...hand }: GraphProps) => {
  const { theme } = useGorlinTheme();
  const { BrandPrincipleDefault, BrandPrincipleTranslucentDefault } = theme.gorlinChips;
  const points = useMemo(() => pointsOf(rows, field), [rows, field]);
  const values = useMemo(() => valuesOf(points), [points]);
  const cursor = cursorOf(hand.window);
  const value = valueAt(points, cursor);
  if (value === undefined) {
    return null;
  }
  const name = field.replaceAll('_', ' ');
  const reading = `${value.toFixed(1)} ${label}`;
  const track = getColor('ROUTE_OUTLINE');
  // On the dark, the chart's blue can't be seen.
  const line = theme.dark
    ? { color: BrandPrincipleDefault.surface }
    : { color: track, topColor: Color(track).darken(0.5).hex() };
  return (
    <View>
      <View style={styles.header}>
        {isOneOfSeveral ? (
          <GorlinText variant={TextVariant.BodyBold} numberOfLines={1} style={styles.name}>
            {name}
          </GorlinText>
        ) : null}
        <View style={isOneOfSeveral && styles.half}>
          <View style={[styles.badge, { backgroundColor: BrandPrincipleTranslucentDefault.surface }]}>
            <GorlinText variant={TextVariant.Label1Bold} color={BrandPrincipleTranslucentDefault.on}>
              {isOneOfSeveral ? reading : `${clock.read(cursor)} | ${reading}`}
            </GorlinText>
          </View>
        </View>
      </View>
      <TimeGraph
        {...hand}
        height={GRAPH_HEIGHT}
        padding={chartPadding}
        smallestWindow={SMALLEST_WINDOW}
        values={values}
        room={20}
        accessibilityLabel={name}
        aria-valuetext={`${clock.read(cursor)}, ${reading}`}
      >
        <ValueAxis ticks={3} title={label} label={(tick) => String(roundValue(tick))} />
        <GraphArea points={points} color={BrandPrincipleDefault.surface} opacity={0.2} isUpToCursor />
        <GraphLine points={points} width={3} {...line} />
        <GraphMarker time={cursor} value={value}>
          <View style={styles.dot}>
            <View style={styles.middle} />
          </View>
        </GraphMarker>
        <TimeAxis ticks={3} utcOffset={clock.utcOffset(cursor)} label={clock.read} />
      </TimeGraph>
    </View>
  );
};

interface Props {
  track: Track;
  /** What to draw, each in a graph of its own. They move together. */
  typeIds: readonly string[];
  zoomEnabled?: boolean;
}

/** What was measured along the selected track, over time. Where the user lets go, the chart shows the boat. */
export const LorvexGraph = ({ track, typeIds, zoomEnabled = true }: Props) => {
  const dispatch = useAppDispatch();
  const isTablet = useSelector(getIsTablet);
  const screen = useWindowDimensions();
  const measured = useMeasurements(track, Math.floor(MOST_POINTS / Math.max(1, typeIds.length)));
  const zone = track.sensor_data?.time_zone;
  const withSeconds = measured !== undefined && lengthOf(measured.window) < 3 * ONE_MINUTE_IN_MILLISECONDS;
  const clock = useMemo(() => clockOf(zone, withSeconds), [zone, withSeconds]);
  if (!measured) {
    return (
      <View style={styles.loading}>
        <GorlinCircularProgress loop />
      </View>
    );
  }
  const showOnChart = (window: TimeWindow) => {
    const { longitude, latitude } = sampleAt(samplesOf(track.speed_distribution), cursorOf(window)) ?? {};
    if (longitude !== undefined && latitude !== undefined) {
      dispatch(setTrackMarkerPosition([longitude, latitude]));
    }
  };
  return typeIds.map((field) => (
    <Graph
      key={field}
      field={field}
      isOneOfSeveral={typeIds.length > 1}
      rows={measured.rows}
      label={measured.labels[field] ?? ''}
      clock={clock}
      width={isTablet ? BOTTOM_SHEET_WIDTH - 32 : Math.min(screen.width, screen.height)}
      window={measured.window}
      reach={measured.reach}
      canZoom={zoomEnabled}
      onWindowChange={measured.show}
      onRelease={showOnChart}
    />
  ));
};

const styles = StyleSheet.create({
  loading: { height: GRAPH_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  name: { flex: 1, textAlign: 'right' },
  half: { flex: 1, alignItems: 'flex-start' },
  badge: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: 12 },
  dot: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 9,
    borderColor: '#fff',
    backgroundColor: '#000',
  },
  middle: { width: 4, height: 4, borderRadius: 2, backgroundColor: '#fff' },
});
