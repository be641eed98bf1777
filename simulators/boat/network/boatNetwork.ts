import { type Duplex, duplexPair } from 'node:stream';
import type { NearbyService, OfferedService } from '../../../src/platform/nearbyServices/nearbyServices';
import type { TcpTarget } from '../../../src/platform/tcp/tcp';
import type { WifiAccess } from '../../../src/platform/wifi/wifi';
import { BOAT_WIFI } from './boatWifi';
import { PhoneAboard } from './phoneAboard';
import { type Trouble, troubledLine } from './troubledLine';
import type { Unit, UnitDetails } from './unit';

/** What can be wrong with a unit, apart from what it says. */
interface UnitState extends Trouble {
  /** Switched off, or out of range. */
  isAway: boolean;
  /** It has opened a Wi-Fi of its own, and left the boat's. */
  hasHotspot: boolean;
}

export const WELL: UnitState = {
  isAway: false,
  hasHotspot: false,
  isSilent: false,
  delay: 0,
  breaksOff: false,
};

/** Milliseconds until a phone is told that nobody has answered. */
const NOBODY = 3000;
/** Milliseconds that a unit needs to start again. */
const RESTART = 10_000;

/** The boat's Wi-Fi and the hotspots of its units, with all who are on them. */
export class BoatNetwork {
  readonly units: Unit[] = [];
  private readonly states = new Map<string, UnitState>();
  private readonly phones = new Map<string, PhoneAboard>();
  private readonly lines = new Set<{ phone: PhoneAboard; unit: Unit; end: Duplex }>();

  add(...units: Unit[]) {
    this.units.push(...units);
  }

  stateOf = ({ id }: Pick<Unit, 'id'>): UnitState => this.states.get(id) ?? WELL;

  /** Makes trouble for a unit, ends it, lets it open its own Wi-Fi, or changes what it says of itself. */
  change(id: string, wanted: Partial<UnitState> | UnitDetails) {
    const unit = this.units.find((known) => known.id === id);
    if (!unit) {
      throw new Error(`There is no unit ${id} aboard`);
    }
    const { isAway } = this.stateOf(unit);
    const changes = Object.entries(wanted);
    const isOfState = ([name]: [string, unknown]) => Object.hasOwn(WELL, name);
    this.states.set(id, { ...this.stateOf(unit), ...Object.fromEntries(changes.filter(isOfState)) });
    Object.assign(unit.details ?? {}, Object.fromEntries(changes.filter((change) => !isOfState(change))));
    if (isAway && !this.stateOf(unit).isAway) unit.start?.();
    for (const phone of this.phones.values()) phone.look();
    this.cutLines();
  }

  /** Off, and on again by itself. */
  restart({ id }: Pick<Unit, 'id'>) {
    this.change(id, { isAway: true });
    setTimeout(() => this.change(id, { isAway: false }), RESTART).unref();
  }

  /** Between those who aren't on the same network any more. */
  cutLines() {
    for (const line of this.lines) {
      if (!this.unitsOn(line.phone.joined).includes(line.unit)) {
        line.end.destroy(new Error('The connection was lost'));
      }
    }
  }

  /** The same one for the same name. A new one has joined the boat's Wi-Fi. */
  phone(name: string): PhoneAboard {
    const known = this.phones.get(name) ?? new PhoneAboard(this, `127.0.0.${200 + (this.phones.size % 55)}`);
    this.phones.set(name, known);
    return known;
  }

  /** Those that a phone can join here. */
  get wifis(): WifiAccess[] {
    return [...new Set([BOAT_WIFI, ...this.units.flatMap((unit) => this.wifiOf(unit) ?? [])])];
  }

  /** The one that a unit is on: the boat's, or its own. */
  wifiOf(unit: Pick<Unit, 'id' | 'hotspot'>): WifiAccess | undefined {
    const { isAway, hasHotspot } = this.stateOf(unit);
    const wifi = hasHotspot ? unit.hotspot : BOAT_WIFI;
    return isAway ? undefined : wifi;
  }

  unitsOn(wifi: string | undefined): Unit[] {
    return wifi === undefined ? [] : this.units.filter((unit) => this.wifiOf(unit)?.name === wifi);
  }

  /** Only the boat's own Wi-Fi leads to the internet; whoever is on a hotspot goes without. */
  get hasInternet() {
    return [...this.phones.values()].every((phone) => phone.pages === 0 || phone.joined === BOAT_WIFI.name);
  }

  servicesFor({ joined }: PhoneAboard, type: OfferedService['type']): NearbyService[] {
    const ofUnits = this.unitsOn(joined).flatMap(({ address, services = [] }) =>
      services.map((service) => ({ ...service, addresses: [address] })),
    );
    const ofPhones = [...this.phones.values()].flatMap((phone) =>
      phone.joined === joined
        ? [...phone.published].map((service) => ({ ...service, addresses: [phone.ownAddress] }))
        : [],
    );
    return [...ofUnits, ...ofPhones]
      .filter((service) => service.type === type)
      .map(({ name, addresses, port, txt }) => ({ name, addresses, port, txt }));
  }

  /** Units hear of what a phone offers on their network. */
  tellOfService(phone: PhoneAboard, service: OfferedService) {
    const connect = ({ address }: Unit) => {
      const [unitEnd, phoneEnd] = duplexPair();
      const serve = phone.openPorts.get(service.port);
      if (serve) serve(phoneEnd, address);
      else unitEnd.destroy(new Error('The phone has closed the port'));
      return unitEnd;
    };
    for (const unit of this.unitsOn(phone.joined)) unit.onService?.(service, () => connect(unit));
  }

  /** Gives the phone's end. Fails as a phone's system would. */
  async connect(phone: PhoneAboard, { address, port, trust }: TcpTarget): Promise<Duplex> {
    const unit = this.unitsOn(phone.joined).find((other) => other.address === address);
    if (!unit) {
      await new Promise((resolve) => setTimeout(resolve, NOBODY));
      throw new Error(`No route to ${address}`);
    }
    const found = unit.ports[port];
    if (!found) {
      throw new Error(`${address}:${port} refused the connection`);
    }
    const expected = typeof trust === 'object' ? trust.certificate : trust;
    const isTrusted = found.certificate ? expected === 'any' || expected === found.certificate : !trust;
    if (!isTrusted) {
      throw new Error(`The certificate of ${address}:${port} is not trusted`);
    }
    const [phoneEnd, unitEnd] = duplexPair();
    const line = { phone, unit, end: phoneEnd };
    this.lines.add(line);
    phoneEnd.once('close', () => {
      this.lines.delete(line);
      if (!phoneEnd.writableFinished) unitEnd.destroy();
    });
    unitEnd.once('close', () => {
      if (!unitEnd.writableFinished) phoneEnd.destroy(new Error('The connection broke'));
    });
    found.serve(troubledLine(unitEnd, () => this.stateOf(unit)));
    return phoneEnd;
  }
}
