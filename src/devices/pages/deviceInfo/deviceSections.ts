/*
 * Turns a registered device, the things attached to it, their batteries and the state of an update
 * into sections of rows that are ready to show. The device comes first, then what is attached, in
 * the order given and without whatever is neither connected nor disconnected. The row about
 * software joins a title and a version to a look that depends on the step of the update. Nothing
 * is kept between calls and texts are translated during the call, so new data or another language
 * needs a new call.
 */
import { devWarn } from '@/core/liveLog/developmentLog';
import type { GorlinMenuItemType } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { getDeviceSerialNumber, ofKind } from '../../device/kinds';
import { deviceModelIsQuessa } from '../../device/models';
import type { Peripheral, RegisteredDevice } from '../../device/registeredDevice';
import {
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
  type DeviceKind,
} from '../../device/vocabulary';
import { PeripheralStatus } from '../../link/motors/motorValues';
import { FirmwareUpdateStatus } from '../../updates/managedDeviceUpdate';
import { getQuessaBatteryStatus } from '../motorSettings/batteryIcons';
import { motorSettings, pedalSettings, remoteSettings, type Setting } from '../motorSettings/motorSettings';
import type { DeviceUpdater } from './useDeviceUpdater';

// What the user reads of a device: of itself, then of each thing attached to it.

export type Tone = 'positive' | 'negative';

/**
 * One line of a section. Title and value are there in every row; the rest is left undefined where
 * it doesn't apply.
 */
export interface InfoRow {
  title: string;
  value: string;
  descriptionColor?: Tone;
  tailLabel?: string;
  tailLabelColor?: Tone;
  /** Of a battery. */
  svg?: string;
  isFlashing?: boolean;
  /** Something runs: the action ends it, if it can be ended. */
  loadingStatus?: FirmwareUpdateStatus;
  /**
   * Steps that wait for the user give a label, running ones give a progress, and an update put off
   * until later gives neither.
   */
  actionButton?: {
    label?: string;
    /** Percent. */
    progress?: number;
    onPress: () => void;
  };
  /**
   * Passes true to the updater, unlike a plain press. It is there from the moment an update is
   * ready to be transferred until its installation is verified, but not while it is downloaded or
   * put off.
   */
  onLongPress?: () => void;
}

export interface DeviceSection {
  title: string;
  /** The place on the motor of what is attached to it. The device itself has none. */
  index?: number;
  data: InfoRow[];
  /**
   * Empty for something attached whose model isn't known, so a reader needn't check for undefined.
   */
  settings: readonly Setting[];
  menuItems?: readonly GorlinMenuItemType[];
}

interface PeripheralKind {
  /**
   * A key and not a text: the table is built when the module loads, and a text made then would
   * keep the language of that moment.
   */
  title: TextKey;
  settings: readonly Setting[];
}
/** By the names that the motors tell. */
const PERIPHERALS: Readonly<Record<string, PeripheralKind | undefined>> = {
  'Wendrel Remote': { title: 'device_info_screen.remote_control', settings: remoteSettings },
  'Tamsel GPS remote': { title: 'device_info_screen.gps', settings: [] },
  'Quindra Foot Pedal': { title: 'device_info_screen.foot_pedal', settings: pedalSettings },
};

/**
 * Typed over all kinds, so a new kind without a title here doesn't compile. Both kinds of trolling
 * motor share one title.
 */
const DEVICES: Record<DeviceKind, TextKey> = {
  [DEVICE_TYPE_MFD]: 'device_info_screen.chartplotter',
  [DEVICE_TYPE_APPLE_WATCH]: 'device_info_screen.apple_watch',
  [DEVICE_TYPE_LORVEX]: 'device_info_screen.cpu',
  [DEVICE_TYPE_PELLAR]: 'device_info_screen.trolling_motor',
  [DEVICE_TYPE_QUESSA]: 'device_info_screen.trolling_motor',
};

/**
 * An unknown type gives an empty title and a warning for developers. The section is still made, so
 * the user keeps the other rows.
 */
const getDeviceType = ({ device_type_id }: RegisteredDevice) => {
  const title = ofKind(DEVICES, device_type_id);
  if (!title) devWarn('Unknown device type', device_type_id);
  return title ? t(title) : '';
};

/**
 * The parts of a row that an update decides. Title and value aren't among them, so spreading a
 * look over the row can't replace the version.
 */
type SoftwareLook = Pick<
  InfoRow,
  'tailLabel' | 'tailLabelColor' | 'loadingStatus' | 'actionButton' | 'onLongPress'
>;

const softwareLook = (updater: DeviceUpdater): SoftwareLook => {
  const { updateStatus, newVersion, downloadPercentage, uploadPercentage, onActionPress } = updater;
  // Wrapped so that whatever a button passes to its handler is dropped. Handed on directly, an
  // event could be taken for the argument that marks a long press.
  const onPress = () => onActionPress();
  const onLongPress = () => onActionPress(true);
  switch (updateStatus) {
    case FirmwareUpdateStatus.OutDated:
      return {
        tailLabel: t('device_info_screen.new_version', { version: newVersion }),
        tailLabelColor: 'negative',
        actionButton: { label: t('download'), onPress },
      };
    // The text is rounded and the progress isn't: at 42.5 the user reads 43% while the button gets
    // 42.5.
    case FirmwareUpdateStatus.DownloadingUpdate:
      return {
        tailLabel: t('device_info_screen.downloading', { percentage: Math.round(downloadPercentage) }),
        loadingStatus: updateStatus,
        actionButton: { progress: downloadPercentage, onPress },
      };
    // Both steps report the upload's percentage as progress, but while data is prepared the text
    // names no number.
    case FirmwareUpdateStatus.Processing:
    case FirmwareUpdateStatus.Updating:
      return {
        tailLabel:
          updateStatus === FirmwareUpdateStatus.Processing
            ? t('device_info_screen.preparing_data')
            : t('device_info_screen.transferring', { percentage: Math.round(uploadPercentage) }),
        loadingStatus: updateStatus,
        actionButton: { progress: uploadPercentage, onPress },
        onLongPress,
      };
    case FirmwareUpdateStatus.DownloadingUpdateFailed:
      return {
        tailLabel: t('device_info_screen.download_failed'),
        actionButton: { label: t('retry'), onPress },
      };
    case FirmwareUpdateStatus.Briefcased:
      return {
        tailLabel: t('device_info_screen.ready_to_update', { newVersion }),
        actionButton: { label: t('update'), onPress },
        onLongPress,
      };
    case FirmwareUpdateStatus.PendingInstallVerification:
      return { tailLabel: t('device_info_screen.pending_verification'), onLongPress };
    case FirmwareUpdateStatus.VerifyingInstall:
      return { tailLabel: t('device_info_screen.verifying_update'), onLongPress };
    // Counts as running, yet has no percentage to show, so its button carries just the action.
    case FirmwareUpdateStatus.UpdateLater:
      return {
        tailLabel: t('device_info_screen.waiting_update'),
        loadingStatus: updateStatus,
        actionButton: { onPress },
      };
    // An update that needs nothing, such as one already installed, adds nothing: the row keeps its
    // title and version.
    default:
      return {};
  }
};

/** Characters that are shown of a newer motor's version. What follows is for the makers. */
const MOTOR_VERSION = 9;
const versionToShow = ({ device_type_id, device_software_version }: RegisteredDevice) =>
  device_type_id === DEVICE_TYPE_QUESSA
    ? device_software_version?.slice(0, MOTOR_VERSION)
    : device_software_version;

/** Which software a device runs, and the way to newer one. */
export const getSoftwareUpdateItem = (device: RegisteredDevice, updater: DeviceUpdater): InfoRow => ({
  title: t('device_info_screen.sw_version'),
  value: versionToShow(device) || t('device_info_screen.missing_sw_version'),
  ...softwareLook(updater),
});

/**
 * All of it is optional, because the parts arrive separately. Without the device there are no
 * sections at all; without the updater the row about software is missing.
 */
interface Sources {
  /** A motor that isn't connected doesn't say how its batteries are. */
  connected?: boolean;
  managedDevice?: RegisteredDevice;
  peripherals?: readonly Peripheral[];
  updateBundle?: DeviceUpdater;
  batteryStatus?: readonly number[];
  menuItems?: {
    device: readonly GorlinMenuItemType[];
    /**
     * Gets the place on the motor, not the position in the list. For places 2 and 0, in that
     * order, it is called with 2 first.
     */
    getPeripheralsMenuItems: (index: number) => readonly GorlinMenuItemType[];
  };
}

/**
 * Details of a peripheral may be of any type. Whatever isn't a string becomes empty, which makes
 * the row show its substitute text.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

export const getReadablePeripherals = ({
  connected = false,
  managedDevice,
  peripherals = [],
  updateBundle,
  batteryStatus,
  menuItems,
}: Sources): DeviceSection[] => {
  if (!managedDevice) {
    return [];
  }
  const { motorBattery, getPeripheralBatteryByIndex } = getQuessaBatteryStatus(batteryStatus);
  // Tests for an empty value and not just a missing one, so a device that tells an empty name of
  // its model still gets the substitute.
  const row = (title: TextKey, value: string, instead: TextKey): InfoRow => ({
    title: t(title),
    value: value || t(instead),
  });
  // When connected the value stays empty, leaving the icon to tell the charge; otherwise it says
  // that the charge is unknown. A battery without a reading gives a row without an icon.
  const batteryRow = (battery: ReturnType<typeof motorBattery>): InfoRow => ({
    title: t('device_info_screen.battery'),
    value: connected ? '' : t('device_info_screen.unknown'),
    svg: battery?.svg,
    isFlashing: battery?.flashing,
  });

  const peripheralRows = (peripheral: Peripheral): InfoRow[] => {
    const { index, status } = peripheral;
    const detailRow = (title: TextKey, detail: string) =>
      row(title, textOf(peripheral[detail]), 'device_info_screen.no_data');
    const modelRow = detailRow('device_info_screen.model', 'deviceModel');
    const title = t('device_info_screen.status');
    // Five rows when connected and two otherwise. Any other status would read as disconnected
    // here, which is why the list is filtered before this is called.
    return status === PeripheralStatus.CONNECTED
      ? [
          { title, value: t('device_info_screen.connected'), descriptionColor: 'positive' },
          batteryRow(getPeripheralBatteryByIndex(index)),
          modelRow,
          detailRow('device_info_screen.serial_number', 'serialNumber'),
          detailRow('device_info_screen.sw_version', 'softwareVersion'),
        ]
      : [{ title, value: t('device_info_screen.disconnected'), descriptionColor: 'negative' }, modelRow];
  };

  // A device without a model is treated as having an empty one: it gets the text for a missing
  // model in its row.
  const { model = '' } = managedDevice.properties;
  return [
    {
      title: getDeviceType(managedDevice),
      data: [
        ...(deviceModelIsQuessa(model) ? [batteryRow(motorBattery())] : []),
        row('device_info_screen.model', model, 'device_info_screen.no_model'),
        row(
          'device_info_screen.serial_number',
          getDeviceSerialNumber(managedDevice),
          'device_info_screen.missing_serial_n',
        ),
        ...(updateBundle ? [getSoftwareUpdateItem(managedDevice, updateBundle)] : []),
      ],
      settings: motorSettings,
      menuItems: menuItems?.device,
    },
    ...peripherals
      .filter(
        ({ status }) => status === PeripheralStatus.CONNECTED || status === PeripheralStatus.DISCONNECTED,
      )
      .map((peripheral) => {
        // A model that isn't a string or isn't in the table finds no kind. The thing is still
        // listed under an empty title and without settings, so that its status and menu stay
        // within reach.
        const kind = PERIPHERALS[textOf(peripheral.deviceModel)];
        if (!kind) devWarn('Unknown peripheral type', peripheral.deviceModel);
        return {
          title: kind ? t(kind.title) : '',
          index: peripheral.index,
          data: peripheralRows(peripheral),
          settings: kind?.settings ?? [],
          menuItems: menuItems?.getPeripheralsMenuItems(peripheral.index),
        };
      }),
  ];
};
