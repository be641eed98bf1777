/**
 * Tells how the window lies, at first and whenever that changes.
 */
export type OrientationText = 'PORTRAIT' | 'LANDSCAPE-LEFT' | 'LANDSCAPE-RIGHT';

export interface Orientations {
  initial(): Promise<OrientationText>;
  subscribe(listener: (orientation: OrientationText) => void): () => void;
}
