import type { CloudAnswer, SentRequest } from '@/app/testing/run';
import type { RegisteredDevice } from '../../device/registeredDevice';

/** As the cloud knows it. */
export const device = (local_id: string, device_name: string, updated_at?: string): RegisteredDevice => ({
  _id: `server-${local_id}`,
  local_id,
  device_name,
  device_type_id: 'chartplotter-generic',
  properties: { type: 'mfd', updated_at },
});
/** As the phone has just registered it. */
export const isNew = (local_id: string, name: string): RegisteredDevice => ({
  ...device(local_id, name),
  _id: `LOCAL-${local_id}`,
});

/** The user's devices in the cloud, by the ids that it gives. */
export type DeviceCloud = Map<string, RegisteredDevice>;

/** The cloud as it is without trouble. */
export const answerFrom = (cloud: DeviceCloud, { method, address, body }: SentRequest): CloudAnswer => {
  const [, path, name = ''] = /\/(connected_devices)(?:\/([^/?]+))?/.exec(address) ?? [];
  const id = decodeURIComponent(name);
  if (!path || id === 'owner') {
    return [200, {}];
  }
  if (method === 'GET') {
    return [200, [...cloud.values()].map((copy) => ({ ...copy, user_id: 'u', updated_at: 'today' }))];
  }
  if (method === 'DELETE') {
    return [cloud.delete(id) ? 200 : 404, {}];
  }
  const sent: RegisteredDevice = JSON.parse(String(body));
  const stored = { ...sent, _id: id || `server-${sent.local_id}` };
  cloud.set(stored._id, stored);
  return [200, stored];
};
