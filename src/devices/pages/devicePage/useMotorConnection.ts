import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import { connectKnown } from '../../link/motors/connectMotors';
import { useManagedMotor } from '../../link/motors/liveData';
import { useMotorLinks } from '../../link/motors/motorLinks';

/** The link to the managed newer motor, which is on no network. Nobody can connect it where its maker's module is lacking. */
export const useMotorConnection = () => {
  const dispatch = useAppDispatch();
  const { connecting } = useMotorLinks();
  const { managedAddressId: address, isManagedDeviceConnected: isConnected } = useManagedMotor();
  const connect = () => {
    if (address) dispatch(connectKnown(address));
    else navigationUtils.navigate('PairingQuessaFirstScreen');
  };
  return {
    isConnected,
    isBusy: address !== undefined && connecting.includes(address),
    connect: platform().motorBridge ? connect : undefined,
  };
};
