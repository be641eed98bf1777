export interface NetworkReport {
  /** Kind of network as the device names it; "none" without one. */
  type: string;
  isConnected: boolean;
  /** Whether the reachability address answered 200. False until it has. */
  isInternetReachable: boolean;
  /** A metered connection. */
  isConnectionExpensive: boolean;
  /** The device's own address on a Wi-Fi, and which part of it is the network's. */
  wifi?: { address: string; subnetMask: string };
}

export interface Network {
  /** Sets the address that tells a reachable internet from a mere connection. Once: it forgets who listens. */
  configure(reachabilityAddress: string): void;
  /** Reports now and at every change. Returns how to stop. */
  subscribe(listener: (report: NetworkReport) => void): () => void;
  /** Looks again at once; the listeners hear of it too. */
  check(): Promise<NetworkReport>;
}
