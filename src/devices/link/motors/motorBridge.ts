import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import type { MotorEvent, MotorEvents } from '@/platform/motorBridge/motorBridge';

type OnError = (error: Error) => void;
type Value = string | number | object;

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
  <Values extends Value[], Result>(name: string, read: (answer: unknown) => Result, failed: Result) =>
  async (values: Values, onError?: OnError): Promise<Result> => {
    try {
      return read(await call(name, values));
    } catch (error) {
      onError?.(error instanceof Error ? error : new Error(String(error)));
      return failed;
    }
  };

const order = <Values extends Value[] = []>(name: string) => operation<Values, boolean>(name, Boolean, false);
/** With whether the motor has accepted it. What it then says of itself tells what came of it. */
const setting = (name: string) => order<[address: string, value: number]>(name);
const ofMotor = (name: string) => order<[address: string]>(name);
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

/** Whether a call went through. Only of settings the module answers that, too. */
export const succeeds = async (run: (onError: OnError) => Promise<unknown>) => {
  const errors: Error[] = [];
  await run((error) => errors.push(error));
  return errors.length === 0;
};

const askForPeripherals = ofMotor('getConnectedPeripherals');
const questions = perRun(() => createTurns());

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
  connect: ofMotor('connect'),
  disconnect: ofMotor('disconnect'),
  getSerialNumber: text('getSerialNumber'),
  getSoftwareRevision: text('getSoftwareRevision'),
  /** "onPeripheralStatusChanged" tells each that changes. */
  startObservingPeripheralsInformation: ofMotor('startObservingPeripheralsInformation'),
  stopObservingPeripheralsInformation: ofMotor('stopObservingPeripheralsInformation'),
  /** "onControlMessageChanged" */
  startObservingSystemState: ofMotor('startObservingSystemState'),
  stopObservingSystemState: ofMotor('stopObservingSystemState'),
  /** "onSettingsChanged" */
  startObservingSettings: ofMotor('startObservingSettings'),
  stopObservingSettings: ofMotor('stopObservingSettings'),
  /** "onCustomDataMessagesChanged" */
  startObservingCustomDataMessages: ofMotor('startObservingCustomDataMessages'),
  stopObservingCustomDataMessages: ofMotor('stopObservingCustomDataMessages'),
  /** "onPeripheralsReceived" tells them, but not whose they are: the last motor that is asked has to answer last. */
  getConnectedPeripherals: (...question: Parameters<typeof askForPeripherals>) =>
    questions()(() => askForPeripherals(...question)),
  removePeripheral: order<[address: string, index: number]>('removePeripheral'),
  setArrivalMode: setting('setArrivalMode'),
  setAudibleTones: setting('setAudibleTones'),
  setAutoProp: setting('setAutoProp'),
  setAutopilotMode: setting('setAutopilotMode'),
  setBatteryNominalVoltage: setting('setBatteryNominalVoltage'),
  setBoatScale: setting('setBoatScale'),
  setDirectionalLight: setting('setDirectionalLight'),
  setLightsBrightnessLevel: setting('setLightsBrightnessLevel'),
  setStowDirection: setting('setStowDirection'),
  /** 0 resets the motor, k + 1 its peripheral k. */
  setRestoreDefaults: setting('setRestoreDefaults'),
  setCompassCalibration: setting('setCompassCalibration'),
  setBowOffset: setting('setBowOffset'),
  /** Turns the motor head by a step, to the left below 0. */
  setSteeringAngle: setting('setSteeringAngle'),
  /** The slots of a button that is pressed shortly and long are neighbours, from 0. */
  setProgrammableDevice:
    order<[address: string, action: number, slot: number, peripheral: number]>('setProgrammableDevice'),
  /** "onUpgradeStateChanged" tells it. */
  getUpgradeState: ofMotor('getUpgradeState'),
  /** "onUpgradeProgressChanged" and "onUpgradeStateChanged" tell what becomes of the image, which is base64. */
  writeUpgrade: order<[address: string, image: string, parameter: number]>('writeUpgrade'),
};

/** The one that can fail. */
export const stopScanning = async () => call('stopScanning', []);

/** Where there is no module, nothing is ever told. */
export const hear = <Event extends MotorEvent>(event: Event, listener: (told: MotorEvents[Event]) => void) =>
  platform().motorBridge?.hear(event, listener) ?? (() => {});
