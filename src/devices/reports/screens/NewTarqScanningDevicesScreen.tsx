import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { useTopologyScan } from '../../network/discovery/useTopologyScan';
import { gotoNetSelection } from '../reportNavigation';
import { beginReport } from '../reportOperations';
import { ScanningComponent } from '../views/ScanningComponent';
import { NoDevicesFound, TarqScannedDevices } from '../views/scannedDevices';

const NewTarqScanningDevicesScreen = () => {
  useHeader(t('system_report'));
  const dispatch = useAppDispatch();
  const { scanState, scan } = useTopologyScan();
  // Nobody can ask a unit that only other units reach.
  const units = (scanState.scannedMfds ?? []).filter(({ IP }) => IP);
  const ways = { onScanAgain: scan, onChangeNetwork: () => gotoNetSelection() };
  if (scanState.isScanning) {
    return <ScanningComponent hint={t('scanning')} secondaryHint={t('scanning_network_for_devices')} />;
  }
  return units.length > 0 ? (
    <TarqScannedDevices
      {...ways}
      devices={units.map(({ Name = '', Model = '' }) => ({ name: Name, model: Model }))}
      onNext={() => dispatch(beginReport(units))}
    />
  ) : (
    <NoDevicesFound {...ways} />
  );
};
export default NewTarqScanningDevicesScreen;
