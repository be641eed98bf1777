import { EDIT_BOAT_VESSEL_TYPE } from '@/core/config';
import { type TextKey, t } from '@/i18n/texts';

/** AIS numbers of kinds of ships, from and to. Those over 100 are the application's own. */
const VESSEL_TYPES: readonly [first: number, last: number, name: TextKey][] = [
  [20, 28, 'vessel_type_hydrolift'],
  [29, 29, 'vessel_type_sar_plane'],
  [30, 30, 'vessel_type_fishing'],
  [31, 32, 'vessel_type_tug'],
  [33, 33, 'vessel_type_dredge'],
  [34, 34, 'vessel_type_dive'],
  [35, 35, 'vessel_type_military'],
  [36, 36, 'vessel_type_sailing'],
  [37, 37, 'vessel_type_pleasure'],
  [40, 49, 'vessel_type_high_speed'],
  [50, 50, 'vessel_type_pilot'],
  [51, 51, 'vessel_type_sar'],
  [52, 52, 'vessel_type_tug'],
  [53, 53, 'vessel_type_tender'],
  [54, 54, 'vessel_type_anti_pollution'],
  [55, 55, 'vessel_type_law_enforcement'],
  [56, 57, 'vessel_type_local'],
  [58, 58, 'vessel_type_medical'],
  [59, 59, 'vessel_type_special'],
  [60, 69, 'vessel_type_passenger'],
  [70, 79, 'vessel_type_cargo'],
  [80, 89, 'vessel_type_tanker'],
  [136, 136, 'vessel_type_sailing_sleepover'],
  [137, 137, 'vessel_type_pleasure_sleepover'],
  [138, 138, 'vessel_type_man_power'],
];

export const getVesselType = (type: number): TextKey =>
  VESSEL_TYPES.find(([first, last]) => type >= first && type <= last)?.[2] ?? 'vessel_type_unspecified';

/** What users may say of their boat, by its name. */
export const availableVesselTypes = () =>
  EDIT_BOAT_VESSEL_TYPE.map((value) => ({ value, label: t(getVesselType(value)) })).sort((one, other) =>
    one.label < other.label ? -1 : 1,
  );
