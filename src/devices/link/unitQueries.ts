import { isRecord } from '@/platform/isRecord';

/** What chartplotters of the operating-system family and sailing processors tell of themselves. */

/** `Device`: what the unit also announces, without its address. */
export const requestDeviceDetailsCommand = { DeviceReq: true } as const;
/** `DeviceList`: the chartplotters that it knows, itself among them, and its Wi-Fi. */
export const requestDeviceListCommand = { DeviceListReq: true } as const;
/** `Registration`: its device code. */
export const requestRegistrationStatusCommand = { RegistrationReq: true } as const;

/** The unit itself, in its answer to who asks for its details. */
export const deviceIn = (reply: unknown) =>
  isRecord(reply) && isRecord(reply.Device) ? reply.Device : undefined;
