import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { DEBUG_LORVEX } from '@/core/developer/switches';
import { useReturn } from '@/core/deviceState/useReturn';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { getSSID } from '../../network/joinWifi';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { useSupportButton } from '../../parts/stepParts';
import { CANCEL_REASON_LORVEX_CONNECTION_FAILED, getDeviceDetails } from '../../registry/addingState';
import { lorvexCancelAddFlow } from '../endAdding';
import { flowReport } from './flowReport';
import { processorName } from './processorName';

const options = () =>
  lorvexNavigationOptionsWithoutBackButton(() =>
    store().dispatch(lorvexCancelAddFlow(CANCEL_REASON_LORVEX_CONNECTION_FAILED)),
  );
const getReport = (state: RootState) => (DEBUG_LORVEX ? flowReport(state) : '');

/** The Wi-Fi that the phone is on, also after the user has changed it. */
const useCurrentWifi = () => {
  const [ssid, setSsid] = useState('');
  const look = useCallback(() => {
    getSSID().then((current) => setSsid(current ?? ''));
  }, []);
  useEffect(look, [look]);
  useReturn(look);
  return ssid;
};

/** The sailing processor that is being added couldn't be reached on its Wi-Fi, or has said nothing. */
const LorvexConnectionFailureScreen = () => {
  useNavigationOptions(options);
  const name = processorName(useSelector(getDeviceDetails));
  const report = useSelector(getReport);
  const support = useSupportButton('help');
  const ssid = useCurrentWifi();
  const { primary, secondary, inverted } = ButtonStyleType;
  return (
    <TrollingMotorGuideScreen
      step={t('chart_plotter_wifi_connection_failure_step_hint')}
      title={t('chart_plotter_wifi_connection_failure_title', { deviceName: name })}
      detailInfo={t('sailing_processor_cannot_be_reached_on_network', { name, ssid }) + report}
      buttons={[
        // The screen below tries again.
        { text: t('retry'), style: primary, onPress: navigationUtils.goBack },
        { text: t('check_network_permissions'), style: primary, onPress: openAppSettings },
        {
          text: t('connect_manually'),
          style: inverted,
          onPress: () => navigationUtils.navigate('LorvexManualWifiConnectionPrimerScreen'),
        },
        support && { ...support, style: secondary },
      ]}
    />
  );
};
export default LorvexConnectionFailureScreen;
