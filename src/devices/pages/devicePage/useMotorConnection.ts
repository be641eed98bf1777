import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { connectKnown } from '../../link/motors/connectMotors';
import { useMotorLinks } from '../../link/motors/motorLinks';
import { getDeviceBLEAddressId, isLinked } from '../../link/motors/newerMotors';
import { getPhoneId } from '../../link/motors/trollingMotorSelectors';

/** The link to a newer trolling motor, which is on no network. Nobody can connect it where its maker's module is lacking. */
export const useMotorConnection = (device: RegisteredDevice) => {
  const dispatch = useAppDispatch();
  const { connected, connecting } = useMotorLinks();
  const address = getDeviceBLEAddressId(device, useSelector(getPhoneId));
  const connect = () => {
    if (address) dispatch(connectKnown(address));
    else navigationUtils.navigate('PairingQuessaFirstScreen');
  };
  return {
    isConnected: isLinked(device, connected),
    isBusy: address !== undefined && connecting.includes(address),
    connect: platform().motorBridge ? connect : undefined,
  };
};
