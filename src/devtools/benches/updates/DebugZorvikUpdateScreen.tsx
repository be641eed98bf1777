/*
 * Renders a bench that takes a chartplotter update through its states: setting the argument,
 * detecting, downloading and updating. The components share the zorvikABUpdater slice and pass
 * nothing to each other; a button dispatches an operation, and the state that follows decides
 * which buttons can be pressed next. With the switch for the real flow on, the single steps are
 * left out and the argument goes to the application's own flow instead.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { DEBUG_WIFI_PASSWORD } from '@/core/config/buildSettings';
import { DEBUG_ZORVIK_UPDATER_REAL_FLOW } from '@/core/developer/switches';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import {
  getUpdateStateString,
  getZorvikABUpdaterDownloadPercentage,
  UpdateState,
  zorvikUpdaterSetInitArg,
} from '@/devices/updates/newerChartplotter/airState';
import { downloadCancel, downloadResume, downloadUpdate } from '@/devices/updates/newerChartplotter/archive';
import { startPublisher, stopPublisher } from '@/devices/updates/newerChartplotter/nearbyUnits';
import { reentryZorvikUpdate, updateFinish } from '@/devices/updates/newerChartplotter/updaterFlow';
import { startUpdateServer, updateCancel } from '@/devices/updates/newerChartplotter/updateServer';
import { detectUpdate } from '@/devices/updates/newerChartplotter/versionCheck';
import { UPDATE_NOTIFICATIONS } from '@/devices/updates/notificationEvents';
import { customLocalNotification } from '@/notifications/localNotification';
import { PaperDivider, PaperText } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchField } from '../../panels/BenchField';
import { BenchScreen } from '../../panels/BenchScreen';
import { RecordText } from '../../panels/RecordText';

/**
 * Returns the slice itself and builds no new object, so useSelector renders its components again
 * only when something in the updater has changed.
 */
const getUpdater = (state: RootState) => state.zorvikABUpdater;

const notify = () =>
  customLocalNotification(
    UPDATE_NOTIFICATIONS.downloaded,
    'Test Local Notification',
    'Test Local Notification from zorvik update',
    {},
  );

/** Tells units on the network of an update that isn't there. */
const TestService = () => {
  // What the publisher handed back, needed to stop it later. Its presence also decides which of
  // the two buttons is enabled, so publishing and stopping take turns.
  const [service, setService] = useState<Awaited<ReturnType<typeof startPublisher>>>();
  // The result is awaited before it is stored, since the state has to hold the service itself and
  // not a promise, which would count as present at once.
  const publish = async () => setService(await startPublisher('MockModel', '1.0.12', undefined, 2001, false));
  const withdraw = () => {
    // Setting the state doesn't change the constant of this render, so the next line still has the
    // service that it must stop.
    setService(undefined);
    return service && stopPublisher(service);
  };
  return (
    <>
      <BenchButton label="Test publish services" disabled={Boolean(service)} onPress={publish} />
      <BenchButton label="Test stop publish services" disabled={!service} onPress={withdraw} />
    </>
  );
};

/** The unit that is to be updated. */
const InitArgument = () => {
  const { state } = useSelector(getUpdater);
  const [model, setModel] = useState('QZR');
  const [version, setVersion] = useState('9.2.7.6615');
  const [ssid, setSsid] = useState('SkarvelGuest');
  const [password, setPassword] = useState(DEBUG_WIFI_PASSWORD);
  const { dispatch } = store();
  // Put together anew at each render from what is typed, with a fixed serial number. The updater
  // gets it only when a button below is pressed, so typing afterwards leaves the argument it
  // already holds as it was.
  const argument = { model, version, ssid, password, serialNumber: 'fakeSerialNumber' };
  // The button for the real flow has no condition on the state. Setting the argument is possible
  // in INIT alone, so an update that is under way has to be reset before another unit can be
  // chosen.
  return (
    <>
      <BenchField label="Model:" value={model} onChange={setModel} />
      <BenchField label="Version:" value={version} onChange={setVersion} />
      <BenchField placeholder="network name" value={ssid} onChange={setSsid} />
      <BenchField placeholder="passphrase" value={password} onChange={setPassword} isSecret />
      {DEBUG_ZORVIK_UPDATER_REAL_FLOW ? (
        <BenchButton label="Enter real UI flow" onPress={() => dispatch(reentryZorvikUpdate(argument))} />
      ) : (
        <BenchButton
          label="Set Init Arg"
          disabled={state !== UpdateState.INIT}
          onPress={() => dispatch(zorvikUpdaterSetInitArg(argument))}
        />
      )}
    </>
  );
};

/** The steps that the updater has reached. Each can be taken where the updater is ready for it. */
const Steps = () => {
  // The sections compare the state with >=, so they rely on the order of UpdateState: a section
  // stays visible once its state has been reached. The buttons compare with === and are enabled in
  // a single state each. In READY_TO_UPDATE, for example, the download section is still shown, but
  // its buttons are disabled and Update can be pressed. A state added at another place in the
  // order would change which sections appear.
  const { state, initArg, versionInfo, updatePercentage, error } = useSelector(getUpdater);
  // May be missing before a download has begun. The text falls back with ??, so a percentage of 0
  // is shown as 0 and not as a download that hasn't started.
  const downloaded = useSelector(getZorvikABUpdaterDownloadPercentage);
  const { dispatch } = store();
  return (
    <>
      {initArg && state >= UpdateState.READY_TO_DETECT ? (
        <>
          <PaperDivider />
          <RecordText label="Detected Result: " record={versionInfo} />
          <BenchButton
            label="Detect"
            disabled={state !== UpdateState.READY_TO_DETECT}
            onPress={() => dispatch(detectUpdate(initArg.model, initArg.version))}
          />
        </>
      ) : null}
      {versionInfo && state >= UpdateState.READY_TO_DOWNLOAD ? (
        <>
          <PaperDivider />
          <PaperText>{`Downloading percentage:${downloaded ?? 'No Started'}`}</PaperText>
          <PaperText>{`Downloading Error:${error?.message ?? ''}`}</PaperText>
          <BenchButton
            label="Download"
            disabled={state !== UpdateState.READY_TO_DOWNLOAD}
            onPress={() => dispatch(downloadUpdate(versionInfo))}
          />
          <BenchButton
            label="Cancel Download"
            disabled={state !== UpdateState.DOWNLOADING}
            onPress={() => dispatch(downloadCancel())}
          />
          <BenchButton
            label="Resume Download"
            disabled={state !== UpdateState.DOWNLOAD_PAUSED}
            onPress={() => dispatch(downloadResume())}
          />
        </>
      ) : null}
      {state >= UpdateState.READY_TO_UPDATE ? (
        <>
          <PaperDivider />
          <PaperText>{`Updating percentage:${updatePercentage ?? 'No started'}`}</PaperText>
          <PaperText>{`Updating Error: ${error?.message ?? ''}`}</PaperText>
          <BenchButton
            label="Update"
            disabled={state !== UpdateState.READY_TO_UPDATE}
            onPress={() => versionInfo && dispatch(startUpdateServer(versionInfo))}
          />
          <BenchButton
            label="Cancel Updating"
            disabled={state !== UpdateState.UPDATING}
            onPress={() => dispatch(updateCancel())}
          />
        </>
      ) : null}
    </>
  );
};

/** Takes a newer chartplotter's update step by step, with whatever is typed. */
const DebugZorvikUpdateScreen = () => {
  // Needed here just to print its name. Reset can be pressed in any state and asks updateFinish to
  // leave the unit's hotspot and to delete the archive as well; the updater is then back in INIT.
  const { state } = useSelector(getUpdater);
  return (
    <BenchScreen>
      <BenchButton label="Test Local notification" onPress={notify} />
      <PaperDivider />
      <TestService />
      <PaperDivider />
      <PaperText>{`Updater State: ${getUpdateStateString(state)}`}</PaperText>
      <BenchButton
        label="Reset"
        isMarked
        onPress={() => store().dispatch(updateFinish({ exitMfdHotSpot: true, deleteZipFile: true }))}
      />
      <PaperDivider />
      <InitArgument />
      {DEBUG_ZORVIK_UPDATER_REAL_FLOW ? null : <Steps />}
    </BenchScreen>
  );
};
export default DebugZorvikUpdateScreen;
