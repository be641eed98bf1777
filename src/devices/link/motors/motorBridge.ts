import { platform } from '@/platform';
import type { MotorEvent, MotorEvents } from '@/platform/motorBridge/motorBridge';

type OnError = (error: Error) => void;

const call = (operation: string, values: readonly unknown[]) => {
  const { motorBridge } = platform();
  if (!motorBridge) {
    throw new Error(
      "The package of the trolling motors' maker is not linked. Install it, and build the application anew.",
    );
  }
  return motorBridge.call(operation, ...values);
};

/** It never fails: whoever calls it gets `failed`, and hears by `onError` what was wrong. */
const operation =
  <Values extends (string | object)[], Result>(
    name: string,
    read: (answer: unknown) => Result,
    failed: Result,
  ) =>
  async (values: Values, onError?: OnError): Promise<Result> => {
    try {
      return read(await call(name, values));
    } catch (error) {
      onError?.(error instanceof Error ? error : new Error(String(error)));
      return failed;
    }
  };

const order = <Values extends (string | object)[] = []>(name: string) =>
  operation<Values, boolean>(name, Boolean, false);
const text = (name: string) =>
  operation<[address: string], string | undefined>(
    name,
    (answer) => (typeof answer === 'string' ? answer : undefined),
    undefined,
  );

interface SetUp {
  /** Seconds. */
  scanTimeoutSeconds: number;
  connectTimeoutSeconds: number;
  commandTimeoutSeconds: number;
  connectRetryCount: number;
  supportedClients: string[];
}

/** What the module of the newer motors' maker does for us. A motor is named by its address on this phone. */
export const bridge = {
  setup: order<[SetUp]>('setup'),
  isBluetoothOn: order('isBluetoothOn'),
  isBluetoothAuthorized: order('isBluetoothAuthorized'),
  isLocationOn: order('isLocationOn'),
  isLocationAuthorized: order('isLocationAuthorized'),
  /** "onDeviceListChanged" tells who was found. */
  scan: order('scanForDevices'),
  /** "onRetrieveDeviceListChanged" tells whom the phone's system holds connected. */
  retrieve: order('retrieveConnectedPeripherals'),
  /** "onDeviceConnectedStateChanged" tells when it is done. */
  connect: order<[address: string]>('connect'),
  disconnect: order<[address: string]>('disconnect'),
  getSerialNumber: text('getSerialNumber'),
  getSoftwareRevision: text('getSoftwareRevision'),
  startObservingPeripheralsInformation: order<[address: string]>('startObservingPeripheralsInformation'),
  /** "onPeripheralsReceived" tells them. */
  getConnectedPeripherals: order<[address: string]>('getConnectedPeripherals'),
};

/** The one that can fail. */
export const stopScanning = async () => call('stopScanning', []);

/** Where there is no module, nothing is ever told. */
export const hear = <Event extends MotorEvent>(event: Event, listener: (told: MotorEvents[Event]) => void) =>
  platform().motorBridge?.hear(event, listener) ?? (() => {});
