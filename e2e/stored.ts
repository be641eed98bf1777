import { expect, vi } from 'vitest';
import type { World } from './browser';

/** A part of the application's state as the device's disk has it, which is what a restart begins with. */
export const stored = ({ page }: World, name: string): Promise<string> =>
  page.evaluate(async (ending) => {
    const settled = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const database = await settled(indexedDB.open('orvane'));
    const entries = database.transaction('entries').objectStore('entries');
    const key = (await settled(entries.getAllKeys())).find((entry) => String(entry).endsWith(ending));
    const text: string = key === undefined ? '' : await settled(entries.get(key));
    database.close();
    return text;
  }, `/${name}`);

/** Until nothing waits for the cloud any more, also for an application that is started anew. */
export const untilAllIsSent = (world: World) =>
  expect.poll(async () => JSON.parse(await stored(world, 'offline')).outbox).toEqual([]);

/** Until a restart would no longer tell what the charts don't cover. */
export const untilNoticeIsKept = (world: World) =>
  vi.waitUntil(async () => /"initial_messages_displayed":{[^}]*true/.test(await stored(world, 'auth')), {
    timeout: 30_000,
  });
