/** White takes away what lies under it. */
export type Ink = 'none' | 'currentColor' | 'white';

export interface Stroke {
  outline: string;
  fill: Ink;
  stroke: Ink;
  strokeWidth: number;
  opacity: number;
}

function readInk(text: string | undefined, otherwise: Ink): Ink {
  if (text === undefined) return otherwise;
  if (text === 'none' || text === 'currentColor' || text === 'white') return text;
  throw new Error(`an icon is drawn in currentColor and cut out in white, not in "${text}"`);
}

/** Icon drawings hold nothing but `path` elements. What one doesn't say is a line of 2 in the current colour. */
export function readStrokes(svg: string): Stroke[] {
  const elements = [...svg.matchAll(/<(\w+)\b([^>]*)>/g)].filter(([, tag]) => tag !== 'svg');
  return elements.map(([, tag, text = '']) => {
    const attributes = new Map(
      [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, key, value]) => [key, value]),
    );
    const outline = attributes.get('d');
    if (tag !== 'path' || !outline || attributes.has('transform')) {
      throw new Error(`an icon is drawn with plain paths only, not with <${tag}${text}>`);
    }
    return {
      outline,
      fill: readInk(attributes.get('fill'), 'none'),
      stroke: readInk(attributes.get('stroke'), 'currentColor'),
      strokeWidth: Number(attributes.get('stroke-width') ?? 2),
      opacity: Number(attributes.get('opacity') ?? 1),
    };
  });
}
