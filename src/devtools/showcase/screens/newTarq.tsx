/*
 * Gives the screens of the report flow as named stories: choosing a network, scanning, the devices
 * found, downloading, sending and the notices at the end. Small factories such as networks,
 * waiting and details turn sample data into a story, so that one screen can appear in several
 * states. Callbacks go to action, which reports them under a name, and the data comes from
 * reportSamples or from knobs.
 */
import type { KnownNetwork } from '@/devices/network/knownNetworks';
import { AddNetworkManualScreen } from '@/devices/reports/views/AddNetworkManualScreen';
import { ManualAddNetworkConnectInstruction } from '@/devices/reports/views/ManualAddNetworkConnectInstruction';
import { NetworkSelection } from '@/devices/reports/views/NetworkSelection';
import { SystemReportSavedWithoutTheme, SystemReportSentWithoutTheme } from '@/devices/reports/views/notices';
import { ScanningComponent } from '@/devices/reports/views/ScanningComponent';
import { SystemReport } from '@/devices/reports/views/SystemReport';
import { NoDevicesFound, TarqScannedDevices } from '@/devices/reports/views/scannedDevices';
import { type ReportFileRow, TarqReportDetails } from '@/devices/reports/views/TarqReportDetails';
import type { Story } from '../browser/story';
import { HinDialog, ReportDialog } from './ReportDialogs';
import {
  connectedNetwork,
  earlierNetworks,
  fileRow,
  foundUnits,
  otherNetwork,
  reportHistory,
} from './reportSamples';
import { SystemReportSavedPendingToSendWithoutTheme } from './SystemReportSavedPendingToSend';

/**
 * Reachability is a knob, so this one story also shows the screen offline.
 */
const home: Story = ({ knobs, action }) => (
  <SystemReport
    isInternetReachable={knobs.yesNo('isInternetReachable', true)}
    previousUploadHistory={reportHistory}
    onGetStartedPress={action('onGetStartedPress')}
    goContinue={action('goContinue')}
    deleteReport={action('sendReport')}
  />
);

/**
 * Called without networks it hands over an empty list, as in WifiSelectionNoNet. The order of the
 * arguments is the order that the screen receives.
 */
const networks =
  (...list: KnownNetwork[]): Story =>
  ({ action }) => (
    <NetworkSelection
      list={list}
      onItemPress={action('onItemPress')}
      onAddOtherNetwork={action('onAddOtherNetwork')}
    />
  );

/**
 * getSSID resolves to a fixed name, so the story needs no real Wi-Fi connection.
 */
const joinByHand: Story = ({ action }) => (
  <AddNetworkManualScreen
    getSSID={async () => 'StoryBookWifi'}
    onScanAgain={action('onScanAgain')}
    onOpenWifiSetting={action('onOpenWifiSetting')}
  />
);

const showCode: Story = ({ action }) => (
  <ManualAddNetworkConnectInstruction
    onScanQRCode={action('onItemPress')}
    onConnectManual={action('onAddOtherNetwork')}
  />
);

/**
 * Serves both Scanning and Uploading, which use the same component and differ only in the default
 * texts of their knobs.
 */
const waiting =
  (hint: string, secondaryHint: string): Story =>
  ({ knobs }) => (
    <ScanningComponent
      hint={knobs.text('hint', hint)}
      secondaryHint={knobs.text('secondaryHint', secondaryHint)}
    />
  );

/**
 * The whole list is one knob, so the units can be changed in number as well as in wording.
 */
const found: Story = ({ knobs, action }) => (
  <TarqScannedDevices
    devices={knobs.list('devices', foundUnits)}
    onScanAgain={action('onItemPress')}
    onNext={action('onAddOtherNetwork')}
    onChangeNetwork={action('onChangeNetwork')}
  />
);

const nothingFound: Story = ({ knobs, action }) => (
  <NoDevicesFound
    disabledScan={knobs.yesNo('disabledScan', false)}
    onScanAgain={action('onItemPress')}
    onChangeNetwork={action('onChangeNetwork')}
  />
);

/**
 * Leaving out hin leaves it undefined in the status, so one file row serves a pair of stories,
 * without and with it.
 */
const details =
  (file: ReportFileRow, hin?: string): Story =>
  ({ action }) => (
    <TarqReportDetails
      reportStatus={{ tarqs: [file], hin }}
      onSend={action('onSend')}
      onTarqPressed={action('onTarqPressed')}
      onHinPressed={action('onHinPressed')}
    />
  );
/**
 * Of these three rows only this one has progress; fileRow leaves it undefined in the others. They
 * are made once, as the module loads, so their random ids stay the same from draw to draw.
 */
const downloading = fileRow('downloading', 0.1);
const downloaded = fileRow('downloaded');
const failed = fileRow('download_error');
const HIN = 'fakeHin';

export default {
  HomeNoActiveTarqReports: home,
  WifiSelectionNoNet: networks(),
  WifiSelectionNetConnected: networks(connectedNetwork, ...earlierNetworks, otherNetwork),
  WifiSelectionNetNoConnected: networks(...earlierNetworks, otherNetwork),
  WifiSelectionNetOnlyOther: networks(otherNetwork),
  ManualAddNetworkManuallyInstruction: joinByHand,
  ManualAddNetworkConnectInstruction: showCode,
  Scanning: waiting('Scanning', 'Skerry network for devices'),
  ScannedDevices: found,
  NoDeviceFound: nothingFound,
  Uploading: waiting('Sending System Report', 'Uploading Data...'),
  'System Report Sent': (({ action }) => (
    <SystemReportSentWithoutTheme onClose={action('onClose')} />
  )) satisfies Story,
  'System Report saved': (({ action }) => (
    <SystemReportSavedWithoutTheme onClose={action('onClose')} />
  )) satisfies Story,
  'System Report saved-Pending to send': (({ action }) => (
    <SystemReportSavedPendingToSendWithoutTheme
      onSend={action('onSend')}
      onSendLater={action('onSendLater')}
    />
  )) satisfies Story,
  'Report Downloading without hin': details(downloading),
  'Report Downloading with hin': details(downloading, HIN),
  'Report Downloaded without hin': details(downloaded),
  'Report Downloaded with hin': details(downloaded, HIN),
  'Report Downloaded Error without hin': details(failed),
  'Report Downloaded Error with hin': details(failed, HIN),
  // Drawn as an element and not called as a function, because the dialog keeps state with hooks
  // and needs a component of its own for that.
  SystemReportModal: () => <ReportDialog />,
  HinEntryModal: () => <HinDialog />,
};
