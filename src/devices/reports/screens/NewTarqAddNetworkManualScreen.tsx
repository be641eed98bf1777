import { type RouteProp, useRoute } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { withTimeout } from '@/measures/time';
import { useHeader } from '@/ui/screens/useHeader';
import { isOnNamelessWifi } from '../../network/joinWifi';
import { openNetworks } from '../../network/openNetworks';
import { getCurrentWifiSSID } from '../../network/wifiManager';
import { gotoNetSelection, type WantedNetwork } from '../reportNavigation';
import { retryDownloadSystemReport } from '../reportOperations';
import { AddNetworkManualScreen } from '../views/AddNetworkManualScreen';

const readName = async () => {
  try {
    return await getCurrentWifiSSID();
  } catch (error) {
    if (await isOnNamelessWifi()) return '';
    throw error;
  }
};

const NewTarqAddNetworkManualScreen = () => {
  useHeader(t('system_report'));
  const { params } = useRoute<RouteProp<{ Manual?: WantedNetwork }, 'Manual'>>();
  const dispatch = useAppDispatch();
  const goOn = () => {
    if (params?.skipDeviceSelect) dispatch(retryDownloadSystemReport()).catch(dispatchCatchError);
    else gotoNetSelection();
  };
  return (
    <AddNetworkManualScreen
      expectSsid={params?.ssid}
      getSSID={(timeout) => withTimeout(readName(), timeout, 'get SSID')}
      onScanAgain={goOn}
      onOpenWifiSetting={openNetworks}
    />
  );
};
export default NewTarqAddNetworkManualScreen;
