import { type RouteProp, useRoute } from '@react-navigation/native';
import { t } from '@/i18n/texts';
import { withTimeout } from '@/measures/time';
import { useHeader } from '@/ui/screens/useHeader';
import { openNetworks } from '../../network/openNetworks';
import { getCurrentWifiSSID } from '../../network/wifiManager';
import { gotoNetSelection, resetToReportDetailsScreen, type WantedNetwork } from '../reportNavigation';
import { AddNetworkManualScreen } from '../views/AddNetworkManualScreen';

const NewTarqAddNetworkManualScreen = () => {
  useHeader(t('system_report'));
  const { params } = useRoute<RouteProp<{ Manual?: WantedNetwork }, 'Manual'>>();
  return (
    <AddNetworkManualScreen
      expectSsid={params?.ssid}
      getSSID={(timeout) => withTimeout(getCurrentWifiSSID(), timeout, 'get SSID')}
      onScanAgain={() => (params?.skipDeviceSelect ? resetToReportDetailsScreen() : gotoNetSelection())}
      onOpenWifiSetting={openNetworks}
    />
  );
};
export default NewTarqAddNetworkManualScreen;
