import type { Position } from '@/measures/geodesy';
import { isNumeric } from '@/measures/validators';
import { isRecord } from '@/platform/isRecord';
import { getInfoObjects, getQuickInfoObjects } from '../engine/mapManager';
import { getSortedFeaturesByPriority, MAX_SELECTION_PADDING } from './mapFeatures';
import { CHART_OBJECT_TYPES, geometryOf, type SelectedItem } from './selectedItem';

/** The n-th term of a progression that halves. */
export const getGeometricProgressionResult = (n: number, first: number) => first / 2 ** (n - 1);

/** How far around a press the chart is searched, in metres, and how detailed it is there. */
export const getSelectionRadius = (zoom: number) => {
  const level = Math.round(zoom);
  return { level, padding: getGeometricProgressionResult(level, MAX_SELECTION_PADDING) };
};

export const isValidPositionPoints = (value: unknown): value is Position =>
  Array.isArray(value) && value.length === 2 && value.every(isNumeric);

/** One line of what the chart says of an object; some lines name a picture instead. */
export interface ChartAttribute {
  key?: string;
  value?: string;
  ic_name?: string;
  /** Points by which a picture is moved; numbers or texts. */
  ic_off_x?: number | string;
  ic_off_y?: number | string;
}

/** What the engine tells of an object on the chart. */
interface ChartInfo {
  description: string;
  category_description?: string;
  geometry?: SelectedItem['geometry'];
  attributes?: ChartAttribute[];
  /** Objects that belong to it, such as the light on a buoy. */
  references?: { attributes?: ChartAttribute[] }[];
}

export interface ChartIcon {
  ic_name?: string;
  ic_off_x?: number;
  ic_off_y?: number;
}

export interface ChartObject extends SelectedItem {
  title: string;
  icons: ChartIcon[];
  attributes: ChartAttribute[];
}

/** A harbour with its moorings fills the screen. */
const CHART_OBJECT_ZOOM = 17;

export const getComputedAttributesInfo = (attributes: ChartAttribute[] = []) =>
  attributes.filter(({ key }) => key);

export const getComputedIcon = (attributes: ChartAttribute[] = []): ChartIcon | null => {
  const icon: ChartIcon = {};
  for (const { ic_name, ic_off_x, ic_off_y } of attributes) {
    if (ic_name) {
      icon.ic_name = ic_name;
    }
    if (ic_off_x) {
      icon.ic_off_x = Number(ic_off_x);
    }
    if (ic_off_y) {
      icon.ic_off_y = Number(ic_off_y);
    }
  }
  return Object.keys(icon).length > 0 ? icon : null;
};

const upperFirst = (a: ChartIcon, b: ChartIcon) =>
  a.ic_off_y === undefined || b.ic_off_y === undefined ? 0 : a.ic_off_y - b.ic_off_y;

/** What can be selected of the engine's answer: objects with a picture of their own. */
export const getComputedMetadata = (found: ChartInfo[]): ChartObject[] =>
  found.flatMap((info) => {
    const own = getComputedIcon(info.attributes);
    if (!own) {
      return [];
    }
    const references = info.references ?? [];
    const others = references.flatMap(({ attributes }) => getComputedIcon(attributes) ?? []);
    return {
      ...info,
      title: info.description,
      icons: [own, ...others].sort(upperFirst),
      item_type: CHART_OBJECT_TYPES.CHART_OBJECT,
      item_zoom_level: CHART_OBJECT_ZOOM,
      attributes: [info, ...references].flatMap(({ attributes }) => getComputedAttributesInfo(attributes)),
    };
  });

const NAMES = ['Name', 'Nombre', 'Nom', 'Nome'];

export const getChartObjectName = (attributes: ChartAttribute[], fallback?: string): string | undefined => {
  const names = attributes.filter(({ key }) => NAMES.includes(key ?? '')).map(({ value }) => value);
  return names.length > 0 ? names.join(', ') : fallback;
};

type Answer = Record<string, unknown>;

const records = (value: unknown): Answer[] => (Array.isArray(value) ? value.filter(isRecord) : []);
const attributesOf = ({ attributes }: Answer): ChartAttribute[] => records(attributes);

/** The engine's answer, as far as it can be relied on. */
const toChartInfo = (answer: Answer): ChartInfo => ({
  ...answer,
  description: String(answer.description ?? ''),
  geometry: isRecord(answer.geometry) ? geometryOf(answer.geometry.coordinates) : undefined,
  attributes: attributesOf(answer),
  references: records(answer.references).map((reference) => ({ attributes: attributesOf(reference) })),
});

/** What the chart shows around a point, the nearest first. Nothing when the engine doesn't run or doesn't know. */
export const getTelvarChartObjects = async (
  point: Position,
  { padding, level }: ReturnType<typeof getSelectionRadius>,
  language: string,
): Promise<ChartObject[]> => {
  try {
    const quick = await getQuickInfoObjects(point, padding, level);
    const described = await getInfoObjects(quick, language, point, padding, level);
    return getSortedFeaturesByPriority(getComputedMetadata(described.map(toChartInfo)), point);
  } catch {
    return [];
  }
};
