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
