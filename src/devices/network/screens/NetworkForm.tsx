import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, Input } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { retryConnectionToManagedMfd, updateManagedMfdsNetworkDetails } from '../managed/managedChartplotter';
import { useManagedNetwork } from './useManagedNetwork';

/** A keyboard that means well would change both. */
const asTyped: TextInputProps = { autoCapitalize: 'none', autoCorrect: false, spellCheck: false };

const SaveButton = withPreventMultiClick(GorlinButton);

/** What the application knows of the managed unit's Wi-Fi, for the user to correct. Saving closes the screen, and tries it. */
export const NetworkForm = ({ onSaved = () => {} }: { onSaved?: () => void }) => {
  const dispatch = useAppDispatch();
  const known = useManagedNetwork();
  const [ssid, setSsid] = useState(known.ssid);
  const [passphrase, setPassphrase] = useState(known.passphrase);
  const save = () => {
    dispatch(updateManagedMfdsNetworkDetails(ssid, passphrase));
    dispatch(retryConnectionToManagedMfd());
    onSaved();
  };
  return (
    <View style={styles.form}>
      <Input {...asTyped} title="SSID" value={ssid} onChangeText={setSsid} />
      <Input
        {...asTyped}
        title={t('user_settings_password')}
        value={passphrase}
        onChangeText={setPassphrase}
      />
      <SaveButton text={t('save')} shape={ButtonTextShape.Lozenge} onPress={save} />
    </View>
  );
};

const styles = StyleSheet.create({ form: { width: '100%', gap: 16 } });
