/*
 * Draws a slider with one thumb or two around useThumbs, which holds the values and turns drags,
 * presses and steps into the owner's callbacks. Values become places from 0 to 1, and those become
 * percentages for the fill and the thumbs, so the drawing needs no width in points. Keys and
 * screen reader actions come back from ThumbHandle as a number of steps for stepBy. A vertical
 * slider is the same layout, turned by a transform.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/i18n/texts';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';
import { type SliderStyles, sliderStyles, TRACK_START } from './sliderStyles';
import { filledPart, ratioOf, zeroPoint } from './sliderValues';
import { Thumb } from './Thumb';
import { ThumbHandle, type ThumbTexts } from './ThumbHandle';
import { TrackMarks } from './TrackMarks';
import { type Sliding, useThumbs } from './useThumbs';

export interface GorlinSliderProps extends Sliding, ThumbTexts {
  min: number;
  max: number;
  /**
   * Without a step a finger can choose any value in the range, and a key press moves by a
   * hundredth of it.
   */
  step?: number;
  /** Values marked on the track of a slider with one thumb. */
  trackMarks?: readonly number[];
  /** Fills the track from zero on, and marks zero. */
  startFromZero?: boolean;
  haloSize?: string;
  wrapperStyle?: StyleProp<ViewStyle>;
}

/** The thumbs of a range are told apart by its ends. */
const nameOfEnd = (index: number, name?: string) =>
  [name, t(index === 0 ? 'from' : 'to')].filter(Boolean).join(', ');

const percent = (ratio: number) => `${100 * ratio}%` as const;

const Slider = ({
  theme,
  styles,
  min,
  max,
  step,
  trackMarks = [],
  startFromZero = false,
  haloSize = 'large',
  wrapperStyle,
  accessibilityLabel,
  'aria-valuetext': valueText,
  ...sliding
}: GorlinSliderProps & WithGorlinStylesType<SliderStyles>) => {
  const range = { min, max, step };
  // Read from sliding rather than taken out of the props above, because useThumbs needs both as
  // well.
  const { vertical = false, disabled = false } = sliding;
  const { values, active, frame, ground, stepBy } = useThumbs(range, sliding);
  const places = values.map((value) => ratioOf(value, range));
  // From -30 to 90 with the thumb on 30, zero lies at 0.25 and the thumb at 0.5, so the fill gets
  // left 25% and right 50%. Two thumbs are filled between them, whatever zero is.
  const [from, to] = filledPart(places, startFromZero ? ratioOf(0, range) : undefined);
  const isFilledFromStart = !startFromZero && values.length === 1;
  // Places count from half a thumb inside the track. A fill from the start therefore begins at
  // TRACK_START, 16 points further left, or the track's first end would stay empty.
  const filled = { left: isFilledFromStart ? TRACK_START : percent(from), right: percent(1 - to) };
  const zero = { left: percent(zeroPoint(range)) };

  // The track, the marks and the thumbs let touches through, so a press lands on the ground view
  // behind them and a drag is taken by the frame.
  return (
    <View style={[wrapperStyle, vertical && styles.vertical]}>
      <View style={[styles.frame, vertical && styles.uprightFrame]} {...frame}>
        <View style={StyleSheet.absoluteFill} {...ground} />
        {startFromZero ? (
          <>
            <View style={[styles.zeroMark, styles.upperZeroMark, zero]} />
            <View style={[styles.zeroMark, styles.lowerZeroMark, zero]} />
          </>
        ) : null}
        <View style={styles.slider}>
          <View style={[styles.track, disabled && styles.disabledTrack]}>
            <View style={styles.inTrack}>
              <View style={[styles.filled, disabled && styles.disabledFilled, filled]} />
            </View>
          </View>
          <View style={styles.rail}>
            {values.length === 1 ? <TrackMarks marks={trackMarks} range={range} styles={styles} /> : null}
            {values.map((value, index) => (
              <ThumbHandle
                // biome-ignore lint/suspicious/noArrayIndexKey: a thumb is its place in the list.
                key={index}
                accessibilityLabel={
                  values.length > 1 ? nameOfEnd(index, accessibilityLabel) : accessibilityLabel
                }
                aria-valuetext={valueText}
                range={range}
                value={value}
                place={places[index] ?? 0}
                disabled={disabled}
                onSteps={(steps) => stepBy(index, steps)}
              >
                <Thumb
                  theme={theme}
                  isActive={index === active}
                  disabled={disabled}
                  haloSize={haloSize}
                  isTurned={vertical}
                />
              </ThumbHandle>
            ))}
          </View>
        </View>
      </View>
    </View>
  );
};
Slider.displayName = 'GorlinSlider';

export const GorlinSlider = withThemedStyles(sliderStyles)(Slider);
