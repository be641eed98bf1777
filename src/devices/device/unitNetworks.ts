import type { DeviceProperties, RegisteredDevice } from './registeredDevice';

/** Stands for a Wi-Fi whose name the phone isn't told. */
export const NAMELESS = 'unknown_ssid';

/** Where a unit has been met. Until it turns up elsewhere, only the last one is noted. */
export const networksOf = ({ known_networks, last_seen_on_network: last }: DeviceProperties) =>
  known_networks ?? (last && last !== NAMELESS ? [last] : []);

/** With those on which it is known to be the user's besides. */
export const withNetworks = (device: RegisteredDevice, networks: readonly string[]): RegisteredDevice => {
  const known = networksOf(device.properties);
  const others = networks.filter((network) => !known.includes(network));
  return others.length > 0
    ? { ...device, properties: { ...device.properties, known_networks: [...known, ...others] } }
    : device;
};
