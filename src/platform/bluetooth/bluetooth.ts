export const BluetoothState = {
  Unknown: 'Unknown',
  Resetting: 'Resetting',
  /** The device has none. */
  Unsupported: 'Unsupported',
  /** The application may not use it. */
  Unauthorized: 'Unauthorized',
  PoweredOff: 'PoweredOff',
  PoweredOn: 'PoweredOn',
} as const;
export type BluetoothState = (typeof BluetoothState)[keyof typeof BluetoothState];

export interface Peripheral {
  /** How this phone names it. Others may name it in another way. */
  id: string;
  name?: string | undefined;
}

/** Where a value stands on a peripheral. */
export interface Characteristic {
  service: string;
  characteristic: string;
}

export interface BluetoothListener<Value> {
  onValue: (value: Value) => void;
  onError: (error: unknown) => void;
}

/** Speaks to peripherals near the phone by Bluetooth Low Energy. Whatever listens gives back how to end it. */
export interface Bluetooth {
  state(): Promise<BluetoothState>;
  /** Tells the state now, and at each change. */
  watchState(listener: BluetoothListener<BluetoothState>): () => void;
  /** Finds those that offer the service. */
  scan(service: string, listener: BluetoothListener<Peripheral>): () => void;
  /** Those that offer the service and are connected to the phone already, whoever has connected them. */
  connected(service: string): Promise<Peripheral[]>;
  /** Succeeds also when it is connected already. */
  connect(id: string): Promise<Peripheral>;
  isConnected(id: string): Promise<boolean>;
  disconnect(id: string): Promise<void>;
  /** Hears when it is connected no more, and why, if the system tells. */
  onDisconnect(id: string, listener: (error?: unknown) => void): () => void;
  /** For much data: it costs both sides energy. */
  hurry(id: string): Promise<void>;
  read(id: string, from: Characteristic): Promise<Uint8Array>;
  /** Fulfilled when the peripheral has acknowledged it. */
  write(id: string, to: Characteristic, value: Uint8Array): Promise<void>;
  /** Fulfilled when the value is on its way. */
  writeUnacknowledged(id: string, to: Characteristic, value: Uint8Array): Promise<void>;
  /** Hears each new value. The end of the connection is an error. */
  monitor(id: string, at: Characteristic, listener: BluetoothListener<Uint8Array>): () => void;
}
