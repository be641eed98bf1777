/*
 * Checks the rows and sections that a user reads of a motor, built from plain objects without a
 * screen or a store. The expected values are English texts, so the locale is set once before any
 * of them is made.
 */
import { beforeAll, expect, it } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { device } from '../../registry/testing/deviceCloud';
import { FirmwareUpdateStatus } from '../../updates/managedDeviceUpdate';
import { remoteSettings } from '../motorSettings/motorSettings';
import { getReadablePeripherals, getSoftwareUpdateItem } from './deviceSections';

beforeAll(() => setLocale('en'));

const motor = {
  ...device('7', 'Bow'),
  device_type_id: 'quessa-trolling',
  properties: { type: 'trolling', model: 'Brivel-Dravel' },
};

it('lists what is attached to a motor, with the batteries that the motor tells of', () => {
  // The sections keep this order and not that of the indexes. The last entry, with status 3, is
  // neither connected nor disconnected and gets no section.
  const peripherals = [
    { index: 2, status: 1, deviceModel: 'Quindra Foot Pedal', serialNumber: 'P' },
    { index: 0, status: 0, deviceModel: 'Wendrel Remote', serialNumber: 'R' },
    { index: 1, status: 0, deviceModel: 'Something new' },
    { index: 3, status: 3, deviceModel: 'Wendrel Remote' },
  ];
  const batteryStatus = [0, 0, 15, 3];
  const sections = getReadablePeripherals({
    connected: true,
    managedDevice: motor,
    peripherals,
    batteryStatus,
  });
  expect(sections.map(({ title, index }) => [title, index])).toEqual([
    ['Motor', undefined],
    ['Foot Pedal', 2],
    ['Remote control', 0],
    ['', 1],
  ]);
  const batteries = sections.map(({ data }) => data.find(({ title }) => title === 'Battery'));
  // A missing row differs from a row without an icon: the disconnected pedal has no battery row,
  // while the unknown thing at index 1 has one whose icon is undefined.
  expect(batteries.map((row) => row && [row.value, row.svg !== undefined, row.isFlashing])).toEqual([
    ['', true, false],
    undefined,
    ['', true, true],
    ['', false, undefined],
  ]);
  expect(sections.map(({ settings }) => settings.length > 0)).toEqual([true, true, true, false]);
  expect(sections[2]?.settings).toBe(remoteSettings);
  // Of something disconnected just the status and the model are told. Its serial number is left
  // out although it is known.
  expect(sections[1]?.data.map(({ value }) => value)).toEqual(['Disconnected', 'Quindra Foot Pedal']);
});

it.each([
  [FirmwareUpdateStatus.Updated, undefined, undefined, false],
  [FirmwareUpdateStatus.OutDated, 'New version 2.0', 'Download', false],
  [FirmwareUpdateStatus.DownloadingUpdate, 'Downloading... 43%', undefined, false],
  [FirmwareUpdateStatus.Updating, 'Transferring... 7%', undefined, true],
  [FirmwareUpdateStatus.Briefcased, 'Ready to update (2.0)', 'Update', true],
  [FirmwareUpdateStatus.PendingInstallVerification, 'Pending verification...', undefined, true],
])('offers the next step of an update that is %s', (updateStatus, tailLabel, label, isUndoable) => {
  // The percentages are rounded for the text: 42.5 becomes 43 and 7.4 becomes 7. No software
  // version is known of this motor, hence the same value in each case.
  const item = getSoftwareUpdateItem(motor, {
    updateStatus,
    newVersion: '2.0',
    downloadPercentage: 42.5,
    uploadPercentage: 7.4,
    onActionPress: () => {},
  });
  expect([item.value, item.tailLabel, item.actionButton?.label, Boolean(item.onLongPress)]).toEqual([
    'Connect to get software version',
    tailLabel,
    label,
    isUndoable,
  ]);
});
