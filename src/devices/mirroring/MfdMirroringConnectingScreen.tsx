/*
 * Wraps the connecting guide as a screen: it takes the unit and the state of the Wi-Fi from the
 * route, hands them to the guide, and turns the guide's callbacks into store actions for leaving
 * and for customer support.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { getIsHideContactSupportEnabled } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinHeader } from '@/design';
import { t } from '@/i18n/texts';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import type { RegisteredDevice } from '../device/registeredDevice';
import { MfdConnectGuide } from './guide/MfdConnectGuide';
import { exitMfdMirroring } from './mirroring';
import { useEndOfSession } from './useEndOfSession';

/**
 * Both have to be given by whoever navigates here, as there are no defaults.
 */
interface Params {
  mfd: RegisteredDevice;
  isConnectedToWifi: boolean;
}

/** Finds the unit before its screen opens in this one's place. */
const MfdMirroringConnectingScreen = () => {
  const { mfd, isConnectedToWifi } = useRoute<RouteProp<{ Connecting: Params }, 'Connecting'>>().params;
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  // Set in a layout effect, so that the header is right before the first paint. With the swipe
  // back enabled, a user could leave without exitMfdMirroring being dispatched.
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader title={t('mirroring_mfd_title')} />,
      gestureEnabled: false,
    });
  }, [navigation]);
  useEndOfSession();
  return (
    <MfdConnectGuide
      mfd={mfd}
      isConnectedToWifi={isConnectedToWifi}
      onCancel={() => dispatch(exitMfdMirroring())}
      onNavigateToCustomerSupport={() => dispatch(navigateToCustomerSupport())}
      hideContactSupport={useSelector(getIsHideContactSupportEnabled)}
    />
  );
};
export default MfdMirroringConnectingScreen;
