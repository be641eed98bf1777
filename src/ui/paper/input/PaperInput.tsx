import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { PaperHelperText } from './PaperHelperText';
import { type FieldHandle, PaperPureInput, type PaperPureInputProps } from './PaperPureInput';

export interface PaperInputProps extends Omit<PaperPureInputProps, 'inputRef' | 'theme' | 'error'> {
  ref?: Ref<FieldHandle>;
  /** Counts the characters, if there is a `maxLength` to count up to. */
  maxLengthCounter?: boolean;
  /** Leaves the counter out. An error still shows. */
  hideHelperText?: boolean;
  /** Shows the error line. The field itself keeps its look. */
  error?: boolean;
  errorLabel?: string;
  helperTestID?: string;
}

/** A text field with a line for errors and a counter under it. */
export const PaperInput = withTheme(function PaperInput({
  theme,
  ref,
  maxLengthCounter = false,
  hideHelperText = false,
  error = false,
  errorLabel,
  helperTestID,
  ...field
}: PaperInputProps & ThemeProp) {
  const { value = '', maxLength = 0 } = field;
  const count = `${value.length}/${maxLength}`;
  const red = { color: theme.colors.red };
  return (
    <>
      <PaperPureInput {...field} theme={theme} inputRef={ref} />
      <View style={styles.row}>
        <PaperHelperText theme={theme} type="error" visible={error} style={red} testID={helperTestID}>
          {errorLabel}
        </PaperHelperText>
        {hideHelperText ? null : (
          <PaperHelperText
            theme={theme}
            type="info"
            visible={maxLengthCounter && maxLength > 0}
            style={value.length === maxLength && red}
          >
            {count}
          </PaperHelperText>
        )}
      </View>
    </>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', justifyContent: 'space-between' } });
