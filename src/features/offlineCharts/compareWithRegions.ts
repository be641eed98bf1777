import type { Region } from '@/chart/engine/relayCalls';
import { OfflinePackMode } from '@/chart/engine/telvarState';
import { isClientId } from '@/core/ids';
import { wktToBounds } from './areas';
import { adopt, type OfflinePack, transformMapToPack } from './offlinePack';

/** Degrees. The engine may write the corners of a region with fewer digits. */
const CLOSE = 1e-4;
const isRegionOf =
  ({ title, bounds }: OfflinePack) =>
  ({ description, geometry }: Region) => {
    const corners = wktToBounds(geometry)?.flat() ?? [];
    const isThere = bounds.flat().every((at, index) => Math.abs(at - (corners[index] ?? Infinity)) < CLOSE);
    return isThere && description === title;
  };

interface Stored {
  userId: string;
  /** Areas lie in the engine's newer storage. */
  isNewStorage: boolean;
  /** Of everybody who has signed in on this phone. */
  storedPacks: readonly OfflinePack[];
  /** Some may be missing there. */
  mayLackPacks: boolean;
}

/** Areas that only the engine knows of. They wait to have fetched what they may still lack. */
const adoptRegions = (regions: readonly Region[], userId: string, isNewStorage: boolean) =>
  regions.flatMap(({ id, description, geometry }): OfflinePack[] => {
    // The earlier storage writes corners as 10.2,59,11,60, knows its maps by their ids, and fetches nothing.
    const bounds = wktToBounds(isNewStorage ? geometry : geometry.replace(/([^,]+),([^,]+)/g, '$1 $2'));
    if (!bounds) {
      return [];
    }
    const pack = { ...transformMapToPack({ title: description, bounds, createdAt: Date.now() }, userId), id };
    return [isNewStorage ? pack : { ...pack, name: id, queued: false, mode: OfflinePackMode.READY }];
  });

/** What the user has, after a look at what the engine has; and the regions that nobody needs. */
export const compareWithRegions = (
  regions: readonly Region[],
  { userId, isNewStorage, storedPacks, mayLackPacks }: Stored,
) => {
  // A deletion that was interrupted is completed.
  const wanted = storedPacks.filter(({ mode }) => mode !== OfflinePackMode.DELETING);
  const named = new Set(wanted.flatMap(({ id, name }) => [id, name]));
  const known = new Set(regions.map(({ id }) => id));
  const strays = regions.filter(({ id }) => !named.has(id));

  const compare = (pack: OfflinePack): OfflinePack => {
    if (!isNewStorage || known.has(pack.id || pack.name)) {
      return pack;
    }
    // Its region was made, but the phone was switched off, or full, before that could be written down.
    const own = strays.findIndex(isRegionOf(pack));
    const [region] = own < 0 ? [] : strays.splice(own, 1);
    if (region) {
      return { ...pack, id: region.id };
    }
    // One that waits with the id of a region that is gone would ask for that region for ever.
    return pack.queued && isClientId(pack.id) ? pack : transformMapToPack(pack, userId);
  };

  const packs = wanted
    .filter((pack) => pack.userId === undefined || pack.userId === userId)
    .map(compare)
    .map((pack) => (pack.queued ? { ...pack, mode: OfflinePackMode.QUEUED } : pack))
    .map(adopt(userId));
  return mayLackPacks
    ? { packs: [...packs, ...adoptRegions(strays, userId, isNewStorage)], strays: [] }
    : { packs, strays };
};
