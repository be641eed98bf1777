import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { throttled } from '@/measures/time';
import { getDefaultBoxShadow, PaperSlider, PaperText } from '../paper';
import type { ComposedTheme } from '../paper/theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../paper/theme/withTheme';

/** For the values of a slider. What still waits when the screen goes is passed on then: it is what the user has set. */
export const useThrottled = <Given extends unknown[]>(
  act: (...given: Given) => void,
  interval: number,
  isLeading = true,
) => {
  const latest = useRef(act);
  useEffect(() => {
    latest.current = act;
  });
  const [{ call, flush }] = useState(() =>
    throttled((...given: Given) => latest.current(...given), interval, isLeading),
  );
  useEffect(() => flush, [flush]);
  return call;
};

interface OrvaneSettingsMapSliderProps {
  min: number;
  max: number;
  step?: number;
  /** Where the thumb begins. From then on it is the user's: an owner that wants it elsewhere gives another key. */
  value?: number;
  /** Called while the thumb moves, ten times a second at most. */
  onChange: (value: number) => void;
  /** Above the slider. */
  text: string;
  /** Below it. */
  description?: string;
  disabled?: boolean;
  titleStyle?: StyleProp<TextStyle>;
  wrapperStyles?: StyleProp<ViewStyle>;
  sliderStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

const REPORT_INTERVAL = 100;

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    frame: {
      paddingHorizontal: 16,
      paddingVertical: 12,
      borderTopLeftRadius: 8,
      borderTopRightRadius: 8,
      backgroundColor: theme.colors.background,
      ...getDefaultBoxShadow(theme),
    },
    disabled: { opacity: 0.2 },
    title: { fontSize: 18 },
    // The frame fades the disabled slider already.
    slider: { marginTop: 4, opacity: 1 },
    description: { marginTop: 4, color: theme.colors.textSecondary },
  });

/** A setting that is slid to its value, in words above the slider. */
export const OrvaneSettingsMapSlider = withThemedStyles(createStyles)(function OrvaneSettingsMapSlider({
  theme: { colors },
  styles,
  value = 0,
  onChange,
  text,
  description,
  disabled = false,
  titleStyle,
  wrapperStyles,
  sliderStyles,
  testID,
  ...range
}: OrvaneSettingsMapSliderProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const [position, setPosition] = useState(value);
  const report = useThrottled(onChange, REPORT_INTERVAL, false);
  return (
    <View style={[styles.frame, wrapperStyles, disabled && styles.disabled]}>
      <PaperText style={[styles.title, titleStyle]}>{text}</PaperText>
      <PaperSlider
        {...range}
        value={position}
        disabled={disabled}
        lowerTrackColor={colors.primary}
        upperTrackColor={colors.disabled}
        accessibilityLabel={text}
        style={[styles.slider, sliderStyles]}
        testID={testID}
        onChange={(moved) => {
          setPosition(moved);
          report(moved);
        }}
      />
      {description ? <PaperText style={styles.description}>{description}</PaperText> : null}
    </View>
  );
});
