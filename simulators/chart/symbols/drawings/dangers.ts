/*
 * Drawings of rocks, wrecks and obstructions, each made of thin lines on the same shallow-water
 * disc. The keys are the names of the symbols in the sprite.
 */
import { type Drawing, disc, INK, SHALLOW, type Shape } from './shapes';

const around: Shape = { outline: disc(10, 10, 8.6), fill: SHALLOW, stroke: INK, width: 1, opacity: 0.85 };
/**
 * Outlines are given in a box of 20 by 20, with 10, 10 as the centre of the disc.
 */
const danger = (...shapes: Shape[]): Drawing => ({ width: 20, height: 20, shapes: [around, ...shapes] });
const line = (outline: string): Shape => ({ outline, stroke: INK, width: 1.6 });

export const DANGERS: Record<string, Drawing> = {
  /** Always covered. */
  rock_under: danger(line('M10 5v10M5 10h10')),
  /** Awash when the tide is at its lowest. */
  rock_awash: danger(
    line('M10 5v10M5 10h10'),
    ...[
      [6.7, 6.7],
      [13.3, 6.7],
      [6.7, 13.3],
      [13.3, 13.3],
    ].map(([x = 0, y = 0]): Shape => line(disc(x, y, 0.3))),
  ),
  /** Covers and uncovers. */
  rock_dries: danger(line('M10 4.8v10.4M5.5 7.4l9 5.2M5.5 12.6l9 -5.2')),
  wreck: danger(line('M4.5 10h11M7 7.6v4.8M10 6.2v7.6M13 7.6v4.8')),
  obstruction: danger(line(disc(10, 10, 1.2))),
};
