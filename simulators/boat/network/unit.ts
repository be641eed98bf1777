import type { Duplex } from 'node:stream';
import type { OfferedService } from '../../../src/platform/nearbyServices/nearbyServices';
import type { WifiAccess } from '../../../src/platform/wifi/wifi';
import type { ChartStore } from '../chartplotters';
import type { MotorAboard } from '../motors/motorAboard';
import type { Helm } from '../units/helm';

/** What answers at a port of a unit. `ports.ts` makes those for web services and websockets, `ftpPorts.ts` a drive. */
export interface Port {
  /** Gets each new connection, bytes both ways, as a server gets it from its network. */
  serve(connection: Duplex): void;
  /** Of a secure port: what the unit proves itself by, as base64. Phones that trust another one don't get in. */
  certificate?: string;
}

/** What a unit tells everybody on its network, unasked and again and again, by a datagram to a group. */
export interface Announcement {
  group: string;
  port: number;
  /** Milliseconds from one to the next. */
  every: number;
  /** Goes out with one byte for each character. */
  text(): string;
}

/** What its user finds in its menus. Orders can change it; an empty text stands for nothing, or nobody. */
export type UnitDetails = Record<string, string | number | boolean>;

/** What the application on a watch does with a message. */
interface WatchAboard {
  /** Gives its reply. */
  take(message: object): object;
  /** It reads the last one that was left for it when it runs again. */
  leave(message: object): void;
}

/**
 * A device of the boat that phones reach over Wi-Fi. The network reads it anew each time: a unit that has got another name or
 * version is that from then on.
 */
export interface Unit {
  /** By which orders name it, such as "helm". No two have the same. */
  readonly id: string;
  /** From 127.0.0.2 to 127.0.0.199, on the boat's Wi-Fi and on its own alike. It means something on this boat only. */
  readonly address: string;
  readonly ports: Readonly<Partial<Record<number, Port>>>;
  readonly announcements?: readonly Announcement[];
  /** What it offers by multicast DNS. */
  readonly services?: readonly OfferedService[];
  /** The Wi-Fi that it can open, in place of joining the boat's. */
  readonly hotspot?: WifiAccess;
  readonly details?: UnitDetails;
  /** The text of the QR code that it shows, or that is stuck to it. */
  readonly code?: string;
  /** Where its user changes the waypoints, routes and tracks that it keeps. */
  readonly helm?: Helm;
  /** Where it keeps areas of the chart that phones copy to it. */
  readonly charts?: ChartStore;
  /** Phones reach it by Bluetooth, through the module of its maker. */
  readonly motor?: MotorAboard;
  /** Phones that it is paired with reach it by their systems. */
  readonly watch?: WatchAboard;
  /** A phone offers something on its network, and can be connected to for it. */
  onService?(service: OfferedService, connect: () => Duplex): void;
  /** It is on again, and has forgotten what it keeps only while it runs. */
  start?(): void;
}
