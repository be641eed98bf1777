import type { SelectedItem } from '@/chart/selection/selectedItem';
import { i18n, type TextKey, t } from '@/i18n/texts';
import { latitudeString, longitudeString, timeString } from '@/measures/readable';
import { getComputedSpeedString, type SpeedUnit } from '@/measures/units';

/** Further fields of a vessel's report, by the keys of their names. */
const RADAR_DETAILS_MAP: [label: TextKey, field: string][] = [
  ['vessel_type', 'BoatType'],
  ['radio', 'Radio'],
  ['callsign', 'Callsign'],
  ['receiver_type', 'Type'],
];

/** What another vessel has told of itself. */
export const getVesselRows = (vessel: SelectedItem, unit: SpeedUnit, now: number) => {
  const { geometry, modified_at = '', speed = 0, heading = 0, details = {} } = vessel;
  const [longitude, latitude] = geometry?.type === 'Point' ? geometry.coordinates : [0, 0];
  // Its clock and the phone's differ.
  const age = Math.max(now - Date.parse(modified_at), 0) / 1000;
  const rows: [label: TextKey, value: unknown][] = [
    ['coordinates', `${longitudeString(longitude, i18n)}\n${latitudeString(latitude, i18n)}`],
    ['updated', Number.isNaN(age) ? '' : `${timeString(age, i18n)} ${t('ago')}`],
    ['speed', getComputedSpeedString(speed, unit, i18n)],
    ['heading', `${Math.trunc(heading)}°`],
    ...RADAR_DETAILS_MAP.map(([label, field]): [TextKey, unknown] => [label, details[field]]),
  ];
  return rows.flatMap(([label, value]) => (value ? { label: t(label), value: String(value) } : []));
};
