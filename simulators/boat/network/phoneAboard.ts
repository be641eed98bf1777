import type { Duplex } from 'node:stream';
import type { JoinedNetwork } from '../../../src/platform/boatRelay/relayMessages';
import type { Datagrams } from '../../../src/platform/datagrams/datagrams';
import type {
  NearbyServices,
  OfferedService,
  ServiceListener,
} from '../../../src/platform/nearbyServices/nearbyServices';
import type { ListenTcp } from '../../../src/platform/tcp/listenTcp';
import type { ConnectTcp } from '../../../src/platform/tcp/tcp';
import type { Wifi, WifiAccess } from '../../../src/platform/wifi/wifi';
import { PlayedMotorBridge } from '../motors/playedMotorBridge';
import { PlayedWatchLink } from '../watch/playedWatchLink';
import type { BoatNetwork } from './boatNetwork';
import { BOAT_WIFI } from './boatWifi';

/** Milliseconds between two looks at who offers a service. */
const LOOK = 500;

const sendBy = (line: Duplex, bytes: Uint8Array) =>
  new Promise<void>((resolve, reject) => {
    // Of what nobody takes any more, a line tells nothing.
    const lose = () => reject(new Error('The connection broke'));
    line.once('close', lose);
    line.write(bytes, (error) => {
      line.off('close', lose);
      if (error) reject(error);
      else resolve();
    });
  });

/** A phone on one of the boat's networks, or on none. It does there what the application asks of a real one. */
export class PhoneAboard {
  joined: string | undefined = BOAT_WIFI.name;
  /** Pages that are this phone. One that is loaded anew overlaps with the one before. */
  pages = 0;
  readonly motorBridge: PlayedMotorBridge;
  readonly watchLink: PlayedWatchLink;
  readonly published = new Set<OfferedService>();
  /** What happens to those who connect to the phone there. */
  readonly openPorts = new Map<number, (line: Duplex, client: string) => void>();
  private readonly watchers = new Set<(joined: JoinedNetwork | null) => void>();

  constructor(
    private readonly boat: BoatNetwork,
    readonly ownAddress: string,
  ) {
    this.motorBridge = new PlayedMotorBridge(boat);
    this.watchLink = new PlayedWatchLink(boat);
  }

  get network(): JoinedNetwork | null {
    const name = this.joined;
    return name === undefined ? null : { name, address: this.ownAddress, subnetMask: '255.255.255.0' };
  }

  /** Tells now, and whenever the phone has joined or left a Wi-Fi. */
  watch(watcher: (joined: JoinedNetwork | null) => void) {
    this.watchers.add(watcher);
    watcher(this.network);
    return () => {
      this.watchers.delete(watcher);
    };
  }

  private move(wifi: string | undefined) {
    if (wifi !== this.joined) {
      this.joined = wifi;
      this.boat.cutLines();
      for (const watcher of [...this.watchers]) watcher(this.network);
    }
  }

  /** A Wi-Fi that is gone is left, and the phone goes back to the boat's. A motor that is gone is connected no more. */
  look() {
    this.motorBridge.look();
    this.watchLink.look();
    if (this.joined !== undefined && !this.boat.wifis.some(({ name }) => name === this.joined)) {
      this.move(BOAT_WIFI.name);
    }
  }

  readonly wifi: Wifi = {
    currentName: async () => {
      if (this.joined === undefined) throw new Error('The phone has joined no Wi-Fi');
      return this.joined;
    },
    address: async () => this.network?.address,
    subnet: async () => this.network ?? undefined,
    join: async ({ name, passphrase }: WifiAccess) => {
      const wifi = this.boat.wifis.find((known) => known.name === name);
      if (wifi?.passphrase !== passphrase) {
        throw new Error(wifi ? 'The passphrase is wrong' : `${name} is out of range`);
      }
      this.move(name);
    },
    leave: async (name) => {
      if (name === this.joined) this.move(name === BOAT_WIFI.name ? undefined : BOAT_WIFI.name);
    },
    forget: async () => true,
    switchOn: async () => {},
    lead: async () => {},
  };

  readonly connectTcp: ConnectTcp = (target, { onOpen, onBytes, onEnd }) => {
    const connecting = this.boat.connect(this, target);
    let isClosed = false;
    const end = (error?: Error) => {
      if (!isClosed) {
        isClosed = true;
        onEnd(error);
      }
    };
    connecting.then((line) => {
      if (isClosed) {
        line.destroy();
        return;
      }
      line.on('data', (bytes: Buffer) => !isClosed && onBytes(new Uint8Array(bytes)));
      line.on('end', () => end());
      line.on('error', end);
      line.on('close', () => end(new Error('The connection broke')));
      onOpen();
    }, end);
    return {
      send: async (bytes) => sendBy(await connecting, bytes),
      close() {
        isClosed = true;
        // What was sent still arrives.
        connecting.then(
          (line) => line.end(() => line.destroy()),
          () => {},
        );
      },
    };
  };

  readonly listenTcp: ListenTcp = async (onConnection) => {
    const port = 50_000 + this.openPorts.size;
    const lines = new Set<Duplex>();
    this.openPorts.set(port, (line, client) => {
      lines.add(line);
      const connection = { send: (bytes: Uint8Array) => sendBy(line, bytes), close: () => void line.end() };
      const visitor = onConnection(connection, client);
      line.on('data', (bytes: Buffer) => visitor.onBytes(new Uint8Array(bytes)));
      line.on('end', () => visitor.onEnd());
      line.on('error', (error) => visitor.onEnd(error));
    });
    return {
      port,
      close: () => {
        this.openPorts.delete(port);
        for (const line of lines) line.destroy();
      },
    };
  };

  readonly datagrams: Datagrams = {
    hearsGroups: true,
    hear: ({ address, port }, { onBytes }) => {
      const timers = this.boat.units.flatMap((unit) =>
        (unit.announcements ?? [])
          .filter((announcement) => announcement.group === address && announcement.port === port)
          .map(({ every, text }) =>
            setInterval(() => {
              if (this.boat.unitsOn(this.joined).includes(unit) && !this.boat.stateOf(unit).isSilent) {
                onBytes(new Uint8Array(Buffer.from(text(), 'latin1')));
              }
            }, every),
          ),
      );
      return () => timers.forEach(clearInterval);
    },
  };

  readonly nearbyServices: NearbyServices = {
    browse: (type, listener: ServiceListener) => {
      const known = new Map<string, string>();
      const look = () => {
        const services = this.boat.servicesFor(this, type);
        for (const service of services) {
          const details = JSON.stringify(service);
          if (!known.has(service.name)) listener.onFound(service.name);
          if (known.get(service.name) !== details) listener.onResolved(service);
          known.set(service.name, details);
        }
        for (const name of [...known.keys()]) {
          if (!services.some((service) => service.name === name)) {
            known.delete(name);
            listener.onRemoved(name);
          }
        }
      };
      const timer = setInterval(look, LOOK);
      return () => clearInterval(timer);
    },
    publish: async (service) => {
      this.published.add(service);
      this.boat.tellOfService(this, service);
      return async () => {
        this.published.delete(service);
      };
    },
  };
}
