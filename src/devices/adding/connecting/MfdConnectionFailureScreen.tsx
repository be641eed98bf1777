import { useSelector } from 'react-redux';
import { DEBUG_MFD } from '@/core/developer/switches';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { ButtonMode, ButtonSize } from '@/design';
import { t } from '@/i18n/texts';
import { getConnectableDeviceNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { useSupportButton } from '../../parts/stepParts';
import { CANCEL_REASON_MFD_CONNECTION_FAILED, getDeviceDetails } from '../../registry/addingState';
import { cancelAddMfdFlow } from '../endAdding';
import { flowReport } from './flowReport';
import { GorlinGuideComponent } from './GorlinGuideComponent';

const options = () =>
  getConnectableDeviceNavigationOptions(() =>
    store().dispatch(cancelAddMfdFlow(CANCEL_REASON_MFD_CONNECTION_FAILED)),
  );
const getReport = (state: RootState) => (DEBUG_MFD ? flowReport(state) : '');

/** The unit that is being added couldn't be reached on its Wi-Fi, or has said nothing. */
const MfdConnectionFailureScreen = () => {
  useNavigationOptions(options);
  const { name = t('device').toLowerCase(), ssid } = useSelector(getDeviceDetails);
  const report = useSelector(getReport);
  const support = useSupportButton('help');
  const size = ButtonSize.Small;
  return (
    <GorlinGuideComponent
      title={t('chart_plotter_wifi_connection_failure_title', { deviceName: name })}
      subtitle={t('mfd_cannot_be_reached_on_network', { name, ssid }) + report}
      buttons={[
        // The screen below tries again.
        { label: t('retry'), size, action: navigationUtils.goBack },
        { label: t('check_network_permissions'), mode: ButtonMode.Outline, size, action: openAppSettings },
        ...(support ? [{ label: support.text, mode: ButtonMode.Text, size, action: support.onPress }] : []),
      ]}
    />
  );
};
export default MfdConnectionFailureScreen;
