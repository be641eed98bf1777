import { useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type TextInput, View, type ViewStyle } from 'react-native';
import { GorlinInput, GorlinText, InputSize, TextVariant } from '@/design';
import { OrvaneAnchoringAlarm } from './anchoringTestIds';

interface Props {
  title: string;
  value: string;
  unitsAbbreviation: string;
  isFocused?: boolean;
  onChange?: (text: string) => void;
  onBlur?: () => void;
  /** Where the length is typed elsewhere. */
  onOpen?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A length to type, in the user's unit. */
export const AnchoringInput = ({
  title,
  value,
  unitsAbbreviation,
  isFocused = false,
  onChange,
  onBlur,
  onOpen,
  containerStyle,
}: Props) => {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (isFocused) field.current?.focus();
    else field.current?.blur();
  }, [isFocused]);
  return (
    <View style={[styles.row, containerStyle]}>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.title}>
        {title}
      </GorlinText>
      <GorlinInput
        ref={field}
        value={value}
        size={InputSize.ExtraSmall}
        textVariant={TextVariant.Display6}
        textAlign="right"
        maxLength={4}
        keyboardType="number-pad"
        selection={{ start: value.length, end: value.length }}
        accessibilityLabel={title}
        suffix={<GorlinText variant={TextVariant.Display6}>{unitsAbbreviation}</GorlinText>}
        style={styles.field}
        testID={OrvaneAnchoringAlarm.INPUT_FIELD}
        onChangeText={onChange}
        onBlur={onBlur}
        onOpen={onOpen}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  title: { flex: 1 },
  field: { width: 96 },
});
