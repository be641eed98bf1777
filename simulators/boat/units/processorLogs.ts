import { get, param } from '../../http/routes';
import type { createPinLock, PinSettings } from './pinLock';

type LogSettings = {
  /** The sizes of the logs that it keeps for the cloud, in bytes, with commas between them. Every second one is on its card. */
  logs: string;
};

/** The logs that a sailing processor keeps until they are in the cloud. */
export const createProcessorLogs = (
  details: LogSettings & Pick<PinSettings, 'pin'>,
  lock: ReturnType<typeof createPinLock>,
) => {
  const list = () =>
    details.logs
      .split(',')
      .filter(Boolean)
      .map((size, place) => ({
        fileName: `/trip-${place + 1}.log`,
        size: Number(size),
        state: place % 2 === 0 ? 'staging' : 'staging_sdcard',
      }));
  const folder = (path: string, state: string) =>
    get(`/${path}/:file`, (call) => {
      if (
        details.pin &&
        !lock.takesToken(call.request.headers.get('Authorization')?.replace('Bearer ', ''))
      ) {
        return new Response(null, { status: 401 });
      }
      const log = list().find((each) => each.state === state && each.fileName === `/${param(call, 'file')}`);
      return log
        ? new Response('.'.repeat(log.size), { headers: { 'content-type': 'application/octet-stream' } })
        : new Response(null, { status: 404 });
    });
  return { list, routes: [folder('logs', 'staging'), folder('sdlogs', 'staging_sdcard')] };
};
