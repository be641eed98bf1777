import type { DepthShadingOption, DepthShadingParams } from '@/core/settings/userSettings';

/** The saved preset is in use from then on, if custom shading is on. */
export const withSaved = (
  params: DepthShadingParams,
  option: DepthShadingOption,
  index: number,
): DepthShadingParams => ({
  ...params,
  selectedOptionIndex: index,
  options:
    index in params.options
      ? params.options.map((known, position) => (position === index ? option : known))
      : [...params.options, option],
});

/** The preset in use stays in use; without it custom shading ends. */
export const withoutOption = (params: DepthShadingParams, index: number): DepthShadingParams => {
  const options = params.options.filter((_, position) => position !== index);
  const { selectedOptionIndex } = params;
  if (selectedOptionIndex === index) {
    return { options, customDepthShadingEnabled: false, selectedOptionIndex: undefined };
  }
  const moves = selectedOptionIndex !== undefined && selectedOptionIndex > index;
  return { ...params, options, selectedOptionIndex: moves ? selectedOptionIndex - 1 : selectedOptionIndex };
};
