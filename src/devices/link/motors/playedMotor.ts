import { delay } from '@/measures/time';
import {
  type Bluetooth,
  type BluetoothListener,
  BluetoothState,
  type Characteristic,
  type Peripheral,
} from '@/platform/bluetooth/bluetooth';
import { DEVICE_INFO, UPGRADE } from './motorServices';

/** Milliseconds that it takes to find and to connect a motor, also one that has just got new firmware. */
const FINDING = 100;
const CONNECTING = 50;
const RESTARTING = 10_000;
/** Before the verdict on an image, and from there to the restart. */
const THINKING = 1000;

const encode = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0));

const demand = ({ characteristic }: Characteristic, expected: string) => {
  if (characteristic !== expected) throw new Error(`unexpected UUID ${characteristic} != ${expected}`);
};

/** An older trolling motor and the phone's Bluetooth, where there is neither. */
export class PlayedMotor implements Bluetooth {
  id = 'MockTrollingMotorId';
  name = 'MockTrollingMotor';
  readonly info: Record<string, string> = {
    [DEVICE_INFO.manufacturerName]: 'Pellar',
    [DEVICE_INFO.softwareRevision]: '0.0.9.0',
    [DEVICE_INFO.serialNumber]: '1815000042',
    [DEVICE_INFO.modelNumber]: 'TrollingMotor',
  };
  protected isUp = false;
  protected readonly announced = { checksum: 0, size: 0 };
  protected received: number[] = [];
  private connecting = CONNECTING;
  private isHeld = false;
  private hearVerdict: ((verdict: Uint8Array) => void) | undefined;
  private readonly disconnectListeners = new Set<(error?: unknown) => void>();

  private check(id: string) {
    if (id !== this.id) throw new Error(`unknown id ${id}`);
  }

  /** The first three bytes of an answer are the same whatever came: it finds nothing wrong. */
  protected judge(): [isChecksumOK: number, isFirmwareValid: number, checksum: number] {
    return [1, 1, this.announced.checksum];
  }

  private async finish() {
    await delay(THINKING);
    const [isChecksumOK, isFirmwareValid, checksum] = this.judge();
    this.tell(Uint8Array.of(isChecksumOK, isFirmwareValid, checksum & 0xff, checksum >> 8));
    if (isChecksumOK && isFirmwareValid) {
      await delay(THINKING);
      this.restart();
    }
  }

  tell(verdict: Uint8Array) {
    this.hearVerdict?.(verdict);
  }

  drop(error?: unknown) {
    this.isUp = false;
    for (const listener of [...this.disconnectListeners]) listener(error);
  }

  /** The new firmware says in its first bytes which version it is. */
  private restart() {
    const letters = this.received.slice(12, 31).filter((byte) => byte > 0 && byte < 128);
    this.info[DEVICE_INFO.softwareRevision] = String.fromCharCode(...letters);
    this.connecting = RESTARTING;
    this.drop();
  }

  async state(): Promise<BluetoothState> {
    return BluetoothState.PoweredOn;
  }

  watchState({ onValue }: BluetoothListener<BluetoothState>) {
    onValue(BluetoothState.PoweredOn);
    return () => {};
  }

  scan(_service: string, { onValue }: BluetoothListener<Peripheral>) {
    const timer = setTimeout(() => onValue({ id: this.id, name: this.name }), FINDING);
    return () => clearTimeout(timer);
  }

  /** Every other time, so that both ways to a motor can be tried. */
  async connected(_service: string): Promise<Peripheral[]> {
    this.isHeld = !this.isHeld;
    return this.isHeld ? [{ id: this.id, name: this.name }] : [];
  }

  async connect(id: string): Promise<Peripheral> {
    this.check(id);
    await delay(this.connecting);
    this.connecting = CONNECTING;
    this.isUp = true;
    return { id, name: this.name };
  }

  async isConnected(id: string) {
    return id === this.id && this.isUp;
  }

  async disconnect(id: string) {
    this.check(id);
    this.drop();
  }

  onDisconnect(_id: string, listener: (error?: unknown) => void) {
    this.disconnectListeners.add(listener);
    return () => {
      this.disconnectListeners.delete(listener);
    };
  }

  async hurry(_id: string) {}

  async read(id: string, { characteristic }: Characteristic) {
    this.check(id);
    const text = this.info[characteristic];
    if (text === undefined) throw new Error('Unsupported');
    return encode(text);
  }

  async write(id: string, to: Characteristic, value: Uint8Array) {
    this.check(id);
    demand(to, UPGRADE.controlPoint);
    const fields = new DataView(value.buffer, value.byteOffset);
    this.announced.checksum = fields.getUint16(0, true);
    this.announced.size = fields.getUint32(2, true);
    this.received = [];
  }

  async writeUnacknowledged(id: string, to: Characteristic, value: Uint8Array) {
    this.check(id);
    demand(to, UPGRADE.dataPoint);
    this.received.push(...value);
    if (this.received.length >= this.announced.size) this.finish();
  }

  monitor(id: string, at: Characteristic, { onValue }: BluetoothListener<Uint8Array>) {
    this.check(id);
    demand(at, UPGRADE.statePoint);
    this.hearVerdict = onValue;
    return () => {
      this.hearVerdict = undefined;
    };
  }
}
