import type { BluetoothListener, Peripheral } from '@/platform/bluetooth/bluetooth';
import { DEVICE_INFO } from '../motorServices';
import { PlayedMotor } from '../playedMotor';

/** A motor in the test's hand: like a real one, it is connected only when somebody has connected it. */
export class TestMotor extends PlayedMotor {
  /** Close enough to be heard. */
  isNear = true;

  constructor(serialNumber: string, id: string) {
    super();
    this.id = id;
    this.info[DEVICE_INFO.serialNumber] = serialNumber;
  }

  override async connected(_service: string): Promise<Peripheral[]> {
    return this.isUp ? [this] : [];
  }

  override scan(service: string, listener: BluetoothListener<Peripheral>) {
    return this.isNear ? super.scan(service, listener) : () => {};
  }

  override connect(id: string) {
    return this.isNear ? super.connect(id) : Promise.reject(new Error('out of range'));
  }
}
