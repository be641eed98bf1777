import type { Position } from '@/measures/geodesy';
import { query, relay } from './call';

/** What the chart shows near a point. Its form is the engine's; the inspection reads it. */
export type ChartObject = Record<string, unknown>;

const near = ([lng, lat]: Position, padding: number, level: number) => ({ lng, lat, padding, level });

export const callGetQuickInfoObjects = (authToken: string, point: Position, padding: number, level: number) =>
  relay<ChartObject>(authToken, `/plugin/info/quick?${query(near(point, padding, level))}`);

/** The same objects, with texts in a language. */
export const callGetInfoObjects = (
  authToken: string,
  quickObjects: ChartObject[],
  lan: string,
  point: Position,
  padding: number,
  level: number,
) =>
  relay<ChartObject>(
    authToken,
    `/relay/dictionaries/translateinfo?${query({ lan, ...near(point, padding, level) })}`,
    'POST',
    quickObjects,
  );
