import Color from 'color';
import { DateTime } from 'luxon';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getColor } from '@/chart/mapColors';
import { useSheetWidth } from '@/chart/modes/useSheetWidth';
import { getIsTablet } from '@/core/deviceState/screen';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinCircularProgress, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { TimeAxis, ValueAxis } from '@/design/graph/GraphAxes';
import { GraphArea, GraphLine } from '@/design/graph/GraphLine';
import { GraphMarker } from '@/design/graph/GraphMarker';
import { valueAt, valuesOf } from '@/design/graph/series';
import { TimeGraph } from '@/design/graph/TimeGraph';
import { cursorOf, lengthOf, type TimeWindow } from '@/design/graph/timeWindow';
import { i18n } from '@/i18n/texts';
import { getShortDayOfWeek } from '@/measures/readable';
import { ONE_MINUTE_IN_MILLISECONDS } from '@/measures/time';
import type { Track } from '../track';
import { setTrackMarkerPosition } from '../tracksActions';
import { sampleAt, samplesOf } from './phoneSeries';
import { labelOf } from './properties';
import { type Series, useMeasurements } from './useMeasurements';

const GRAPH_HEIGHT = 200;
/** For the axes. */
const chartPadding = { top: 10, left: 45, right: 30, bottom: 40 };
const SMALLEST_WINDOW = 30_000;

/** Clock times where the boat was, or where the phone is. They name the day where there are several. */
const clockOf = (zone: string | undefined, { from, to }: TimeWindow, withSeconds: boolean) => {
  const isKnown = DateTime.local({ zone }).isValid;
  const at = (time: number) => DateTime.fromMillis(time, isKnown ? { zone } : {});
  const hasDays = !at(from).hasSame(at(to), 'day');
  const timeOf = (moment: DateTime) => moment.toFormat(withSeconds ? 'HH:mm:ss' : 'HH:mm');
  const dayOf = ({ weekday, day }: DateTime) => `${getShortDayOfWeek(weekday % 7, i18n)} ${day}`;
  return {
    read: (time: number) => (hasDays ? `${dayOf(at(time))}, ${timeOf(at(time))}` : timeOf(at(time))),
    /** The time of a mark on the axis: a day has its name at its beginning. */
    readMark: (time: number) => {
      const moment = at(time);
      return hasDays && +moment === +moment.startOf('day') ? dayOf(moment) : timeOf(moment);
    },
    utcOffset: (time: number) => at(time).offset,
  };
};

/** As many as tell the marks of an axis apart. */
const decimalsOf = ([first = 0, second = first + 1]: number[]) =>
  Math.max(0, Math.ceil(-Math.log10(second - first) - 1e-9));

interface GraphProps {
  field: string;
  /** Of several graphs each tells its name, and none the time. */
  isOneOfSeveral: boolean;
  series: Series;
  label: string;
  clock: ReturnType<typeof clockOf>;
  width: number;
  window: TimeWindow;
  reach: TimeWindow;
  canZoom: boolean;
  onWindowChange: (window: TimeWindow) => void;
  onRelease: (window: TimeWindow) => void;
}

const Graph = ({ field, isOneOfSeveral, series, label, clock, ...hand }: GraphProps) => {
  const { theme } = useGorlinTheme();
  const { BrandPrincipleDefault, BrandPrincipleTranslucentDefault } = theme.gorlinChips;
  const { points, asMeasured, marksBetween } = series;
  const values = useMemo(() => valuesOf(points), [points]);
  const cursor = cursorOf(hand.window);
  const value = valueAt(points, cursor);
  if (value === undefined) {
    return null;
  }
  const name = labelOf(field);
  const reading = `${asMeasured(value).toFixed(1)} ${label}`;
  const marks = marksBetween(values);
  const decimals = decimalsOf(marks);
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
        <ValueAxis ticks={marks} title={label} label={(mark) => asMeasured(mark).toFixed(decimals)} />
        <GraphArea points={points} color={BrandPrincipleDefault.surface} opacity={0.2} isUpToCursor />
        <GraphLine points={points} width={3} {...line} />
        <GraphMarker time={cursor} value={value}>
          <View style={styles.dot}>
            <View style={styles.middle} />
          </View>
        </GraphMarker>
        <TimeAxis ticks={3} utcOffset={clock.utcOffset(cursor)} label={clock.readMark} />
      </TimeGraph>
    </View>
  );
};

const Loading = () => (
  <View style={styles.loading}>
    <GorlinCircularProgress loop />
  </View>
);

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
  const sheetWidth = useSheetWidth();
  const measured = useMeasurements(track, typeIds);
  const reach = measured?.reach;
  const zone = track.sensor_data?.time_zone;
  const withSeconds = measured !== undefined && lengthOf(measured.window) < 3 * ONE_MINUTE_IN_MILLISECONDS;
  const clock = useMemo(() => reach && clockOf(zone, reach, withSeconds), [zone, reach, withSeconds]);

  const samples = samplesOf(track.speed_distribution);
  const showOnChart = (time: number) => {
    const { longitude, latitude } = sampleAt(samples, time) ?? {};
    if (longitude !== undefined && latitude !== undefined) {
      dispatch(setTrackMarkerPosition([longitude, latitude]));
    }
  };
  const begin = useEffectEvent(() => {
    if (reach) showOnChart(reach.from);
  });
  // The cursor begins at the first measurement, and the chart shows no place of another graph.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it begins anew with other measurements alone
  useEffect(() => {
    begin();
    return () => {
      dispatch(setTrackMarkerPosition(undefined));
    };
  }, [dispatch, reach]);

  if (!measured || !clock) {
    return <Loading />;
  }
  return typeIds.map((field) => {
    const series = measured.series.get(field);
    return series ? (
      <Graph
        key={field}
        field={field}
        isOneOfSeveral={typeIds.length > 1}
        series={series}
        label={measured.labels[field] ?? ''}
        clock={clock}
        width={isTablet ? sheetWidth - 32 : sheetWidth}
        window={measured.window}
        reach={measured.reach}
        canZoom={zoomEnabled}
        onWindowChange={measured.show}
        onRelease={(window) => showOnChart(cursorOf(window))}
      />
    ) : (
      <Loading key={field} />
    );
  });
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
