import { type ComponentType, useState } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';
import { LorvexPairUnPairDebugScreen } from './LorvexPairUnPairDebugScreen';
import LorvexSensorLogDownloadDebugScreen from './LorvexSensorLogDownloadDebugScreen';
import LorvexUpdateUploadDebugScreen from './LorvexUpdateUploadDebugScreen';
import { MfdTopologyDebugScreen } from './MfdTopologyDebugScreen';
import type { PanelProps } from './ProtocolPanel';

const PANELS: [label: string, panel: ComponentType<PanelProps>][] = [
  ['Debug Lorvex Update Upload', LorvexUpdateUploadDebugScreen],
  ['Debug Lorvex Sensor Logs download', LorvexSensorLogDownloadDebugScreen],
  ['Debug Lorvex pair device', LorvexPairUnPairDebugScreen],
  ['Debug Mfd Topology', MfdTopologyDebugScreen],
];

/** Each panel tries one conversation with a device. */
const ProtocolsMainDebugScreen = () => {
  const [chosen, setChosen] = useState<{ Panel: ComponentType<PanelProps> }>();
  const exit = () => setChosen(undefined);
  if (chosen) {
    return <chosen.Panel exitAction={exit} />;
  }
  return (
    <BenchScreen isWithoutHeader>
      {PANELS.map(([label, Panel]) => (
        <BenchButton key={label} label={label} onPress={() => setChosen({ Panel })} />
      ))}
      <BenchButton label="Exit" onPress={navigationUtils.goBack} />
    </BenchScreen>
  );
};
export default ProtocolsMainDebugScreen;
