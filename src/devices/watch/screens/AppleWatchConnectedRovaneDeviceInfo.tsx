import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { PaperButton, PaperDivider, PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getConnectedRovaneDevices, getConnectedRovaneNetworkName, isConnected } from '../watchState';

const linkAgain = () => navigationUtils.navigate('ConnectWatchToRovanePrimerScreen');

/** The displays that the watch controls. */
export const AppleWatchConnectedRovaneDeviceInfo = () => {
  const { colors } = useComposedTheme();
  const hubs = useSelector(getConnectedRovaneDevices);
  const network = useSelector(getConnectedRovaneNetworkName);
  const isThere = useSelector(isConnected);
  return (
    <View style={styles.panel}>
      {network ? (
        <PaperText style={styles.title}>
          {t('connected_rovane_devices_title', { network_name: network })}
        </PaperText>
      ) : null}
      <View>
        <PaperText style={{ color: colors.textSecondary }}>{t('rovane_devices_connected')}</PaperText>
        <PaperText style={styles.names}>{hubs.map(({ name }) => name).join(', ')}</PaperText>
      </View>
      <PaperDivider />
      <PaperText>{t('reconnect_rovane_devices')}</PaperText>
      <PaperButton inverse text={t('reconnect')} disabled={!isThere} onPress={linkAgain} />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { gap: 16, padding: 24 },
  title: { fontSize: 20, fontWeight: '500' },
  names: { fontSize: 18 },
});
