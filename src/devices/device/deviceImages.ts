/*
 * Looks up the picture for a device type in one table, and gives undefined for a type that isn't
 * in it.
 */
import chartplotter from '@assets/pictures/devices/generic_mfd.png';
import sailingProcessor from '@assets/pictures/devices/generic_sailing_processor.png';
import trollingMotor from '@assets/pictures/devices/generic_trolling_motor.png';
import watch from '@assets/pictures/devices/generic_watch_paired_mfd.png';
import { ofKind } from './kinds';
import {
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
  type DeviceKind,
} from './vocabulary';

/**
 * Typed over every `DeviceKind`, so a new kind doesn't compile until it has a picture here. Both
 * kinds of trolling motor share one.
 */
const IMAGES: Record<DeviceKind, typeof chartplotter> = {
  [DEVICE_TYPE_MFD]: chartplotter,
  [DEVICE_TYPE_LORVEX]: sailingProcessor,
  [DEVICE_TYPE_APPLE_WATCH]: watch,
  [DEVICE_TYPE_QUESSA]: trollingMotor,
  [DEVICE_TYPE_PELLAR]: trollingMotor,
};

/** A picture of such a device. The hub has none. */
export const getDeviceImageByType = (deviceTypeId: string) => ofKind(IMAGES, deviceTypeId);
