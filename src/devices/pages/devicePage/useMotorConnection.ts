import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TYPE_QUESSA } from '../../device/vocabulary';
import { connectKnown, disconnectMotor } from '../../link/motors/connectMotors';
import { useMotorLinks } from '../../link/motors/motorLinks';
import { getDeviceBLEAddressId, isLinked } from '../../link/motors/newerMotors';

/** The link to a newer trolling motor, which is on no network; nothing for other devices. */
export const useMotorConnection = (device: RegisteredDevice) => {
  const dispatch = useAppDispatch();
  const { connected, connecting } = useMotorLinks();
  if (device.device_type_id !== DEVICE_TYPE_QUESSA || !platform().motorBridge) {
    return undefined;
  }
  const address = getDeviceBLEAddressId(device);
  if (!address) {
    return {
      isConnected: false,
      isBusy: false,
      connect: () => navigationUtils.navigate('PairingQuessaFirstScreen'),
      disconnect: async () => {},
    };
  }
  return {
    isConnected: isLinked(device, connected),
    isBusy: connecting.includes(address),
    connect: () => {
      dispatch(connectKnown(address));
    },
    disconnect: () => dispatch(disconnectMotor(address)),
  };
};
