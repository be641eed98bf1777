/*
 * Reads the protected areas from the engine's settings and works out the lists after a switch or
 * for display. Nothing is stored here: each toggle returns a new list and leaves the given one as
 * it was, so a switch counts only once the caller stores the result. The toggles share the same
 * helpers and differ in reach, from all areas to one area to one zone.
 */
import { createSelector } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { getTelvarChartSettings } from './chartSettingsState';
import type { ProtectedArea } from './settingsRecord';

type Zone = ProtectedArea['value'][number];

const isArea = (value: unknown): value is ProtectedArea => isRecord(value) && Array.isArray(value.value);

/** As the engine has them; empty until it has told its settings. */
export const getProtectedAreas = createSelector(
  [
    (state: Parameters<typeof getTelvarChartSettings>[0]) =>
      getTelvarChartSettings(state).settings?.enable_mpa,
  ],
  (setting): ProtectedArea[] =>
    Array.isArray(setting?.feature_list) ? setting.feature_list.filter(isArea) : [],
);

/**
 * The switch sits two levels down, at zone.value.value, so both levels are copied.
 */
const switched = (zone: Zone, isOn: boolean): Zone => ({ ...zone, value: { ...zone.value, value: isOn } });
const allSwitched = (area: ProtectedArea, isOn: boolean): ProtectedArea => ({
  ...area,
  value: area.value.map((zone) => switched(zone, isOn)),
});
/**
 * Areas that share the feature all change; an unknown feature leaves the areas as they are.
 */
const changeArea = (
  areas: readonly ProtectedArea[],
  feature: string,
  change: (area: ProtectedArea) => ProtectedArea,
) => areas.map((area) => (area.feature === feature ? change(area) : area));

export const toggleGlobally = (areas: readonly ProtectedArea[], isOn: boolean) =>
  areas.map((area) => allSwitched(area, isOn));

export const toggleArea = (areas: readonly ProtectedArea[], feature: string, isOn: boolean) =>
  changeArea(areas, feature, (area) => allSwitched(area, isOn));

/**
 * Zone keys are compared strictly: the string '7' doesn't find a zone whose attr_value is the
 * number 7.
 */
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
    // An area without zones comes out as off.
    return { ...area, zones, enabled: zones.some(({ enabled }) => enabled) };
  });
