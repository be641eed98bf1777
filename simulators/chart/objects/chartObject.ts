import type { ObjectKind } from '../settings/objectKinds';

export interface Sector {
  /** The light's colour there: W, R or G. */
  colour: string;
  /** Degrees clockwise from north, as seen from the light. */
  from: number;
  to: number;
}

export interface Light {
  /** As charts write it: how it flashes, its colour and its period. */
  character: string;
  /** Metres above the water. */
  height: number;
  /** Nautical miles. */
  range: number;
  sectors: Sector[];
}

/** A thing at one point of the chart. */
export interface ChartObject {
  /** The same in every tile and on every run. */
  id: number;
  kind: ObjectKind;
  x: number;
  y: number;
  /** Its image in the sprite. */
  symbol: string;
  /** The widest view that shows it. */
  fromZoom: number;
  name?: string | undefined;
  /** Metres of water over it. */
  depth?: number | undefined;
  /** A word of the engine, such as "port" or "north". */
  side?: string | undefined;
  light?: Light | undefined;
}
