/*
 * Compares the swept distances with a slow measurement against every piece of a jagged, closed
 * coast. Both sides work from the same pieces: `shoreDistance` gets them flattened, and `exact`
 * goes through them for one point at a time. Points that differ by more than 30 metres are
 * gathered, and there must be none.
 */
import { expect, it } from 'vitest';
import { chance } from '../geometry/chance';
import { metresAcross } from '../geometry/world';
import { shoreDistance } from './shoreDistance';

/** A closed coast with a corner at each of many chance distances from its middle. */
const island = (corners: number): [number, number][] =>
  Array.from({ length: corners }, (_, corner) => {
    const angle = (2 * Math.PI * corner) / corners;
    const radius = 0.0004 + 0.0004 * chance(corner, 1);
    return [0.5 + radius * Math.cos(angle), 0.3 + radius * Math.sin(angle)];
  });

it('measures to the nearest shore, below zero on land, up to a limit', () => {
  const corners = island(40);
  // The remainder leads corner 39 back to corner 0; without that piece the ring would stay open
  // and land could not be told from sea.
  const pieces = corners.map((corner, index) => [...corner, ...(corners[(index + 1) % 40] ?? corner)]);
  const grid = { columns: 61, rows: 61, minX: 0.4985, minY: 0.2985, step: 0.000_05 };
  const limit = 15_000;
  const measured = shoreDistance(new Float64Array(pieces.flat()), grid, limit);

  const exact = (x: number, y: number) => {
    let isLand = false;
    let least = Infinity;
    for (const [fromX = 0, fromY = 0, toX = 0, toY = 0] of pieces) {
      isLand =
        fromY <= y !== toY <= y && fromX + ((y - fromY) / (toY - fromY)) * (toX - fromX) < x
          ? !isLand
          : isLand;
      // The nearest place may fall between two of these samples, so this distance can come out
      // slightly long.
      for (let part = 0; part <= 200; part++) {
        const [nearX, nearY] = [fromX + (part / 200) * (toX - fromX), fromY + (part / 200) * (toY - fromY)];
        least = Math.min(least, Math.hypot(nearX - x, nearY - y));
      }
    }
    return (isLand ? -1 : 1) * Math.min(limit, least * metresAcross(y));
  };
  const wrong = [...measured].filter((metres, index) => {
    const x = grid.minX + (index % 61) * grid.step;
    const y = grid.minY + Math.floor(index / 61) * grid.step;
    return Math.abs(metres - exact(x, y)) > 30;
  });
  expect(wrong).toEqual([]);
});
