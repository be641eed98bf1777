/*
 * Answers the calls an application makes to its motor module, with the motors of the simulated
 * boat behind it. A call returns or throws at once, while lists, states and progress come later as
 * events to those who listen. A motor has to be connected before it can be observed, ordered about
 * or given firmware, and losing the link ends its observations and any upload. The set of
 * connected motors is what these paths share.
 */
import { UpgradeResult, UpgradeState } from '../../../src/devices/link/motors/motorValues';
import type { MotorBridge, MotorEvent, MotorEvents } from '../../../src/platform/motorBridge/motorBridge';
import type { BoatNetwork } from '../network/boatNetwork';
import type { Unit } from '../network/unit';
import type { MotorAboard } from './motorAboard';
import { versionIn } from './motorFirmware';

/** Milliseconds that it takes to find and to connect a motor. */
const FINDING = 500;
const CONNECTING = 300;
/** From one report of how it is to the next. */
const REPORTING = 100;
/** Of new firmware: percent that come from one report to the next. */
const PACKET = 0.9;
/** Milliseconds after which a motor with new firmware restarts. */
const INSTALLING = 1000;

/**
 * Ties each event to its own kind of content, so that an event cannot be told with the content of
 * another.
 */
type Told = { [Event in MotorEvent]: { event: Event; told: MotorEvents[Event] } }[MotorEvent];

/**
 * Splits startObservingSettings into start and Settings, which is a key of the reports below.
 */
const OBSERVATION = /^(start|stop)Observing(.*)$/;
/** What is told of a motor while somebody wants to know it. */
const REPORTS: Record<string, (motor: MotorAboard) => Told[]> = {
  SystemState: ({ system }) => [{ event: 'onControlMessageChanged', told: system }],
  Settings: ({ settings }) => [{ event: 'onSettingsChanged', told: settings }],
  CustomDataMessages: ({ customData }) => [{ event: 'onCustomDataMessagesChanged', told: customData }],
  PeripheralsInformation: ({ peripherals }) =>
    peripherals.map((told) => ({ event: 'onPeripheralStatusChanged', told })),
};
/** The others are told when something of them changes. */
const FLOWING = ['SystemState', 'CustomDataMessages'];

/** Plays the module by which a phone reaches the newer trolling motors: those of the boat that are on. */
export class PlayedMotorBridge implements MotorBridge {
  private readonly listeners = new Set<(told: Told) => void>();
  private readonly connected = new Set<string>();
  /** What is reported of each motor, and how that ends. */
  private readonly observations = new Map<string, () => void>();

  constructor(private readonly boat: BoatNetwork) {}

  hear<Event extends MotorEvent>(event: Event, listener: (told: MotorEvents[Event]) => void) {
    // Everything told reaches every listener, so each is wrapped to let only its own event
    // through. The wrapper is also what gets removed.
    const own = (one: Told) => {
      if (one.event === event) listener(one.told as MotorEvents[Event]);
    };
    this.listeners.add(own);
    return () => {
      this.listeners.delete(own);
    };
  }

  /**
   * Even without a delay this waits for a timer, so an event never arrives before the call that
   * caused it has run. Whoever listens when the timer fires is told.
   */
  private tell(told: Told, after = 0) {
    setTimeout(() => {
      for (const listener of [...this.listeners]) listener(told);
    }, after);
  }

  /**
   * Looked up at each use, so a motor that is switched off is gone at once.
   */
  private get motors() {
    return this.boat.units.filter((unit) => unit.motor && !this.boat.stateOf(unit).isAway);
  }

  /** A motor is known to phones by an address of its own, which has nothing to do with networks. */
  private motorAt(address: unknown): Unit {
    const motor = this.motors.find(({ id }) => id === address);
    if (!motor) throw new Error(`${address} is out of range`);
    if (this.boat.stateOf(motor).isSilent) throw new Error(`${address} has rejected the command`);
    return motor;
  }

  /**
   * The set changes immediately and the event follows later. A motor may therefore be ordered
   * about before the application has heard that it is connected.
   */
  private link(deviceId: string, isConnected: boolean) {
    if (isConnected) {
      this.connected.add(deviceId);
    } else {
      this.connected.delete(deviceId);
      for (const key of [...this.observations.keys()]) {
        // The space ends the id, so dropping "motor1" leaves the observations of "motor10" alone.
        if (key.startsWith(`${deviceId} `)) this.unobserve(key);
      }
    }
    this.tell({ event: 'onDeviceConnectedStateChanged', told: { deviceId, isConnected } }, CONNECTING);
  }

  /** The link to a motor that was switched off drops. */
  look() {
    for (const id of [...this.connected]) {
      if (!this.motors.some((motor) => motor.id === id)) this.link(id, false);
    }
  }

  private unobserve(key: string) {
    this.observations.get(key)?.();
    this.observations.delete(key);
  }

  /**
   * Reports the present state once, then either at a steady pace or whenever the motor changes.
   */
  private observe(key: string, what: string, motor: MotorAboard) {
    const report = () => {
      for (const told of REPORTS[what]?.(motor) ?? []) this.tell(told);
    };
    // Starting twice would otherwise leave the first timer or watcher running with nothing left to
    // stop it.
    this.unobserve(key);
    report();
    if (FLOWING.includes(what)) {
      const timer = setInterval(report, REPORTING).unref();
      this.observations.set(key, () => clearInterval(timer));
    } else {
      this.observations.set(key, motor.watch(report));
    }
  }

  private tellUpgrade(state: number, uploadResult: number = UpgradeResult.UNKNOWN) {
    this.tell({ event: 'onUpgradeStateChanged', told: { state, uploadResult } });
  }

  /** Takes a while, in which the link may break, or the application end. Then the motor judges what has come. */
  private takeFirmware(unit: Unit, image: string) {
    let percent = 0;
    this.tellUpgrade(UpgradeState.START_UPDATE_PROCESS);
    this.tellUpgrade(UpgradeState.READY_FOR_DATA);
    const timer = setInterval(() => {
      // Without a link or a listener the upload just ends: no result is told and the motor keeps
      // its version.
      if (!this.connected.has(unit.id) || this.listeners.size === 0) {
        clearInterval(timer);
        return;
      }
      // 111 steps reach 99.9 and the next is capped at 100, so an upload takes 112 reports, about
      // 11 seconds. The cap also makes the comparison with exactly 100 below hold.
      percent = Math.min(100, percent + PACKET);
      this.tell({ event: 'onUpgradeProgressChanged', told: { percent: percent.toFixed(1) } });
      if (percent === 100) {
        clearInterval(timer);
        this.judgeFirmware(unit, Buffer.from(image, 'base64'));
      }
    }, REPORTING).unref();
  }

  private judgeFirmware(unit: Unit, image: Buffer) {
    const version = versionIn(image);
    const wanted = Number(unit.details?.upgradeResult);
    // A damaged image always fails. Only a whole one gets the result that the unit's details ask
    // for.
    const result = version ? wanted : UpgradeResult.FAILED_TO_VALIDATE_FILE;
    this.tellUpgrade(UpgradeState.FINISHED_WRITING_DATA);
    this.tellUpgrade(UpgradeState.RESULT_OF_UPDATE, result);
    if (version && result === UpgradeResult.RECEIVED_AND_VALIDATED_UPGRADE_FILE) {
      setTimeout(() => {
        // A motor may accept the firmware and still come back with its old version: it restarts
        // either way.
        if (unit.details?.installs) this.boat.change(unit.id, { version });
        this.boat.restart(unit);
      }, INSTALLING).unref();
    }
  }

  /**
   * These run before any check for a connection. Those that need a motor in reach look it up
   * themselves.
   */
  private readonly operations: Record<string, (address: unknown) => unknown> = {
    setup: () => true,
    isBluetoothOn: () => true,
    isBluetoothAuthorized: () => true,
    isLocationOn: () => true,
    isLocationAuthorized: () => true,
    scanForDevices: () => {
      const found = this.motors.map(({ id, details }) => ({
        deviceId: id,
        deviceName: String(details?.name),
      }));
      // The list is made when the scan starts, so a motor switched on during the wait is not in
      // it.
      this.tell({ event: 'onDeviceListChanged', told: found }, FINDING);
      return true;
    },
    stopScanning: () => true,
    retrieveConnectedPeripherals: () => {
      const held = [...this.connected].map((deviceId) => ({ deviceId }));
      this.tell({ event: 'onRetrieveDeviceListChanged', told: held }, FINDING);
      return true;
    },
    connect: (address) => {
      this.link(this.motorAt(address).id, true);
      return true;
    },
    // Does not look the motor up, so a link can also be ended when the motor is already gone or
    // silent.
    disconnect: (address) => {
      this.link(String(address), false);
      return true;
    },
    getSerialNumber: (address) => this.motorAt(address).details?.serialNumber,
    getSoftwareRevision: (address) => this.motorAt(address).details?.version,
    // The answer is only true. The peripherals themselves come as one event.
    getConnectedPeripherals: (address) => {
      this.tell({ event: 'onPeripheralsReceived', told: this.motorAt(address).motor?.peripherals ?? [] });
      return true;
    },
  };

  /**
   * Being async, it turns whatever is thrown on the way into a rejected promise.
   */
  async call(operation: string, address?: unknown, ...values: unknown[]) {
    const run = this.operations[operation];
    if (run) {
      return run(address);
    }
    // Checked before the connection, so a motor out of range says so even when it was never
    // connected.
    const unit = this.motorAt(address);
    const { id, motor } = unit;
    if (!motor || !this.connected.has(id)) throw new Error(`${address} is not connected`);
    if (operation === 'getUpgradeState') {
      this.tellUpgrade(UpgradeState.IDLE);
      return true;
    }
    if (operation === 'writeUpgrade') {
      this.takeFirmware(unit, String(values[0]));
      return true;
    }
    const [, order, what] = OBSERVATION.exec(operation) ?? [];
    if (what) {
      const key = `${id} ${what}`;
      if (order === 'start') this.observe(key, what, motor);
      else this.unobserve(key);
      return true;
    }
    // Anything else is an order for the motor, which throws on a name it does not know.
    return motor.order(operation, values.map(Number));
  }
}
