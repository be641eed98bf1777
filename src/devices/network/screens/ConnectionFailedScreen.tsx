import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { useReturn } from '@/core/deviceState/useReturn';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinText, TextVariant } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { DEVICE_CONNECTION_TYPE_WIFI } from '../../device/vocabulary';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getSSID } from '../joinWifi';
import {
  retryConnectionToManagedMfd,
  showManagedMfdNetworkDetailsScreen,
} from '../managed/managedChartplotter';
import { openNetworks } from '../openNetworks';

// Each of them leads away from here: a second press would do it twice.
const Button = withPreventMultiClick(GorlinButton);

/** Enough of a password to know it by. */
const hintOf = (passphrase = '') => `******${passphrase.slice(4).slice(-4)}`;

/** The application couldn't reach the managed unit. Who comes back on another network finds it trying again. */
const ConnectionFailedScreen = () => {
  useDeviceHeader(t('connection_failure'));
  const dispatch = useAppDispatch();
  const { bottom, left, right } = useSafeAreaInsets();
  const device = useSelector(getManagedDevice);
  const hasOwnWifi = device?.connection_type === DEVICE_CONNECTION_TYPE_WIFI;
  const retry = () => {
    dispatch(retryConnectionToManagedMfd());
  };

  const { isFocused } = useNavigation();
  const last = useRef<string | undefined>(undefined);
  useEffect(() => {
    getSSID().then((ssid) => {
      last.current = ssid;
    });
  }, []);
  useReturn(async () => {
    const ssid = await getSSID();
    // The user may be correcting the password, on the screen above.
    if (ssid !== undefined && ssid !== last.current && isFocused()) {
      last.current = ssid;
      retry();
    }
  });

  return (
    <ScreenWrapper style={{ paddingLeft: left, paddingRight: right }}>
      <ScrollView contentContainerStyle={[styles.column, styles.texts]}>
        <GorlinText role="heading" variant={TextVariant.BodyBold}>
          {t('failed_to_connect_to_network')}
        </GorlinText>
        <GorlinText variant={TextVariant.BodyRegular}>{t('failed_to_connect_to_network_body')}</GorlinText>
        {hasOwnWifi ? (
          <View>
            <GorlinText variant={TextVariant.Label2}>{t('network_details')}</GorlinText>
            <GorlinText variant={TextVariant.BodyBold}>{device.device_name}</GorlinText>
            <GorlinText variant={TextVariant.BodyBold}>{hintOf(device.properties.passphrase)}</GorlinText>
          </View>
        ) : (
          <GorlinText variant={TextVariant.BodyRegular}>
            {t('failed_to_connect_to_network_instructions', { deviceName: device?.device_name ?? '' })}
          </GorlinText>
        )}
      </ScrollView>
      <View style={[styles.column, styles.buttons, { paddingBottom: bottom + 16 }]}>
        <Button text={t('retry')} shape={ButtonTextShape.Lozenge} onPress={retry} />
        {hasOwnWifi ? (
          <Button
            text={t('update_network_details')}
            mode={ButtonMode.Outline}
            shape={ButtonTextShape.Lozenge}
            onPress={showManagedMfdNetworkDetailsScreen}
          />
        ) : null}
        <Button text={t('connect_to_different_network')} mode={ButtonMode.Text} onPress={openNetworks} />
      </View>
    </ScreenWrapper>
  );
};
export default ConnectionFailedScreen;

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
  texts: { gap: 16 },
  buttons: { gap: 12 },
});
