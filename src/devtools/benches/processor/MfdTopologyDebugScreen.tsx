import { useTopologyScan } from '@/devices/network/discovery/useTopologyScan';
import { BenchButton } from '../../panels/BenchButton';
import { RecordText } from '../../panels/RecordText';
import { type PanelProps, ProtocolPanel } from './ProtocolPanel';

/** Lists the chartplotters of the boat, also those that the phone doesn't reach. */
export const MfdTopologyDebugScreen = ({ exitAction }: PanelProps) => {
  const { scanState, scan } = useTopologyScan();
  return (
    <ProtocolPanel exitAction={exitAction}>
      <RecordText label="scan stat: " record={scanState} />
      <BenchButton label="Scan" disabled={scanState.isScanning} onPress={scan} />
    </ProtocolPanel>
  );
};
