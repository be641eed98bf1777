/*
 * Keeps the text and hemisphere of one coordinate while somebody types, and takes them from value
 * at other times. Typed text is masked, shown and read into signed degrees for the parent at each
 * keystroke, while a separate effect tells the parent when the text becomes whole or stops being
 * so. On blur the text is written afresh from value.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';
import { GorlinText, Input, TextVariant } from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import type { CoordinatesMode, CoordinatesVariant, Direction } from '@/measures/coordinates';
import {
  applyMask,
  getCoordinatesInDecimalFormat,
  getFormatValueFromDecimal,
  getSearchInputMaskInfo,
  isValidCoordinates,
} from './masked';
import { getDirectionSign, getHemisphere, OPPOSITE } from './searchedPosition';

interface Props {
  format: CoordinatesMode;
  variant: CoordinatesVariant;
  /** Signed decimal degrees. The box follows them unless somebody is typing in it. */
  value?: number;
  setCoordinates: (value: number, accuracy: number) => void;
  /** Called with whether there is a whole coordinate in the box. */
  validationChanged: (isValid: boolean) => void;
  onFocus: (variant: CoordinatesVariant) => void;
}

/** A whole coordinate in one box, whose text is put into form as it is typed. */
export const CoordinatesSearchInput = ({
  format,
  variant,
  value,
  setCoordinates,
  validationChanged,
  onFocus,
}: Props) => {
  const input = useRef<TextInput>(null);
  const [isFocused, setFocused] = useState(false);
  const [text, setText] = useState(() => getFormatValueFromDecimal(value, format, variant));
  const [direction, setDirection] = useState(() => getHemisphere({ [variant]: value }, variant));
  useEffect(() => {
    // A keystroke may come back as a new value; writing that into the box would change the text
    // under the user's hands. Losing focus runs this again.
    if (!isFocused) {
      setText(getFormatValueFromDecimal(value, format, variant));
      setDirection(getHemisphere({ [variant]: value }, variant));
    }
  }, [isFocused, value, format, variant]);

  const isValid = isValidCoordinates(text, format, variant);
  // Separate from isValid, which decides the error look: an empty box is never whole, whatever the
  // check says of it.
  const isComplete = isValid && text !== '';
  // Starts as true, so a box that is whole at first reports nothing and an empty one reports false
  // at once. The parent must begin from true.
  const reported = useRef(true);
  useEffect(() => {
    if (reported.current !== isComplete) {
      reported.current = isComplete;
      validationChanged(isComplete);
    }
  }, [isComplete, validationChanged]);

  const report = (typed: string, hemisphere: Direction) => {
    if (!typed) {
      // An empty box is no position, and the chart stays where it is.
      return;
    }
    // The text has no sign, so the hemisphere brings it.
    const read = getCoordinatesInDecimalFormat(typed, getDirectionSign(hemisphere), format);
    setCoordinates(read.coordinates, read.mapZoomAccuracy);
  };
  const type = (typed: string) => {
    const masked = applyMask(typed, mask(typed));
    setText(masked);
    // Reads the masked text, so the number matches what is shown. It doesn't wait for a whole
    // coordinate; validationChanged tells that.
    report(masked, direction);
  };
  const turn = () => {
    setDirection(OPPOSITE[direction]);
    report(text, OPPOSITE[direction]);
  };

  // type uses mask above this line, which works because it runs on a later event.
  const { mask, placeholder } = getSearchInputMaskInfo(format, variant);
  return (
    <Input
      ref={input}
      value={text}
      placeholder={placeholder}
      accessibilityLabel={`${t(direction)} °`}
      keyboardType="number-pad"
      hasError={!isValid}
      leftComponent={
        <TouchSurface style={styles.direction} onPress={turn}>
          <GorlinText variant={TextVariant.Display6}>{t(direction)}</GorlinText>
        </TouchSurface>
      }
      onChangeText={type}
      onClear={() => input.current?.focus()}
      onFocus={() => {
        setFocused(true);
        onFocus(variant);
      }}
      onBlur={() => setFocused(false)}
    />
  );
};

const styles = StyleSheet.create({
  direction: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
