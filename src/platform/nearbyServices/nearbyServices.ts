/** Over TCP, in the local domain. An iPhone finds and offers only what its build names: all that stand here. */
export const SERVICE_TYPES = [
  'zorvikdevice',
  'zorvikabupdater',
  'skarvelsettingsrestapi',
  /** Our own: an iPhone that doesn't find it may not look around. */
  'localnetcheck',
] as const;
export type ServiceType = (typeof SERVICE_TYPES)[number];

export interface OfferedService {
  type: ServiceType;
  name: string;
  port: number;
  txt: Record<string, string>;
}

export interface NearbyService extends Omit<OfferedService, 'type'> {
  /** Of either kind, the most likely one first. */
  addresses: string[];
}

export interface ServiceListener {
  onFound(name: string): void;
  /** Its addresses are known now, or are others. */
  onResolved(service: NearbyService): void;
  onRemoved(name: string): void;
  /** Browsing goes on. */
  onError(error: Error): void;
}

/** Services that devices on the same network offer, by multicast DNS. */
export interface NearbyServices {
  /** Returns how to stop. */
  browse(type: ServiceType, listener: ServiceListener): () => void;
  /** Settles when others can find it. Gives what withdraws it. */
  publish(service: OfferedService): Promise<() => Promise<void>>;
}
