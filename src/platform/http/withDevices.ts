import type { SendHttp } from './http';

/** Those that name whom they trust go to a device, and in a browser all that are for one. */
export const withDevices =
  (usual: SendHttp, toDevices: SendHttp, isForDevice: (address: string) => boolean = () => false): SendHttp =>
  (address, request) =>
    (request.trust || isForDevice(address) ? toDevices : usual)(address, request);
