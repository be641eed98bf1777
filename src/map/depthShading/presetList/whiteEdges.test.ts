import { expect, it } from 'vitest';
import { whiteEdges } from './whiteEdges';

const WHITE = '#FFFFFF';
const BLUE = '#0000FF';

it.each([
  ['one white band', [WHITE], ['LR']],
  ['two and a blue one', [WHITE, WHITE, BLUE], ['L', 'L', '']],
  ['a white one after a blue one', [BLUE, WHITE], ['', 'R']],
  ['a white one between blue ones', [BLUE, WHITE, BLUE], ['', '', '']],
])('outlines %s', (_what, colors, sides) => {
  const outlined = colors.map((color, index) => {
    const edges = whiteEdges(color, colors[index - 1], colors[index + 1]);
    expect(edges?.borderTopWidth).toBe(color === WHITE ? 2 : undefined);
    return `${edges?.borderLeftWidth ? 'L' : ''}${edges?.borderRightWidth ? 'R' : ''}`;
  });
  expect(outlined).toEqual(sides);
});
