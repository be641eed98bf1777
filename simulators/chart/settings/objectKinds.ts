import { isRecord } from '../../http/record';
import { type Language, textOf } from './texts';

/** Kinds of chart objects by the group in which people find them. */
export const OBJECT_KINDS = {
  navigation_marks: ['BOYLAT', 'BOYCAR', 'BOYISD', 'BOYSPP', 'BCNLAT', 'LIGHTS'],
  dangers: ['UWTROC', 'WRECKS', 'OBSTRN'],
  depths: ['SOUNDG', 'DEPCNT'],
  areas: ['ACHARE', 'RESARE'],
  services_and_harbor_facilities: ['SMCFAC', 'HRBFAC', 'P_PORT', 'MORFAC'],
  names: ['BUAARE', 'SEAARE'],
} as const;

export type ObjectGroup = keyof typeof OBJECT_KINDS;
export type ObjectKind = (typeof OBJECT_KINDS)[ObjectGroup][number];

const groups = Object.entries(OBJECT_KINDS);

/** The code stands first in an entry: that is how it is told from the name. */
export const describeKinds = (hidden: readonly string[], language: Language) =>
  Object.fromEntries(
    groups.map(([group, kinds]) => [
      group,
      {
        name: textOf(group, language),
        hidden: kinds.every((kind) => hidden.includes(kind)),
        features: kinds.map((kind) => ({ [kind]: !hidden.includes(kind), name: textOf(kind, language) })),
      },
    ]),
  );

/** Each group comes with `false`, or with its kinds and whether each is shown; others stay as they are. */
export const hideKinds = (hidden: readonly string[], changes: Record<string, unknown>): string[] => {
  const after = new Set(hidden);
  for (const [group, kinds] of groups) {
    const change = changes[group];
    const entries = Array.isArray(change) ? change.filter(isRecord) : [];
    for (const kind of kinds) {
      const isShown = change === false ? false : entries.find((entry) => kind in entry)?.[kind];
      if (isShown === false) {
        after.add(kind);
      } else if (isShown === true) {
        after.delete(kind);
      }
    }
  }
  return [...after];
};
