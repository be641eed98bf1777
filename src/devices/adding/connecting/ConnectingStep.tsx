import { useCallback } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';
import { stepLine } from '../steps/stepParts';
import { useRunInFront } from '../steps/useRunInFront';
import { connectAndRegister } from './connectAndRegister';

/** Shows that the phone looks for the unit of the flow on its Wi-Fi. It leads on by itself. */
export const ConnectingStep = ({ detailInfo }: { detailInfo: string }) => {
  const dispatch = useAppDispatch();
  useRunInFront(useCallback((signal) => dispatch(connectAndRegister(signal)), [dispatch]));
  return (
    <TrollingMotorGuideScreen
      step={stepLine(4, 5)}
      title={t('chart_plotter_registration_wifi_connection_title')}
      detailInfo={detailInfo}
    >
      <PaperActivityIndicator size={120} />
    </TrollingMotorGuideScreen>
  );
};
