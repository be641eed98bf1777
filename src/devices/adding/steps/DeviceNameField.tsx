import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { MINIMUM_NAME_LENGTH } from '@/measures/constants';
import { PaperInput } from '@/ui/paper';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';

interface Props {
  ref: Ref<FieldHandle>;
  testID?: string;
  name: string;
  onChange: (name: string) => void;
  isValid: boolean;
  onSubmit: () => void;
}

/** Where the user names a device that is being added. */
export const DeviceNameField = ({ name, onChange, isValid, onSubmit, ...field }: Props) => (
  <View style={styles.field}>
    <PaperInput
      {...field}
      label={t('enter_device_name')}
      value={name}
      onChangeText={onChange}
      error={!isValid}
      errorLabel={t('invalid_name', { number: MINIMUM_NAME_LENGTH })}
      autoFocus
      autoCorrect={false}
      submitBehavior="submit"
      onSubmitEditing={onSubmit}
    />
  </View>
);

const styles = StyleSheet.create({ field: { width: '100%' } });
