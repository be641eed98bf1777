import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { BluetoothState } from '@/platform/bluetooth/bluetooth';
import { PaperText } from '@/ui/paper';
import { useAdapterState } from '../../link/motors/useAdapterState';
import { LoadingComponent } from '../../parts/LoadingComponent';
import { BlePowerOffScreen } from './BlePowerOffScreen';
import { BleUnauthorizedScreen } from './BleUnauthorizedScreen';

/** A screen that is there only while Bluetooth is on. Otherwise it says what to do. */
export const withBLEState = (Screen: ComponentType) =>
  function BLEContainer() {
    const state = useAdapterState();
    switch (state) {
      case BluetoothState.PoweredOn:
        return <Screen />;
      case BluetoothState.PoweredOff:
        return <BlePowerOffScreen />;
      case BluetoothState.Unauthorized:
        return <BleUnauthorizedScreen />;
      case BluetoothState.Unsupported:
        return (
          <View style={styles.note}>
            <PaperText style={styles.text}>{t('ble_unsupported')}</PaperText>
          </View>
        );
      default:
        return <LoadingComponent />;
    }
  };

const styles = StyleSheet.create({
  note: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  text: { textAlign: 'center' },
});
