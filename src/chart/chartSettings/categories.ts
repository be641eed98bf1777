import type { DepthRange, ProtectedArea } from './settingsRecord';

/**
 * Whether one kind of chart object is shown, and its name for the user. The flag stands under the kind's own code,
 * and that is the FIRST field: whoever changes a feature has to keep the order.
 */
export type CategoryFeature = Record<string, boolean | string> & { name: string };

export interface ChartCategory {
  name: string;
  /** All of it is switched off. */
  hidden: boolean;
  features: CategoryFeature[];
  [field: string]: unknown;
}
export type ChartCategories = Record<string, ChartCategory>;

export const codeOf = (feature: CategoryFeature) => Object.keys(feature)[0] ?? '';
export const isFeatureVisible = (feature: CategoryFeature) => feature[codeOf(feature)] !== false;

/** Kinds of chart objects that the user never sees in the settings, by the key of their category. */
export const DEFAULT_HIDDEN_CATEEGORIES: Record<string, string[]> = {
  services_and_harbor_facilities: ['SMCFAC', 'HRBFAC', 'P_PORT'],
};

export const skipDefaultHiddenCategories = (categories: ChartCategories): ChartCategories =>
  Object.fromEntries(
    Object.entries(categories).map(([key, category]) => {
      const skipped = DEFAULT_HIDDEN_CATEEGORIES[key];
      return [
        key,
        skipped
          ? {
              ...category,
              features: category.features.filter((feature) => !skipped.includes(codeOf(feature))),
            }
          : category,
      ];
    }),
  );

export const withAllFeatures = (category: ChartCategory, visible: boolean): ChartCategory => ({
  ...category,
  features: category.features.map((feature) => ({ [codeOf(feature)]: visible, name: feature.name })),
  hidden: !visible,
});

export const withFeature = (category: ChartCategory, code: string, visible: boolean): ChartCategory => {
  const features = category.features.map((feature) =>
    code in feature ? { ...feature, [code]: visible } : feature,
  );
  return { ...category, features, hidden: !features.some(isFeatureVisible) };
};

/** By category, false when it is hidden whole, else its features. */
export type CategoriesBody = Record<string, false | CategoryFeature[]>;

export const transformCategoriesToTelvarBody = (categories: ChartCategories): CategoriesBody =>
  Object.fromEntries(
    Object.entries(categories).map(([key, { hidden, features }]) => [key, hidden ? false : features]),
  );

/** Hides what lies deeper than the range on the chart. */
export interface ChartFilter extends DepthRange {
  name: string;
}
export type ChartFilters = Record<string, ChartFilter>;

const filter = (name: string): ChartFilter => ({ name, min_value: -999_999, max_value: 5, enabled: false });

/** Soundings, wrecks, rocks and depth contours. */
export const DEFAULT_FILTERS: ChartFilters = {
  soundg_filter: filter('soundg_filter'),
  wreck_filter: filter('wreck_filter'),
  rock_filter: filter('rock_filter'),
  depcnt_filter: filter('depcnt_filter'),
};

const withEach = (filters: ChartFilters, change: Partial<ChartFilter>): ChartFilters =>
  Object.fromEntries(Object.entries(filters).map(([key, value]) => [key, { ...value, ...change }]));

export const disableTelvarChartFilters = (filters: ChartFilters) => withEach(filters, { enabled: false });
export const setTelvarChartFiltersMaxDepth = (max_value: number, filters: ChartFilters) =>
  withEach(filters, { max_value });

type Zone = ProtectedArea['value'][number];

const switched = (zone: Zone, isOn: boolean): Zone => ({ ...zone, value: { ...zone.value, value: isOn } });
const allSwitched = (area: ProtectedArea, isOn: boolean): ProtectedArea => ({
  ...area,
  value: area.value.map((zone) => switched(zone, isOn)),
});
const changeArea = (
  areas: readonly ProtectedArea[],
  feature: string,
  change: (area: ProtectedArea) => ProtectedArea,
) => areas.map((area) => (area.feature === feature ? change(area) : area));

export const toggleGlobally = (areas: readonly ProtectedArea[], isOn: boolean) =>
  areas.map((area) => allSwitched(area, isOn));

export const toggleArea = (areas: readonly ProtectedArea[], feature: string, isOn: boolean) =>
  changeArea(areas, feature, (area) => allSwitched(area, isOn));

export const toggleZone = (
  areas: readonly ProtectedArea[],
  feature: string,
  zoneKey: Zone['attr_value'],
  isOn: boolean,
) =>
  changeArea(areas, feature, (area) => ({
    ...area,
    value: area.value.map((zone) => (zone.attr_value === zoneKey ? switched(zone, isOn) : zone)),
  }));

export const mapMpaZonesForUI = (zones: readonly Zone[]) =>
  zones.map((zone) => ({ ...zone, enabled: zone.value.value }));

/** An area is on while any of its zones is. */
export const mapMpaAreasForUI = (areas: readonly ProtectedArea[]) =>
  areas.map((area) => {
    const zones = mapMpaZonesForUI(area.value);
    return { ...area, zones, enabled: zones.some(({ enabled }) => enabled) };
  });
