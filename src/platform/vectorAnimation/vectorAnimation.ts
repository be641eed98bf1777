import type { ComponentType } from 'react';

/** An animation in the Lottie JSON format: the names are its own. */
export interface Animation {
  v: string;
  /** Frames per second, the first and the last one, and how large it is drawn. */
  fr: number;
  ip: number;
  op: number;
  w: number;
  h: number;
  ddd?: number;
  nm?: string;
  assets: object[];
  layers: object[];
}

/** Plays at once and without end, as large as fits into its place. */
export type VectorAnimation = ComponentType<{ source: Animation }>;
