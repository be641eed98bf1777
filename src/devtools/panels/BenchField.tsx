import { StyleSheet } from 'react-native';
import { PaperPureInput } from '@/ui/paper';

interface Props {
  label?: string;
  placeholder?: string;
  value: string;
  onChange: (value: string) => void;
  /** A token or passphrase, which nobody may read over a shoulder. */
  isSecret?: boolean;
}

/** A text as it is typed: no capital, word or quotation mark is put in its place. */
export const BenchField = ({ label, placeholder, value, onChange, isSecret = false }: Props) => (
  <PaperPureInput
    mode="outlined"
    label={label}
    placeholder={placeholder}
    accessibilityLabel={label ?? placeholder}
    value={value}
    onChangeText={onChange}
    secureTextEntry={isSecret}
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete="off"
    style={styles.field}
  />
);

// In line with the buttons. The label stands on the edge.
const styles = StyleSheet.create({ field: { marginTop: 6, marginHorizontal: 0 } });
