/*
 * Holds three on/off flags and hands them to a render function, so whatever is drawn beneath the
 * switches follows each turn of a switch. The rows come from a table whose second entries are the
 * keys of the state, so a switch reads and writes its flag by the same name.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinSwitch, GorlinText } from '@/design';

interface States {
  hasError: boolean;
  isSuccess: boolean;
  isDisabled: boolean;
}

/**
 * Without the const assertion the keys would widen to plain strings, and could no longer index the
 * states.
 */
const TOGGLES = [
  ['With Error', 'hasError'],
  ['Success', 'isSuccess'],
  ['Disabled', 'isDisabled'],
] as const;

/** Switches for the states of a field, above the fields that show them. */
export const FieldStates = ({ children }: { children: (states: States) => ReactNode }) => {
  const [states, setStates] = useState<States>({ hasError: false, isSuccess: false, isDisabled: false });
  return (
    <View style={styles.whole}>
      {TOGGLES.map(([label, state]) => (
        <View key={state} style={styles.toggle}>
          <GorlinSwitch
            accessibilityLabel={label}
            value={states[state]}
            onValueChange={(isOn) => setStates({ ...states, [state]: isOn })}
          />
          <GorlinText>{label}</GorlinText>
        </View>
      ))}
      <View style={styles.fields}>{children(states)}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  whole: { width: '100%' },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  fields: { marginTop: 20 },
});
