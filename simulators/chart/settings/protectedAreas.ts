/** Protected waters by what they protect, and what is forbidden in their zones. */
const AREAS: Record<string, [name: string, zones: Record<string, string>]> = {
  seabirds: ['Seabird sanctuaries', { nesting: 'No landing from April to July', always: 'No landing' }],
  sea_bed: ['Protected sea bed', { anchoring: 'No anchoring', trawling: 'No trawling' }],
  stocks: ['Fish and shellfish', { fishing: 'No fishing', lobster: 'No lobster pots' }],
};

const areas = Object.entries(AREAS);

/** Every zone, as its area's key and its own with a slash between them. */
export const PROTECTED_ZONES = areas.flatMap(([area, [, zones]]) =>
  Object.keys(zones).map((zone) => `${area}/${zone}`),
);

/** What is forbidden in a zone. */
export const zoneName = (zone: string): string | undefined => {
  const [area, key] = zone.split('/');
  const zones = areas.find(([name]) => name === area)?.[1][1] ?? {};
  return Object.entries(zones).find(([name]) => name === key)?.[1];
};

/** The list in which each zone can be switched on and off. */
export const protectedAreas = () =>
  areas.map(([feature, [name, zones]]) => ({
    feature,
    name,
    value: Object.entries(zones).map(([zone, zoneName]) => ({
      attr_value: zone,
      name: zoneName,
      value: { value: true },
    })),
  }));
