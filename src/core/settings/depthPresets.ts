import isEqual from 'fast-deep-equal';
import { UNIT_CONVERSION } from '@/measures/constants';
import { DISTANCE_UNITS } from '@/measures/units';
import type { DepthShadingOption, DepthShadingParams, UserSettings, VerticalUnit } from './userSettings';

// The user's own colors of the depths. Two devices may each have made, changed or deleted some.

const { METER_TO_FEET, FEET_TO_METER } = UNIT_CONVERSION;

/** So many decimals bring a depth back as it was typed: presets are known by their numbers. */
const rounded = (depth: number) => Number(depth.toFixed(4));

/** Over from the other unit. */
export const inUnit = <Preset extends Pick<DepthShadingOption, 'depthColorsData'>>(
  preset: Preset,
  unit: VerticalUnit,
): Preset => {
  const factor = unit === DISTANCE_UNITS.FEET ? METER_TO_FEET : FEET_TO_METER;
  return {
    ...preset,
    depthColorsData: preset.depthColorsData.map(({ color, range: [from, to] }) => ({
      color,
      range: [rounded(from * factor), rounded(to * factor)],
    })),
  };
};

/** As people read it: whole, where the decimals come from the other unit. */
export const readableDepth = (depth: number): number =>
  Number(depth.toFixed(1)) === depth ? depth : Math.round(depth);

/** Presets, and the unit that their depths are in. */
type Depths = Pick<UserSettings, 'verticalUnits' | 'depthShadingParams'>;

interface PresetChange {
  before: Depths;
  after: Depths;
  /** Another device may have put another preset in use since. */
  isChoiceDue: boolean;
}

const presetsOf = ({ verticalUnits, depthShadingParams: { options } }: Depths, unit: VerticalUnit) =>
  verticalUnits === unit ? options : options.map((preset) => inUnit(preset, unit));

const inUse = (presets: DepthShadingOption[], { depthShadingParams }: Depths) =>
  presets[depthShadingParams.selectedOptionIndex ?? -1];

const has = (presets: DepthShadingOption[], preset: DepthShadingOption) =>
  presets.some((other) => isEqual(other, preset));

/**
 * Does to the cloud's presets what a change has done to ours, in the unit that holds from then on. They have no ids: a
 * preset is known by all that it is. One that two devices have changed is there in both forms afterwards.
 */
export const withPresetChange = (
  inCloud: Depths,
  { before, after, isChoiceDue }: PresetChange,
  { verticalUnits: unit, depthShadingParams: params }: Depths,
): DepthShadingParams => {
  const theirs = presetsOf(inCloud, unit);
  const earlier = presetsOf(before, unit);
  const ours = presetsOf(after, unit);
  /** What has become of it here; nothing when it was deleted. */
  const changed = (preset: DepthShadingOption) => {
    const position = earlier.findIndex((known) => isEqual(known, preset));
    if (position < 0 || has(ours, preset)) {
      return preset;
    }
    return earlier.length === ours.length ? ours[position] : undefined;
  };
  const kept = theirs.flatMap((preset) => changed(preset) ?? []);
  const options = [...kept, ...ours.filter((preset) => !has(earlier, preset) && !has(kept, preset))];

  // Their places in the lists differ.
  const chosen = inUse(ours, after);
  const theirChoice = inUse(theirs, inCloud);
  const isChosen = isChoiceDue && chosen && !isEqual(chosen, inUse(earlier, before));
  const used = isChosen ? chosen : theirChoice && changed(theirChoice);
  const index = options.findIndex((preset) => isEqual(preset, used));
  return {
    ...params,
    options,
    selectedOptionIndex: index < 0 ? undefined : index,
    // The one in use was deleted.
    customDepthShadingEnabled: params.customDepthShadingEnabled && Boolean(used || !theirChoice),
  };
};
