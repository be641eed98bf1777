export type OrientationText =
  'PORTRAIT' | 'PORTRAIT-UPSIDEDOWN' | 'LANDSCAPE-LEFT' | 'LANDSCAPE-RIGHT' | 'UNKNOWN';

export interface Orientations {
  initial(): Promise<OrientationText>;
  subscribe(listener: (orientation: OrientationText) => void): () => void;
}
