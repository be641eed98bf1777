import type { MotorEvent } from '../motorBridge/motorBridge';
import type { NearbyService, OfferedService, ServiceType } from '../nearbyServices/nearbyServices';
import type { TcpTarget } from '../tcp/tcp';
import type { WatchFact } from '../watchLink/watchLink';
import type { WifiAccess } from '../wifi/wifi';

/** The Wi-Fi that a phone has joined. */
export interface JoinedNetwork {
  name: string;
  address: string;
  subnetMask: string;
}

/** What a page asks of the simulated boat. Each wish has a channel of its own, on one websocket for all of them. */
export type RelayWish =
  | ({ wish: 'tcp' } & TcpTarget)
  | { wish: 'datagrams'; address: string; port: number }
  | { wish: 'browse'; type: ServiceType }
  | { wish: 'publish'; service: OfferedService }
  /** Tells now and at each change which one that is. */
  | { wish: 'wifi' }
  | { wish: 'joinWifi'; network: WifiAccess }
  | { wish: 'leaveWifi'; name: string }
  /** Asks the module of the trolling motors' maker. */
  | { wish: 'callMotors'; operation: string; values: unknown[] }
  | { wish: 'hearMotors'; name: MotorEvent }
  | { wish: 'askWatch' | 'hearWatch'; fact: WatchFact }
  | { wish: 'sendToWatch' | 'leaveForWatch'; message: object };

/** What it hears there. Bytes come, and go, as binary messages of their own. */
export type RelayEvent =
  | { event: 'open' }
  | { event: 'end'; error?: string }
  | { event: 'found' | 'removed'; name: string }
  | { event: 'resolved'; service: NearbyService }
  | { event: 'wifi'; joined: JoinedNetwork | null }
  /** What a trolling motor or the watch says. */
  | { event: 'told'; told: unknown };

export type FromPage = { channel: number } & (RelayWish | { wish: 'close' });
export type ToPage = { channel: number } & RelayEvent;

const HEADER = 4;

/** Bytes behind the number of their channel. */
export const packed = (channel: number, bytes: Uint8Array) => {
  const message = new Uint8Array(HEADER + bytes.length);
  new DataView(message.buffer).setUint32(0, channel);
  message.set(bytes, HEADER);
  return message;
};

export const unpacked = (message: Uint8Array) => ({
  channel: new DataView(message.buffer, message.byteOffset).getUint32(0),
  bytes: message.subarray(HEADER),
});
