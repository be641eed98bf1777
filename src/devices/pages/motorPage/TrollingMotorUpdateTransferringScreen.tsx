import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';
import {
  getTransferError,
  getTransferPercentage,
  isDownloadingFirmware,
  isFirmwareChecksumCalculated,
} from '../../link/motors/trollingMotorSelectors';
import {
  commonUpdatePellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { retryTransferringTrollingMotor } from '../../updates/motors/olderMotorUpdate';
import { stopTransferringWithPrompt } from './motorOperations';
import { TransferRing } from './TransferRing';
import { useWakefulness } from './useWakefulness';

const UnderWay = () => {
  useWakefulness();
  const dispatch = useAppDispatch();
  const isReady = useSelector(isFirmwareChecksumCalculated);
  const percentage = useSelector(getTransferPercentage);
  // Between them the motor erases its memory.
  const canCancel = useSelector(isDownloadingFirmware) || (percentage > 0 && percentage < 100);
  return (
    <TrollingMotorGuideScreen
      step={stepLine(2, 3)}
      title={t(isReady ? 'transferring_update' : 'preparing_update')}
      detailInfo={t(isReady ? 'ble_connection_step2_transferring_info' : 'ble_connection_step2_prepare_info')}
      secondaryButton={
        canCancel
          ? { text: t('cancel_update'), onPress: () => dispatch(stopTransferringWithPrompt()) }
          : undefined
      }
    >
      {isReady ? <TransferRing percentage={percentage} /> : <PaperActivityIndicator size={120} />}
    </TrollingMotorGuideScreen>
  );
};

const Failed = () => {
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={t('update_failure')}
      title={t('update_failure_title')}
      detailInfo={t('update_failure_info')}
      primaryButton={{ text: t('retry'), onPress: () => dispatch(retryTransferringTrollingMotor()) }}
      secondaryButton={useSupportButton('contact_support')}
    />
  );
};

const TrollingMotorUpdateTransferringScreen = () => {
  useNavigationOptions(commonUpdatePellarNavigationOptionsWithoutLeft);
  return useSelector(getTransferError) ? <Failed /> : <UnderWay />;
};
export default TrollingMotorUpdateTransferringScreen;
