/** Protected waters by country, and what is forbidden in their zones. */
const AREAS = {
  NOR: [
    'Norway',
    { seabirds: 'Seabird sanctuaries', lobster: 'Lobster reserves', parks: 'Marine national parks' },
  ],
  SWE: ['Sweden', { seals: 'Seal sanctuaries', parks: 'Marine national parks' }],
  DNK: ['Denmark', { reefs: 'Stone reefs', seabirds: 'Seabird sanctuaries' }],
} as const;

export interface ProtectedArea {
  feature: string;
  name: string;
  value: { attr_value: string; name: string; value: { value: boolean } }[];
}

export const protectedAreas = (): ProtectedArea[] =>
  Object.entries(AREAS).map(([feature, [name, zones]]) => ({
    feature,
    name,
    value: Object.entries(zones).map(([zone, zoneName]) => ({
      attr_value: zone,
      name: zoneName,
      value: { value: true },
    })),
  }));
