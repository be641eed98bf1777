import { timeOfChange } from '@/core/items/timeOfChange';
import type { RegisteredDevice } from './registeredDevice';

/** The later time wins. What nobody has stamped is older than all that is. */
export const lastUpdated = ({ properties: { updated_at } }: RegisteredDevice) =>
  updated_at === undefined ? new Date(1971, 1, 1).getTime() : Date.parse(updated_at);

const changedAt = (device: RegisteredDevice, updated_at: string): RegisteredDevice => ({
  ...device,
  properties: { ...device.properties, updated_at },
});
/** With a change of the user's. The next fetch brings it to the cloud, where this copy is the newer one. */
export const changed = (device: RegisteredDevice) =>
  changedAt(device, timeOfChange(device.properties.updated_at));
/**
 * The same for what the phone has found out by itself. It is only just newer than what it was laid over: what the user has
 * done on another phone since then stays.
 */
export const refreshed = (device: RegisteredDevice) =>
  changedAt(device, new Date((lastUpdated(device) || 0) + 1).toISOString());

/** With the name that the user gives it. */
export const named = (device: RegisteredDevice, device_name: string): RegisteredDevice => ({
  ...device,
  device_name,
  properties: { ...device.properties, named_at: timeOfChange(device.properties.named_at) },
});
