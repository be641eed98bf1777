import { usePreventRemove } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { useManagedMotor } from '../../link/motors/liveData';
import {
  NO_TRANSFER,
  startMotorTransfer,
  tellUnstoppable,
  useMotorTransfer,
} from '../../updates/motors/newerMotorUpdate';
import { useWakefulness } from '../motorPage/useWakefulness';

/** The way by which the managed motor gets its firmware. While one is getting some, the user stays on the screen. */
export const useBLETransferUpdate = () => {
  const dispatch = useAppDispatch();
  const { managedAddressId } = useManagedMotor();
  const { address, ...told } = useMotorTransfer();
  const isRunning = address !== undefined;
  usePreventRemove(isRunning, () => dispatch(tellUnstoppable()));
  useWakefulness(isRunning);
  const { upgradeState, upgradeResult, upgradeProgress } = address === managedAddressId ? told : NO_TRANSFER;
  return {
    upgradeState,
    upgradeResult,
    upgradeProgress,
    startUpdate() {
      if (managedAddressId) dispatch(startMotorTransfer(managedAddressId)).catch(dispatchCatchError);
    },
  };
};
