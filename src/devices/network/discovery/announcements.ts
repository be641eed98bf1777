import { platform } from '@/platform';
import { type DetectedMfd, detectedUnitIn, isSameSerialNumber } from '../../device/detectedUnit';
import { isLocal } from '../../link/unitAddress';

/** To which chartplotters of the operating-system family and sailing processors tell that they are there. */
const GROUP = { address: '239.2.1.1', port: 2052 };

/** Some units write UTF-8, and others one byte for each character. */
const textOf = (bytes: Uint8Array) => {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
  }
};

const unitIn = (bytes: Uint8Array) => {
  try {
    const unit = detectedUnitIn(JSON.parse(textOf(bytes)));
    return unit && isLocal(unit.IP) ? unit : undefined;
  } catch {
    return undefined;
  }
};

/** Tells of each unit again and again, as the units do. Returns how to stop. */
export const hearUnits = (onUnit: (unit: DetectedMfd) => void, onError: () => void) =>
  platform().datagrams.hear(GROUP, {
    onBytes(bytes) {
      const unit = unitIn(bytes);
      if (unit) onUnit(unit);
    },
    onError,
  });

/** The units that are heard in that many milliseconds, each as it has told first. */
export const enumerateDevicesOnActiveNetwork = (milliseconds = 5000) =>
  new Promise<DetectedMfd[]>((resolve) => {
    const units: DetectedMfd[] = [];
    const end = () => {
      clearTimeout(timer);
      resolve(units);
    };
    const timer = setTimeout(() => {
      stop();
      end();
    }, milliseconds);
    const stop = hearUnits((unit) => {
      const isKnown = units.some(({ SerialNumber }) => isSameSerialNumber(SerialNumber, unit.SerialNumber));
      if (!isKnown) units.push(unit);
    }, end);
  });
