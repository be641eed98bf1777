import type { Region } from '../relayCalls';
import {
  type Bundle,
  callDeleteOfflineBundle,
  callFetchOfflineBundle,
  callFetchOfflineBundles,
} from '../relayCalls';
import { DefaultMapsManager } from './DefaultMapsManager';

/** An offline map of earlier versions in the form of a region. Its geometry isn't WKT. */
export class RegionAdapter implements Region {
  readonly id: string;
  readonly description: string;
  readonly geometry: string;
  constructor({ bundle, name, bbox }: Bundle) {
    this.id = bundle;
    this.description = name;
    this.geometry = bbox.join(',');
  }
}

/** The storage of earlier versions: what lies there can be listed and deleted. */
export class MapManagerV1 extends DefaultMapsManager {
  override async initializeSDCard() {}

  override async getRegions(): Promise<Region[]> {
    const token = await this.newToken();
    const bundles = await callFetchOfflineBundles(token);
    const records = await Promise.all(bundles.map(({ bundle }) => callFetchOfflineBundle(bundle, token)));
    return records.flatMap((record) => (record ? [new RegionAdapter(record)] : []));
  }

  override async deleteRegion(id: string) {
    await callDeleteOfflineBundle(id, await this.newToken());
  }

  override async resumeUpdate() {
    return false;
  }

  override async pauseUpdate() {
    return false;
  }
}
