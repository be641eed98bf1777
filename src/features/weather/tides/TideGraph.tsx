import { useMemo, useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  useGorlinTheme,
} from '@/design';
import {
  cursorOf,
  GraphArea,
  GraphMarker,
  TimeAxis,
  TimeGraph,
  type TimeWindow,
  valueAt,
} from '@/design/graph';
import { i18n, t } from '@/i18n/texts';
import { getShortDayOfWeek } from '@/measures/readable';
import { onThisClock, twelveHours } from './clock';
import type { Prediction } from './predictions';

interface Props {
  /** By the clock that is shown, as every time here. */
  prediction: readonly Prediction[];
  maxDataValue: number;
  /** Milliseconds that are shown at once. */
  span: number;
  /** The time in the middle. */
  cursor: number;
  onCursorChange: (time: number) => void;
  /** The hand has let go. */
  onRelease: () => void;
  /** Of the prediction that is the present, if there is one. */
  now?: number;
  /** What the clock shows in this minute. */
  clock: number;
  onReturn: () => void;
}

/** The curve fills the lower part: its labels and what stands at the top need the rest. */
const HEADROOM = 2.7;
const PADDING = { bottom: 32 };
/** So much water would dazzle. */
const AT_NIGHT = 0.3;
/** Points for each time under the curve. */
const TICK_ROOM = 90;

/** At midnight stands the name of the day. */
const tickOf = (time: number) => {
  const date = new Date(time);
  return date.getHours() + date.getMinutes() === 0
    ? `${getShortDayOfWeek(date.getDay(), i18n)} ${date.getDate()}`
    : onThisClock(twelveHours(date));
};

const heightIn = ({ heightTimeLabel }: Prediction) => heightTimeLabel.split(', ')[1];
/** The last one that has begun. */
const predictionAt = (prediction: readonly Prediction[], time: number) =>
  prediction.findLast(({ utc }) => utc <= time) ?? prediction[0];

interface MarkProps {
  time: number;
  value: number;
  label: string;
  chip: { surface: string; on: string };
  dot: { backgroundColor: string; borderColor: string };
}

const Mark = ({ time, value, label, chip: { surface, on }, dot }: MarkProps) => (
  <GraphMarker time={time} value={value} lineColor={surface}>
    <View style={[styles.dot, dot]} />
    <View style={[styles.label, { backgroundColor: surface }]}>
      <GorlinText numberOfLines={1} color={on} style={styles.labelText}>
        {label}
      </GorlinText>
    </View>
  </GraphMarker>
);

/** The water over the days: a hand draws them past the middle. */
export const TideGraph = ({ prediction, span, cursor, now, clock, ...props }: Props) => {
  const { gorlinChips, userContentColors, dark } = useGorlinTheme().theme;
  const { UI3Active, BrandPrincipleDefault, Base } = gorlinChips;
  const [size, setSize] = useState<LayoutRectangle>();
  const points = useMemo(
    () => prediction.map(({ utc, height }) => ({ time: utc, value: height })),
    [prediction],
  );

  const window: TimeWindow = { from: cursor - span / 2, to: cursor + span / 2 };
  const first = prediction[0]?.utc ?? cursor;
  const last = prediction.at(-1)?.utc ?? cursor;
  const present = prediction.find(({ utc }) => utc === now);
  const isAtPresent = cursor === now;
  const shown = predictionAt(prediction, cursor);
  const labelOf = (time: number, entry?: Prediction) =>
    `${onThisClock(twelveHours(new Date(time)))}, ${entry ? heightIn(entry) : ''}`;
  const label = isAtPresent ? labelOf(clock, present) : labelOf(shown?.utc ?? cursor, shown);
  const height = valueAt(points, cursor) ?? 0;

  return (
    <View style={styles.full} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {size ? (
        <TimeGraph
          width={size.width}
          height={size.height}
          padding={PADDING}
          window={window}
          reach={{ from: first, to: last }}
          canZoom={false}
          values={[0, HEADROOM * (props.maxDataValue || 1)]}
          onWindowChange={(moved) => props.onCursorChange(cursorOf(moved))}
          onRelease={props.onRelease}
          accessibilityLabel={t('tide')}
          aria-valuetext={label}
        >
          <GraphArea points={points} color={userContentColors.svgGraph} opacity={dark ? AT_NIGHT : 1} />
          <TimeAxis
            ticks={Math.max(2, Math.round(size.width / TICK_ROOM))}
            utcOffset={-new Date(cursor).getTimezoneOffset()}
            label={tickOf}
            textStyle={styles.tick}
          />
          {present && !isAtPresent ? (
            <Mark
              time={present.utc}
              value={present.height}
              label={labelOf(clock, present)}
              chip={UI3Active}
              dot={{ backgroundColor: Base.surface, borderColor: Base.on }}
            />
          ) : null}
          <Mark
            time={cursor}
            value={height}
            label={label}
            chip={BrandPrincipleDefault}
            dot={{ backgroundColor: BrandPrincipleDefault.surface, borderColor: BrandPrincipleDefault.on }}
          />
        </TimeGraph>
      ) : null}
      {isAtPresent ? null : (
        <View style={styles.return}>
          <GorlinIconButton
            iconName={GorlinIcons.Return}
            mode={ButtonMode.Fill}
            color={ButtonColor.Inverted}
            size={ButtonSize.Medium}
            accessibilityLabel={t('now')}
            onPress={props.onReturn}
          />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  full: { flex: 1 },
  tick: { fontSize: 11, fontWeight: '600' },
  dot: { position: 'absolute', width: 10, height: 10, borderRadius: 5, borderWidth: 2 },
  label: { position: 'absolute', padding: 8, borderRadius: 3.5, transform: [{ translateY: -34 }] },
  labelText: { fontWeight: '600' },
  return: { position: 'absolute', right: 16, bottom: 48 },
});
