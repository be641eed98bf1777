import { usePreventRemove } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { useManagedMotor } from '../../link/motors/liveData';
import { tell } from '../../updates/transfer/transferNotices';
import { useWakefulness } from '../motorPage/useWakefulness';
import { NO_TRANSFER, startMotorTransfer, useMotorTransfer } from './motorTransfer';

/** Nothing can call back what a motor is getting. */
export const tellUnstoppable = () =>
  tell({
    title: 'something_went_wrong',
    description: 'transfer_cant_be_cancelled',
    primaryActionLabel: 'ok',
  });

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
