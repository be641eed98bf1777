import { createHash } from 'node:crypto';
import type { Identity } from './make';
import type { createPinLock, PinSettings } from './pinLock';

type UpdateSettings = {
  /** How much of an update arrives, in percent. Below 100 the connection breaks. */
  arrives: number;
  /** It takes an update whole, and the connection breaks before it has said so. */
  losesAnswer: boolean;
  /** There is room for an update. */
  hasRoom: boolean;
};

/** How a sailing processor takes new software, and installs it. */
export const createProcessorUpdate = (
  details: Identity & UpdateSettings & Pick<PinSettings, 'pin'>,
  lock: ReturnType<typeof createPinLock>,
) => {
  let held: { version: string; percentage: number } | undefined;
  return {
    /** What it tells phones of the update that it holds. */
    version: () => held && { version: held.version },
    percentage: () => held?.percentage,
    async take(name: string, request: Request): Promise<Response> {
      if (!details.hasRoom) {
        return new Response(null, { status: 507 });
      }
      if (details.pin && !lock.takesToken(request.headers.get('Authorization')?.replace('Bearer ', ''))) {
        return new Response(null, { status: 401 });
      }
      const content = Buffer.from(await request.arrayBuffer());
      if (createHash('sha1').update(content).digest('hex') !== request.headers.get('X-Contents-SHA1')) {
        return new Response(null, { status: 400 });
      }
      held = { version: /\d+(\.\d+)+/.exec(name)?.[0] ?? '', percentage: details.arrives };
      return details.arrives < 100 || details.losesAnswer
        ? Response.error()
        : new Response(null, { status: 201 });
    },
    install() {
      details.version = held?.version || details.version;
      held = undefined;
    },
  };
};
