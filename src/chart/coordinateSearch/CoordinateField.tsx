/*
 * Draws one coordinate as a hemisphere button and a row of boxes, and keeps their texts itself. A
 * keystroke goes through typeInBox, which refuses it or gives new texts for the whole row;
 * readBoxes then turns those and the hemisphere into a signed number for the parent. The position
 * of a box in the row, at, ties together its text, label, input and test ID, so these lists must
 * keep the same order.
 */
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { ButtonColor, ButtonMode, GorlinButton, GorlinInput, GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import type { CoordinatesMode, CoordinatesVariant, Direction } from '@/measures/coordinates';
import { boxTestID, directionTestID } from './coordinateTestIds';
import {
  type BoxTexts,
  COORDINATES_INPUT_NAMES,
  type CoordinatesInputName,
  FORMATS,
  fillBoxes,
  readBoxes,
  typeInBox,
} from './fieldTyping';
import { getHemisphere, OPPOSITE } from './searchedPosition';

/** Of a box with the sign behind it, in points: as much as its longest text needs. What is left is shared. */
const LEAST_WIDTH: Record<CoordinatesInputName, number> = {
  [COORDINATES_INPUT_NAMES.DEGREES]: 68,
  [COORDINATES_INPUT_NAMES.MINUTES]: 54,
  [COORDINATES_INPUT_NAMES.SECONDS]: 100,
  [COORDINATES_INPUT_NAMES.DECIMAL_MINUTES]: 100,
  [COORDINATES_INPUT_NAMES.DECIMAL]: 100,
};

interface Props {
  variant: CoordinatesVariant;
  format: CoordinatesMode;
  /** Shown at first. Later only what is typed counts. */
  defaultValue?: number;
  isFocused?: boolean;
  /** Three boxes on the narrowest phones. */
  isSmallScreen?: boolean;
  /**
   * Called without a value once the boxes are empty, so the parent must take undefined for no
   * coordinate.
   */
  setCoordinatesState: (value?: number, accuracy?: number) => void;
  onKeyboardSubmit: () => void;
}

/** One coordinate: its hemisphere, and a box for each part of the number. Typing jumps from box to box. */
export const CoordinateField = ({
  variant,
  format,
  defaultValue,
  isFocused = false,
  isSmallScreen = false,
  setCoordinatesState,
  onKeyboardSubmit,
}: Props) => {
  const { boxes, labels } = FORMATS[format];
  // Worked out once, on mount. 59.5 as decimals of latitude gives 59 and 5 with box 1 as next,
  // where autoFocus puts the cursor.
  const [atFirst] = useState(() => fillBoxes(defaultValue, format, variant));
  const [texts, setTexts] = useState(atFirst.texts);
  // The boxes hold no sign: -10.25 shows as 10 and 25, and the minus lives on in the direction.
  const [direction, setDirection] = useState(() => getHemisphere({ [variant]: defaultValue }, variant));
  const inputs = useRef<(TextInput | null)[]>([]);
  /** The box that typing has just reached: what stands in it is marked, and the next digit replaces it. */
  const [marked, setMarked] = useState<{ at: number; selection: { start: number; end: number } }>();
  // An index outside the row finds no input and does nothing, which the first box relies on when
  // Backspace asks for -1.
  const focus = (at: number) => inputs.current[at]?.focus();

  // Takes both as arguments, since the state still has the old ones until the next render.
  const report = (typed: BoxTexts, hemisphere: Direction) => {
    const { value, accuracy } = readBoxes(typed, format, hemisphere);
    setCoordinatesState(value, accuracy);
  };
  const turn = () => {
    const turned = OPPOSITE[direction];
    setDirection(turned);
    report(texts, turned);
  };
  const type = (at: number, text: string) => {
    const typed = typeInBox(texts, at, text, format, variant);
    // Refused, as 5x is in degrees: no state is set, so the controlled input keeps its old text.
    if (!typed) {
      return;
    }
    setTexts(typed.texts);
    setMarked(undefined);
    if (typed.texts.some(Boolean)) {
      report(typed.texts, direction);
    } else {
      setCoordinatesState();
    }
    if (typed.next !== undefined) {
      // The end is the length of what is already there, so 644577 is marked from 0 to 6. This
      // comes after the clearing above, and the later setting wins.
      setMarked({ at: typed.next, selection: { start: 0, end: typed.texts[typed.next]?.length ?? 0 } });
      focus(typed.next);
    }
  };

  return (
    <View style={[styles.row, isSmallScreen && styles.tightRow]}>
      <GorlinButton
        text={t(direction)}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        textStyle={styles.direction}
        containerStyle={styles.directionBox}
        onPress={turn}
        testID={directionTestID(format, variant)}
      />
      {boxes.map((box, at) => (
        <View key={box} style={[styles.part, { flexBasis: LEAST_WIDTH[box] }]}>
          <View style={styles.box}>
            <GorlinInput
              ref={(input) => {
                inputs.current[at] = input;
              }}
              value={texts[at]}
              style={styles.frame}
              autoFocus={isFocused && at === atFirst.next}
              keyboardType="numeric"
              disableFullscreenUI
              selectTextOnFocus
              selection={marked?.at === at ? marked.selection : undefined}
              onSelectionChange={() => setMarked(undefined)}
              accessibilityLabel={`${t(direction)} ${labels[at] ?? "'"}`}
              onChangeText={(text) => type(at, text)}
              onKeyPress={({ nativeEvent }) => {
                // The key press comes before the text changes, so deleting the last digit still
                // finds it here and stays; another Backspace moves back.
                if (nativeEvent.key === 'Backspace' && !texts[at]) {
                  focus(at - 1);
                }
              }}
              onSubmitEditing={onKeyboardSubmit}
              testID={boxTestID(format, variant, at)}
            />
          </View>
          {labels[at] ? <GorlinText variant={TextVariant.Header1}>{labels[at]}</GorlinText> : null}
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tightRow: { gap: 2 },
  directionBox: { width: 56 },
  direction: { fontSize: 24 },
  part: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  box: { flex: 1 },
  frame: { paddingHorizontal: 8 },
});
