import {
  type Bluetooth,
  type BluetoothListener,
  BluetoothState,
  type Characteristic,
  type Peripheral,
} from '@/platform/bluetooth/bluetooth';
import { DEVICE_INFO } from '../motorServices';
import { PlayedMotor } from '../playedMotor';

/** Bit by bit, as small processors do it. */
const crcOf = (bytes: readonly number[]) => {
  let crc = 0xffff;
  for (const byte of bytes) {
    crc ^= byte << 8;
    for (let bit = 0; bit < 8; bit += 1) crc = ((crc << 1) ^ (crc & 0x8000 ? 0x1021 : 0)) & 0xffff;
  }
  return crc;
};

/** A motor in the test's hand: like a real one, it is connected only when somebody has connected it, and looks at what it gets. */
export class TestMotor extends PlayedMotor {
  /** Close enough to be heard. */
  isNear = true;
  /** Whether it takes an image that has come whole. */
  acceptsFirmware = true;
  /** What was written to it, and when. */
  readonly heard: { time: number; bytes: number[] }[] = [];

  constructor(serialNumber: string, id: string) {
    super();
    this.id = id;
    this.info[DEVICE_INFO.serialNumber] = serialNumber;
  }

  /** The phone's Bluetooth, as its user has left it. */
  private adapter: BluetoothState = BluetoothState.PoweredOn;
  private readonly watchers = new Set<(state: BluetoothState) => void>();

  switchTo(state: BluetoothState) {
    this.adapter = state;
    for (const watcher of this.watchers) watcher(state);
  }

  override async state() {
    return this.adapter;
  }

  override watchState({ onValue }: BluetoothListener<BluetoothState>) {
    this.watchers.add(onValue);
    onValue(this.adapter);
    return () => {
      this.watchers.delete(onValue);
    };
  }

  override async connected(_service: string): Promise<Peripheral[]> {
    return this.isUp ? [this] : [];
  }

  override scan(service: string, listener: BluetoothListener<Peripheral>) {
    return this.isNear ? super.scan(service, listener) : () => {};
  }

  /** To be looked at anew is too much for one that takes an image. */
  override async connect(id: string) {
    if (this.isUp && this.received.length < this.announced.size) this.drop();
    if (!this.isNear) throw new Error('out of range');
    if (this.adapter !== BluetoothState.PoweredOn) throw new Error(`Could not find peripheral ${id}`);
    return super.connect(id);
  }

  override monitor(id: string, at: Characteristic, listener: BluetoothListener<Uint8Array>) {
    if (this.isUp) return super.monitor(id, at, listener);
    listener.onError(new Error('not connected'));
    return () => {};
  }

  private take(value: Uint8Array) {
    if (!this.isUp) throw new Error('not connected');
    this.heard.push({ time: Date.now(), bytes: [...value] });
  }

  override async write(id: string, to: Characteristic, value: Uint8Array) {
    this.take(value);
    await super.write(id, to, value);
  }

  override async writeUnacknowledged(id: string, to: Characteristic, value: Uint8Array) {
    this.take(value);
    await super.writeUnacknowledged(id, to, value);
  }

  protected override judge(): ReturnType<PlayedMotor['judge']> {
    const checksum = crcOf(this.received);
    const isWhole = checksum === this.announced.checksum && this.received.length === this.announced.size;
    return [Number(isWhole), Number(isWhole && this.acceptsFirmware), checksum];
  }
}

/** The Bluetooth of a phone that has several motors near. Each is asked by its address, and the first one for all else. */
export const bluetoothNear = (first: TestMotor, ...others: TestMotor[]): Bluetooth => {
  const at = (id: string) => others.find((motor) => motor.id === id) ?? first;
  return {
    state: () => first.state(),
    watchState: (listener) => first.watchState(listener),
    scan: (service, listener) => first.scan(service, listener),
    connected: (service) => first.connected(service),
    connect: (id) => at(id).connect(id),
    isConnected: (id) => at(id).isConnected(id),
    disconnect: (id) => at(id).disconnect(id),
    onDisconnect: (id, listener) => at(id).onDisconnect(id, listener),
    hurry: (id) => at(id).hurry(id),
    read: (id, from) => at(id).read(id, from),
    write: (id, to, value) => at(id).write(id, to, value),
    writeUnacknowledged: (id, to, value) => at(id).writeUnacknowledged(id, to, value),
    monitor: (id, from, listener) => at(id).monitor(id, from, listener),
  };
};
