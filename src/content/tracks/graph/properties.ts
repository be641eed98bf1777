import { i18n } from '@/i18n/texts';
import type { Track } from '../track';
import { columnOf, type TripStructure } from '../trip/tripDatabase';
import { samplesOf } from './phoneSeries';

/** Something that was measured along a track: its name for the user, and the field that holds it. */
export interface PropertyItem {
  label: string;
  value: string;
}

/** What a graph shows first, of a phone's track and of a trip. */
export const FIRST_OF_PHONE = 'speed';
export const FIRST_OF_TRIP = 'Apparent_Wind_Angle';

/** Of little use over time. */
const LORVEX_FIELDS_TO_EXCLUDE = ['Bow Position'];
const NON_LORVEX_FIELDS_TO_EXCLUDE = [
  'latitude',
  'longitude',
  'time',
  'speed_accuracy',
  'accuracy',
  'heading_accuracy',
  'altitude_accuracy',
  'index',
  'tideType',
];

const asSentence = (name: string) => name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();

/** Newer processors may measure what has no name here yet. */
export const labelOf = (field: string) =>
  i18n.lookUp(`measured.${field}`, { defaultValue: asSentence(field.replaceAll('_', ' ')) });

const toItem = (field: string): PropertyItem => ({ label: labelOf(field), value: field });

export const tripProperties = (structure: TripStructure = {}): PropertyItem[] =>
  Object.keys(structure)
    .filter((field) => !LORVEX_FIELDS_TO_EXCLUDE.includes(field))
    .map((field) => toItem(columnOf(field)));

/** What the phone has recorded, and what the cloud has added of the weather. */
export const phoneProperties = ({ speed_distribution }: Track): PropertyItem[] =>
  Object.keys(samplesOf(speed_distribution)[0] ?? {})
    .filter((field) => !NON_LORVEX_FIELDS_TO_EXCLUDE.includes(field))
    .map(toItem);

/** By their labels, whatever their case; equal ones keep their order. */
export const sortLabelValueArray = <Entry extends { label: string }>(entries: readonly Entry[]): Entry[] =>
  [...entries].sort(({ label: a }, { label: b }) => {
    const [one, other] = [a.toLowerCase(), b.toLowerCase()];
    return one === other ? 0 : one < other ? -1 : 1;
  });

/** Those whose label contains what is typed, whatever its case. */
export const findByLabel = <Entry extends { label: string }>(entries: readonly Entry[], typed: string) =>
  entries.filter(({ label }) => label.toUpperCase().includes(typed.toUpperCase()));
