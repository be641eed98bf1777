import type { JsonRecord } from '../../http/record';

export const HELM_KINDS = ['waypoints', 'routes', 'tracks'] as const;
export type HelmKind = (typeof HELM_KINDS)[number];

/** Where somebody stands and changes what is kept on a chartplotter. Records are as the unit tells of them. */
export interface Helm {
  /** Those in the bin have `deleted`. */
  list(kind: HelmKind): JsonRecord[];
  /** Makes one, or changes the one with its id, and gives the id. */
  save(kind: HelmKind, record: JsonRecord): string;
  remove(kind: HelmKind, id: string): void;
}
