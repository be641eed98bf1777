/** The software keyboard. */
export interface Keyboards {
  /** `top` is the upper edge of the open keyboard, in points from the top of the window. */
  onShown(listener: (top: number) => void): () => void;
  onHidden(listener: () => void): () => void;
  windowHeight(): number;
}
