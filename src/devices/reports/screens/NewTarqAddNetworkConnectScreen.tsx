import { useState } from 'react';
import { extractNetworkDetailsFromWifiUrl, isStandardWifiConnectionUrl } from '@/core/links/addresses';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { ScanStep } from '../../parts/ScanStep';
import { gotoAddOtherNetworkManual, gotoNetSelection } from '../reportNavigation';
import { ManualAddNetworkConnectInstruction } from '../views/ManualAddNetworkConnectInstruction';

const join = (text: string) => {
  if (!isStandardWifiConnectionUrl(text)) {
    throw new Error('This is no network');
  }
  gotoNetSelection(extractNetworkDetailsFromWifiUrl(text));
};

const NewTarqAddNetworkConnectScreen = () => {
  useHeader(t('system_report'));
  const [isReading, setReading] = useState(false);
  return isReading ? (
    <ScanStep
      title={t('scan_wifi_qr_code')}
      detailInfo={t('scan_connection_qr_code_body')}
      refusal={t('not_a_wifi_qr_code')}
      onRead={join}
      onCancel={() => setReading(false)}
    />
  ) : (
    <ManualAddNetworkConnectInstruction
      onScanQRCode={() => setReading(true)}
      onConnectManual={gotoAddOtherNetworkManual}
    />
  );
};
export default NewTarqAddNetworkConnectScreen;
