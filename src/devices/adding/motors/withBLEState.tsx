import { type ComponentType, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsInBackground } from '@/core/location/locationState';
import { perRun } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { BluetoothState } from '@/platform/bluetooth/bluetooth';
import { PaperText } from '@/ui/paper';
import { subscribeAdapterState, unSubscribeAdapterState } from '../../link/motors/adapterState';
import { getAdapterState } from '../../link/motors/trollingMotorSelectors';
import { LoadingComponent } from '../connecting/LoadingComponent';
import { BlePowerOffScreen } from './BlePowerOffScreen';
import { BleUnauthorizedScreen } from './BleUnauthorizedScreen';

/** The screens that follow the phone's Bluetooth. They share one subscription: the last one ends it. */
const followers = perRun(() => ({ count: 0 }));

/** A screen that is there only while Bluetooth is on. Otherwise it says what to do. */
export const withBLEState = (Screen: ComponentType) =>
  function BLEContainer() {
    const dispatch = useAppDispatch();
    const state = useSelector(getAdapterState);
    const isInBackground = useSelector(getIsInBackground);
    const wasInBackground = useRef(isInBackground);

    useEffect(() => {
      followers().count += 1;
      dispatch(subscribeAdapterState());
      return () => {
        followers().count -= 1;
        if (followers().count === 0) dispatch(unSubscribeAdapterState());
      };
    }, [dispatch]);
    useEffect(() => {
      // The user may have been in the settings.
      if (wasInBackground.current && !isInBackground) dispatch(subscribeAdapterState());
      wasInBackground.current = isInBackground;
    }, [isInBackground, dispatch]);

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
