import type { Position } from '@/measures/geodesy';
import { isRecord } from '@/platform/isRecord';
import { getInfoObjects, getQuickInfoObjects } from '../engine/mapManager';
import { type ChartAttribute, type ChartInfo, type ChartObject, getComputedMetadata } from './chartObjects';
import { getSortedFeaturesByPriority } from './featurePriority';
import { geometryOf } from './selectedItem';
import type { getSelectionRadius } from './selectionRadius';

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
