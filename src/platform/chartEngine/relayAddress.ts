/** Where the relay has its address on the device. */
const LOCAL = /^https:\/\/localhost:\d+(?=\/(relay|plugin)\/)/;

let served: string | undefined;

/** Tells where the engine really answers. */
export const serveRelayAt = (address: string) => {
  served = address;
};

/** For whoever loads from the relay without the engine's own client, as the map does. */
export const relayAddress = (address: string) => (served ? address.replace(LOCAL, served) : address);
