/*
 * Offers four panels by label and hands the chosen one to PanelChoice to show. The tests open
 * three of them by the exact text of the label, so a new wording here has to be carried over
 * there.
 */
import { PanelChoice } from '../../panels/PanelChoice';
import { LorvexPairUnPairDebugScreen } from './LorvexPairUnPairDebugScreen';
import LorvexSensorLogDownloadDebugScreen from './LorvexSensorLogDownloadDebugScreen';
import LorvexUpdateUploadDebugScreen from './LorvexUpdateUploadDebugScreen';
import { MfdTopologyDebugScreen } from './MfdTopologyDebugScreen';

/** Each panel tries one conversation with a device. */
const ProtocolsMainDebugScreen = () => (
  <PanelChoice
    panels={[
      ['Debug Lorvex Update Upload', LorvexUpdateUploadDebugScreen],
      ['Debug Lorvex Sensor Logs download', LorvexSensorLogDownloadDebugScreen],
      ['Debug Lorvex pair device', LorvexPairUnPairDebugScreen],
      ['Debug Mfd Topology', MfdTopologyDebugScreen],
    ]}
  />
);
export default ProtocolsMainDebugScreen;
