/*
 * Plays one trolling motor: it holds settings, peripherals and the angle of its head, and changes
 * them when orders come in by name. An order either sets a value at once or starts a calibration
 * that ends later on a timer. Changes to settings and peripherals go through one method that wakes
 * the watchers, while the steering angle and the progress of a turn have to be read from the
 * system state. What its user does with it comes from the unit's details, read anew each time.
 */
import {
  BowOffset,
  CompassCalibration,
  PeripheralStatus,
  ProgrammableButtonFunction,
  SystemBatteryStatus,
} from '../../../src/devices/link/motors/motorValues';
import type {
  MotorCustomData,
  MotorPeripheral,
  MotorSettings,
  MotorSystem,
} from '../../../src/platform/motorBridge/motorBridge';
import type { UnitDetails } from '../network/unit';

/** Milliseconds. */
const FINDING_BOW = 700;
const TURN = 6000;
/**
 * A full circle is 6000 / 300 = 20 steps of 5 percent.
 */
const TURN_STEP = 300;
/** Its maker's sign for a button that was never given a function. */
const UNSET = 63;

const SETTINGS: MotorSettings = {
  boatScale: 0,
  stowDirection: 1,
  batteryNominalVoltage: 0,
  arrivalMode: 2,
  autopilotMode: 0,
  autoProp: 0,
  audibleTones: 1,
  lightsBrightnessLevel: 1,
  directionalLight: 0,
  bowOffset: BowOffset.NOT_CALIBRATED,
  compassCalibration: CompassCalibration.NOT_CALIBRATED,
};

/** Which setting each order changes. */
const SETTERS: Record<string, keyof MotorSettings> = {
  setArrivalMode: 'arrivalMode',
  setAudibleTones: 'audibleTones',
  setAutoProp: 'autoProp',
  setAutopilotMode: 'autopilotMode',
  setBatteryNominalVoltage: 'batteryNominalVoltage',
  setBoatScale: 'boatScale',
  setDirectionalLight: 'directionalLight',
  setLightsBrightnessLevel: 'lightsBrightnessLevel',
  setStowDirection: 'stowDirection',
};

/**
 * Twelve entries for one peripheral, button1s and button1l up to button6s and button6l. A key that
 * is missing here cannot be programmed later.
 */
const unsetButtons = () =>
  Object.fromEntries(
    [1, 2, 3, 4, 5, 6].flatMap((button) => [
      [`button${button}s`, UNSET],
      [`button${button}l`, UNSET],
    ]),
  );

/** A newer trolling motor that lies in the water: what it says of itself, and what it makes of orders. */
export class MotorAboard {
  settings: MotorSettings = SETTINGS;
  /**
   * Replaced as a whole on a change and never altered in place, so a list handed out earlier stays
   * as it was.
   */
  peripherals: MotorPeripheral[];
  /** Of the motor head, in degrees. */
  private steering = 0;
  /**
   * Percent of the circle done in the latest compass calibration. It stays at its last value until
   * the next one begins.
   */
  private turned = 0;
  private turning: NodeJS.Timeout | undefined;
  private readonly listeners = new Set<() => void>();

  constructor(
    private readonly newPeripherals: readonly MotorPeripheral[],
    /** What its user does with it, and whether it can do what it is asked for. */
    private readonly details: UnitDetails,
  ) {
    this.peripherals = [...newPeripherals];
    this.reset();
  }

  /** Tells whenever its settings have changed. */
  watch(listener: () => void) {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  }

  /**
   * Merges into a new object, so the shared defaults are never written to. The listeners are
   * copied first, because one may stop watching while it is being told.
   */
  private change(settings: MotorSettings) {
    this.settings = { ...this.settings, ...settings };
    for (const listener of [...this.listeners]) listener();
  }

  /**
   * Brings back the default settings and unset buttons for each peripheral the motor came with.
   * The steering angle and the peripherals themselves are left alone.
   */
  private reset() {
    this.change({ ...SETTINGS, programmableDevices: this.newPeripherals.map(unsetButtons) });
  }

  /**
   * Built anew at each reading. Errors are a list in one text: "3,7" becomes [3, 7], and an empty
   * text gives no errors. The first battery status is the motor's own, followed by one for each
   * peripheral in order.
   */
  get system(): MotorSystem {
    const { mode, propMode, propRPM, cruise, errors } = this.details;
    return {
      mode: Number(mode),
      propMode: Number(propMode),
      propRPM: Number(propRPM),
      cruise: Number(cruise),
      steeringActual: this.steering,
      navigationPct: 0,
      percentComplete: this.turned,
      errorStatus: String(errors).split(',').filter(Boolean).map(Number),
      systemBatteryStatus: [
        SystemBatteryStatus.NORMAL,
        ...this.peripherals.map(({ status }) =>
          status === PeripheralStatus.CONNECTED
            ? SystemBatteryStatus.HALF
            : SystemBatteryStatus.NOT_AVAILABLE,
        ),
      ],
    };
  }

  get customData(): MotorCustomData {
    return { currentLatitude: 59.05, speedOverGround: Number(this.details.speed) };
  }

  /** The head is where it points ahead now, and tells how far that is from where it was mounted. */
  private async findBow() {
    this.change({ bowOffset: BowOffset.START_CALIBRATION });
    setTimeout(() => {
      // The angle is read when the time is up, so steering during the search still counts. A head
      // at 40 degrees gives an offset of 40, one at 120 gives an error.
      const isFound = this.details.calibrates && Math.abs(this.steering) <= 90;
      this.change({ bowOffset: isFound ? this.steering : BowOffset.CALIBRATION_ERROR });
    }, FINDING_BOW).unref();
  }

  /** It turns slowly through a full circle. */
  private turn() {
    // A second order starts the circle again. Without this the earlier timer would go on and both
    // would add to the same progress.
    clearInterval(this.turning);
    this.turned = 0;
    this.change({ compassCalibration: CompassCalibration.CALIBRATING });
    this.turning = setInterval(() => {
      this.turned = Math.min(100, this.turned + (100 * TURN_STEP) / TURN);
      // A motor that cannot calibrate gives up halfway, at the tenth step after 3 seconds.
      const isLost = !this.details.calibrates && this.turned >= 50;
      if (isLost || this.turned === 100) {
        clearInterval(this.turning);
        this.change({
          compassCalibration: isLost ? CompassCalibration.ERROR : CompassCalibration.CALIBRATED,
        });
      }
    }, TURN_STEP).unref();
  }

  /**
   * Slots count through the buttons in pairs: slot 0 is button1s, slot 1 is button1l and slot 5 is
   * button3l. The peripheral is a place in the list of programmable devices, from 0. An unknown
   * action, slot or peripheral throws before anything is changed.
   */
  private program(action: number, slot: number, peripheral: number) {
    const button = `button${Math.floor(slot / 2) + 1}${slot % 2 ? 'l' : 's'}`;
    const isKnown = Object.values<number>(ProgrammableButtonFunction).includes(action);
    const programmed = this.settings.programmableDevices?.[peripheral];
    if (!isKnown || programmed?.[button] === undefined) {
      throw new Error(`No ${button} that could do ${action}`);
    }
    this.change({
      programmableDevices: this.settings.programmableDevices?.map((buttons, index) =>
        index === peripheral ? { ...buttons, [button]: action } : buttons,
      ),
    });
  }

  /**
   * Finds the peripheral by its own index field, not by its place in the list. It stays in the
   * list as not assigned, and an index that nobody has changes nothing.
   */
  private forget(index: number) {
    this.peripherals = this.peripherals.map((peripheral) =>
      peripheral.index === index ? { ...peripheral, status: PeripheralStatus.NOT_ASSIGNED } : peripheral,
    );
    // No setting differs, but watchers have to be woken to report the peripherals again.
    this.change({});
  }

  /** Whether it has accepted an order, by the names of its maker. */
  order(operation: string, values: readonly number[]): boolean {
    // Values that were not sent become NaN, which matches no button or peripheral, so such an
    // order to program is refused.
    const [value = Number.NaN, slot = Number.NaN, peripheral = Number.NaN] = values;
    const setting = SETTERS[operation];
    if (setting) {
      this.change({ [setting]: value });
      return true;
    }
    switch (operation) {
      case 'setSteeringAngle':
        // The value is added to the present angle: 30 and then -10 leaves the head at 20.
        this.steering += value;
        return true;
      case 'setBowOffset':
        // Accepted at once. The outcome comes later as a change of settings.
        this.findBow();
        return true;
      case 'setCompassCalibration':
        this.turn();
        return true;
      case 'setProgrammableDevice':
        this.program(value, slot, peripheral);
        return true;
      case 'removePeripheral':
        this.forget(value);
        return true;
      case 'setRestoreDefaults':
        // 0 restores the whole motor, while a higher number forgets one peripheral, counted from
        // 1: 2 means index 1.
        if (value === 0) {
          for (const { index } of this.peripherals) this.forget(index);
          this.reset();
        } else {
          this.forget(value - 1);
        }
        return true;
      default:
        throw new Error(`The motors know no ${operation}`);
    }
  }
}
