import { perRun } from '@/core/store/holder';
import { type DetectedMfd, MulticastDiscoveryDeviceTypes } from '../../device/detectedUnit';
import { hearUnits } from '../discovery/announcements';

/** Milliseconds without a unit, after which nobody is there to be heard. */
const PATIENCE = 20_000;

interface Hearing {
  waitAnew(): void;
  end(): void;
}
const held = perRun<{ hearing?: Hearing; onUnit?: (unit: DetectedMfd) => void }>(() => ({}));

const { MFD, LORVEX } = MulticastDiscoveryDeviceTypes;

const begin = (onUnit: (unit: DetectedMfd) => void): Hearing => {
  let timer: ReturnType<typeof setTimeout>;
  const stop = hearUnits((unit) => {
    if (unit.DeviceType === MFD || unit.DeviceType === LORVEX) {
      clearTimeout(timer);
      onUnit(unit);
    }
  }, pauseHearing);
  return {
    waitAnew() {
      clearTimeout(timer);
      timer = setTimeout(stopHearing, PATIENCE);
    },
    end() {
      clearTimeout(timer);
      stop();
    },
  };
};

/** Hears of every unit that announces itself, until it is stopped. */
export const startHearing = (onUnit: (unit: DetectedMfd) => void) => {
  held().hearing ??= begin(onUnit);
  held().hearing?.waitAnew();
  held().onUnit = onUnit;
};

/** Hears nothing until `resumeHearing`. A phone that sleeps may do so itself. */
export const pauseHearing = () => {
  held().hearing?.end();
  held().hearing = undefined;
};
/** Whoever was heard until then may be silent just now: it goes on for as long as it would have. */
export const resumeHearing = () => {
  const { hearing, onUnit } = held();
  if (onUnit) held().hearing = hearing ?? begin(onUnit);
};

export const stopHearing = () => {
  pauseHearing();
  held().onUnit = undefined;
};
