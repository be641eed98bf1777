/*
 * Renders a bench where a developer sets off the search for software again and chooses which
 * network is reported. What it shows comes from the store through selectors, so a press becomes
 * visible once the state has changed. The cellular choice is different: it lives in a toggle
 * outside the store and is mirrored in local state. Both network switches end in simulateNetwork,
 * which is given the online state and reads the cellular toggle itself.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import {
  GET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR,
  SET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR,
} from '@/core/developer/toggles';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { SOFTWARE_UPDATE_AUTO_DOWNLOAD } from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { removeDownloadTaskAndDeleteFile } from '@/core/transfers/downloader';
import { DownloadType, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { refreshDevice } from '@/devices/registry/deviceOperations';
import { getAllMFDDevices } from '@/devices/registry/registrySelectors';
import { clearOldOutOfDateInfos } from '@/devices/updates/checker';
import { productsUpdateManifest } from '@/devices/updates/updateManifest';
import { PaperDivider, PaperText, PaperToggleItem } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';
import { RecordText } from '../../panels/RecordText';
import { simulateNetwork } from './simulatedNetwork';

const getNetInfo = (state: RootState) => state.offline.netInfo;

/** Lets the search for new software run again, on whatever network the outbox is to believe in. */
const DebugAutoUpdateScreen = () => {
  const isReachable = useSelector(getIsInternetReachable);
  const netInfo = useSelector(getNetInfo);
  const autoDownload = useSelector(getRemoteScreenConfig)[SOFTWARE_UPDATE_AUTO_DOWNLOAD];
  // The button that deletes all download tasks works on this filtered list, so downloads of other
  // types stay.
  const downloads = useSelector(getDownloaderTasks).filter(({ type }) => type === DownloadType.UPD);
  const chartplotters = useSelector(getAllMFDDevices);
  // Undefined while no chartplotter is registered, which disables the button for updating a
  // device.
  const [first] = chartplotters;
  // The getter is passed uncalled, so React runs it for the first render only. Later changes reach
  // the switch through setCellular.
  const [isCellular, setCellular] = useState(GET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR);
  const { dispatch } = store();
  return (
    <BenchScreen>
      <BenchButton label="fetch product manifest" onPress={() => dispatch(productsUpdateManifest())} />
      <RecordText label="all devices: " record={chartplotters.map(({ device_name }) => device_name)} />
      <BenchButton
        label="update a device detail randomly"
        disabled={!first}
        // A newer time of the record is enough for another search.
        onPress={() => first && dispatch(refreshDevice(first))}
      />
      <BenchButton label="reset old update info" onPress={clearOldOutOfDateInfos} />
      <PaperDivider />
      <PaperToggleItem
        title="isCellular"
        checked={isCellular}
        onPress={() => {
          // The toggle has to be written before simulateNetwork reads it, or the previous kind of
          // network would be reported. Switching from false to true reports an expensive cellular
          // network and passes the reachability on unchanged.
          SET_DEBUG_AUTO_UPDATE_MOCK_NET_CELLULAR(!isCellular);
          setCellular(!isCellular);
          simulateNetwork(isReachable);
        }}
      />
      <PaperToggleItem title="isOnline" checked={isReachable} onPress={() => simulateNetwork(!isReachable)} />
      <PaperDivider />
      <PaperText>{`netInfo ${JSON.stringify(netInfo)} \t isOnline: ${isReachable}`}</PaperText>
      <PaperDivider />
      <PaperText>{`auto download setting ${autoDownload}`}</PaperText>
      <PaperDivider />
      <BenchButton
        label="Delete all download tasks"
        onPress={() => Promise.all(downloads.map(({ id }) => dispatch(removeDownloadTaskAndDeleteFile(id))))}
      />
      <PaperDivider />
      <RecordText label="downloading task: " record={downloads} />
    </BenchScreen>
  );
};
export default DebugAutoUpdateScreen;
