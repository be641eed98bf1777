/** One outline of a symbol, as in an SVG file. */
export interface Shape {
  outline: string;
  fill?: string;
  stroke?: string;
  /** Of the line, in units of the drawing. */
  width?: number;
  opacity?: number;
  /** Moves the outline, after it has been made larger by `scale`. */
  at?: [x: number, y: number];
  scale?: number;
}

export interface Drawing {
  /** In points on the screen, and in units of the drawing. */
  width: number;
  height: number;
  shapes: Shape[];
}

export const disc = (x: number, y: number, radius: number): string =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`;

export const INK = '#1d2a33';
/** Water around a danger. */
export const SHALLOW = '#8fc9ea';
export const RED = '#d6322c';
export const GREEN = '#1f9a52';
export const YELLOW = '#ffd21f';
export const MAGENTA = '#b0308f';

const PALE = '#c3ced6';
const WHITE = '#ffffff';

/** The same in the dark: lines are pale, and neither water nor white shines. */
export const atNight = ({ shapes, ...size }: Drawing): Drawing => ({
  ...size,
  shapes: shapes.map((shape) => ({
    ...shape,
    ...(shape.stroke === INK || shape.stroke === WHITE ? { stroke: PALE } : {}),
    ...(shape.fill === SHALLOW ? { fill: '#1b4560' } : {}),
    ...(shape.fill === WHITE ? { fill: PALE } : {}),
  })),
});
