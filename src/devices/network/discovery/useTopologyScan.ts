import { useCallback, useEffect, useState } from 'react';
import { scanNetworkTopology, type TopologyEntry } from './topology';

interface ScanState {
  isScanning: boolean;
  /** What has come of the last scan: one of both. */
  scannedMfds?: TopologyEntry[];
  error?: unknown;
}

/** For a screen that shows them. Scans at once, and again when it is asked to. */
export const useTopologyScan = () => {
  const [scanState, setScanState] = useState<ScanState>({ isScanning: true });
  const { isScanning } = scanState;
  useEffect(() => {
    if (!isScanning) {
      return;
    }
    let isShown = true;
    const end = (outcome: Omit<ScanState, 'isScanning'>) =>
      isShown && setScanState({ isScanning: false, ...outcome });
    scanNetworkTopology().then(
      (scannedMfds) => end({ scannedMfds }),
      (error: unknown) => end({ error }),
    );
    return () => {
      isShown = false;
    };
  }, [isScanning]);
  const scan = useCallback(
    () => setScanState((state) => (state.isScanning ? state : { isScanning: true })),
    [],
  );
  return { scanState, scan };
};
