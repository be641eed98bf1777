import { useCallback } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { BusyStep } from '../../parts/BusyStep';
import { stepLine } from '../../parts/stepParts';
import { useRunInFront } from '../steps/useRunInFront';
import { connectAndRegister } from './connectAndRegister';

/** Shows that the phone looks for the unit of the flow on its Wi-Fi. It leads on by itself. */
export const ConnectingStep = ({ detailInfo }: { detailInfo: string }) => {
  const dispatch = useAppDispatch();
  useRunInFront(useCallback((signal) => dispatch(connectAndRegister(signal)), [dispatch]));
  return (
    <BusyStep
      step={stepLine(4, 5)}
      title={t('chart_plotter_registration_wifi_connection_title')}
      detailInfo={detailInfo}
    />
  );
};
