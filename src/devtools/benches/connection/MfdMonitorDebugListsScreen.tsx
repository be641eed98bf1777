/*
 * Shows what the device monitor and the phone know of the network, and lets a developer start and
 * stop the monitor or scan once. The monitor's part comes from the store, the phone's part from a
 * subscription in useNetwork that reads the Wi-Fi details again after each report. A single scan
 * asks all of these side by side, since the Wi-Fi name may become readable without the phone
 * reporting any change.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { getWifiAPDetails } from '@/devices/network/joinWifi';
import {
  scanNetworkForMFDs,
  startMFDMonitorService,
  stopMFDMonitorService,
} from '@/devices/network/monitor/monitor';
import { type NetworkReport, platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { isRecord } from '@/platform/isRecord';
import { PaperActivityIndicator, PaperText } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';
import { RecordText } from '../../panels/RecordText';

const getMonitor = (state: RootState) => state.devicesMonitor;

/** What the phone tells of its network, and of its Wi-Fi each time that there is news, or that somebody asks. */
const useNetwork = () => {
  // Undefined until the phone's first report arrives.
  const [network, setNetwork] = useState<NetworkReport>();
  const [wifi, setWifi] = useState({});
  // The newest answer has to be the last.
  const [inTurn] = useState(createTurns);
  // Keeps its identity between renders, because inTurn is made once; otherwise the effect below
  // would subscribe anew on each render. A failed read empties the record, so details of an
  // earlier network do not linger.
  const readWifi = useCallback(
    () => inTurn(async () => setWifi(await getWifiAPDetails().catch(() => ({})))),
    [inTurn],
  );
  // What subscribe returns serves as the cleanup of the effect, so reports end with the screen.
  useEffect(
    () =>
      platform().network.subscribe((report) => {
        setNetwork(report);
        readWifi();
      }),
    [readWifi],
  );
  return { network, wifi, readWifi };
};

const Heading = ({ text }: { text: string }) => (
  <PaperText role="heading" style={styles.heading}>
    {text}
  </PaperText>
);

/** Who is on the phone's Wi-Fi, and how that is found out. */
const MfdMonitorDebugListsScreen = () => {
  // The errors may include values that are not records. Those are left out below, before code and
  // message are read.
  const { isRunning, isScanning, ssid, mfds, errors, zeroconfServices } = useSelector(getMonitor);
  const { network, wifi, readWifi } = useNetwork();
  const { dispatch } = store();
  return (
    <BenchScreen>
      <PaperText>{`Running: ${isRunning}`}</PaperText>
      <PaperText>{`Scanning Network: ${isScanning}`}</PaperText>
      <PaperText>{`Monitored SSID: ${ssid ?? ''}`}</PaperText>
      <RecordText label="Wifi AP details: " record={wifi} />
      <RecordText label="Network: " record={network} />
      {isScanning ? <PaperActivityIndicator /> : null}
      <RecordText label="Scanned zeroconfServices: " record={zeroconfServices} />
      <Heading text="Errors" />
      {errors.filter(isRecord).map(({ code, message }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are only ever added, and the same one may come twice.
        <PaperText key={place}>{`${code}: ${message}`}</PaperText>
      ))}
      <Heading text="Devices found on network" />
      {mfds.map(({ Name, IP, SerialNumber }) => (
        <PaperText key={SerialNumber}>{`${Name} - ${IP}`}</PaperText>
      ))}
      <BenchButton label="Start" disabled={isRunning} onPress={() => dispatch(startMFDMonitorService())} />
      <BenchButton label="Stop" disabled={!isRunning} onPress={() => dispatch(stopMFDMonitorService())} />
      <BenchButton
        label="Scan now"
        disabled={isScanning}
        onPress={() =>
          Promise.all([readWifi(), platform().network.check(), dispatch(scanNetworkForMFDs(true))])
        }
      />
    </BenchScreen>
  );
};
export default MfdMonitorDebugListsScreen;

/**
 * Stands below the components that use it, which works because they read it only when they render,
 * after the module has been evaluated.
 */
const styles = StyleSheet.create({ heading: { fontWeight: 'bold' } });
