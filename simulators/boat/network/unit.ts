import type { Duplex } from 'node:stream';

/** What answers at a port of a unit. `ports.ts` makes those for web services, websockets and files. */
export interface Port {
  /** Gets each new connection, bytes both ways, as a server gets it from its network. */
  serve(connection: Duplex): void;
  /** Of a port that speaks TLS: what the unit proves itself by, in PEM. Phones that trust another one don't get in. */
  certificate?: string;
}

/** What a unit tells everybody on its network, unasked and again and again, by a datagram to a group. */
export interface Announcement {
  group: string;
  port: number;
  /** Milliseconds from one to the next. */
  every: number;
  text(): string;
}

/** What a unit offers by multicast DNS. */
export interface OfferedService {
  /** Without underscores, such as "zorvikdevice". All are services over TCP. */
  type: string;
  name: string;
  port: number;
  texts: Record<string, string>;
}

/**
 * A device of the boat that phones reach over Wi-Fi. The boat's network asks it anew each time: a unit that has got another
 * name or version is that from then on.
 */
export interface Unit {
  /** By which orders name it, such as "helm". It has no other unit's. */
  readonly id: string;
  /** From 127.0.0.2 to 127.0.0.199, on the boat's Wi-Fi and on its own alike. It means something on this boat only. */
  readonly address: string;
  readonly ports: Readonly<Partial<Record<number, Port>>>;
  readonly announcements?: readonly Announcement[];
  readonly services?: readonly OfferedService[];
  /** The Wi-Fi that it can open, in place of joining the boat's. */
  readonly hotspot?: WifiNetwork;
}

export interface WifiNetwork {
  name: string;
  passphrase: string;
}
