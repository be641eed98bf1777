import Color from 'color';
import type { Animation } from '@/platform/vectorAnimation/vectorAnimation';

type Point = readonly [x: number, y: number];

const LENGTH = 168;
const still = (k: unknown) => ({ a: 0, k });

interface Place {
  at?: Point;
  turned?: object;
}
const transform = ({ at = [0, 0], turned = still(0) }: Place = {}) => ({
  a: still([0, 0]),
  p: still(at),
  s: still([100, 100]),
  r: turned,
  o: still(100),
});

const color = (text: string) => still(Color(text).unitArray());
const fill = (text: string) => ({ ty: 'fl', c: color(text), o: still(100), r: 1 });
const stroke = (text: string, width: number, dashes: object[] = []) => ({
  ty: 'st',
  c: color(text),
  o: still(100),
  w: still(width),
  lc: 2,
  lj: 2,
  ...(dashes.length > 0 && { d: dashes }),
});

/** With a curve where `bends` says how far the line leans out at each point. */
const path = (
  points: readonly Point[],
  isClosed = false,
  bends: readonly [before: Point, after: Point][] = [],
) => ({
  ty: 'sh',
  ks: still({
    c: isClosed,
    v: points,
    i: points.map((_, index) => bends[index]?.[0] ?? [0, 0]),
    o: points.map((_, index) => bends[index]?.[1] ?? [0, 0]),
  }),
});
const circle = (diameter: number, at: Point = [0, 0]) => ({
  ty: 'el',
  p: still(at),
  s: still([diameter, diameter]),
});
const box = (width: number, height: number, corner: number, at: Point = [0, 0]) => ({
  ty: 'rc',
  p: still(at),
  s: still([width, height]),
  r: still(corner),
});
const group = (...it: object[]) => ({ ty: 'gr', it: [...it, { ty: 'tr', ...transform() }] });

/** The first shapes lie above the others, and the first layers too. */
const layer = (name: string, shapes: object[], place?: Place) => ({
  ddd: 0,
  ty: 4,
  nm: name,
  sr: 1,
  ks: transform(place),
  shapes,
  ip: 0,
  op: LENGTH,
  st: 0,
  bm: 0,
});
const numbered = (layers: object[]) => layers.map((one, index) => ({ ...one, ind: index + 1 }));

const DASHES = [
  { n: 'd', v: still(6) },
  { n: 'g', v: still(6) },
];

const EASE = { i: { x: [0.4], y: [1] }, o: { x: [0.4], y: [0] } };
/** Out of line, until somebody turns it. */
const TURNING = {
  a: 1,
  k: [
    { t: 0, s: [38], ...EASE },
    { t: 80, s: [0], ...EASE },
    { t: 130, s: [0], ...EASE },
    { t: LENGTH, s: [38] },
  ],
};

const LETTERS: Record<'A' | 'B', object[]> = {
  A: [
    path([
      [-5, 7],
      [0, -7],
      [5, 7],
    ]),
    path([
      [-3, 2.5],
      [3, 2.5],
    ]),
  ],
  B: [
    path(
      [
        [-4, -7],
        [1, -7],
        [1, 0],
        [-4, 0],
      ],
      true,
      [
        [
          [0, 0],
          [0, 0],
        ],
        [
          [0, 0],
          [4.5, 0],
        ],
        [
          [4.5, 0],
          [0, 0],
        ],
        [
          [0, 0],
          [0, 0],
        ],
      ],
    ),
    path(
      [
        [-4, 0],
        [2, 0],
        [2, 7],
        [-4, 7],
      ],
      true,
      [
        [
          [0, 0],
          [0, 0],
        ],
        [
          [0, 0],
          [4.8, 0],
        ],
        [
          [4.8, 0],
          [0, 0],
        ],
        [
          [0, 0],
          [0, 0],
        ],
      ],
    ),
  ],
};

interface Colors {
  line: string;
  ground: string;
  mark: string;
}

/** A boat from above: the head of the motor at its bow (B) turns until it points ahead, as the keel does (A). */
export const bowOffsetAnimation = ({ line, ground, mark }: Colors): Animation => {
  const badge = (letter: 'A' | 'B', at: Point, to: Point) =>
    layer(
      letter,
      [
        group(...LETTERS[letter], stroke(ground, 2)),
        group(circle(28), fill(mark)),
        group(path([[0, 0], to]), stroke(mark, 2)),
      ],
      { at },
    );
  const hull = path(
    [
      [0, -70],
      [62, 60],
      [54, 200],
      [-54, 200],
      [-62, 60],
    ],
    true,
    [
      [
        [-14, 18],
        [14, 18],
      ],
      [
        [0, -50],
        [0, 50],
      ],
      [
        [2, -20],
        [0, 0],
      ],
      [
        [0, 0],
        [-2, -20],
      ],
      [
        [0, 50],
        [0, -50],
      ],
    ],
  );
  const boat = [
    layer(
      'motor',
      [
        group(
          path([
            [-7, -20],
            [0, -32],
            [7, -20],
          ]),
          stroke(mark, 3),
        ),
        group(circle(8), fill(ground)),
        group(box(22, 46, 11, [0, 2]), fill(mark)),
      ],
      { at: [187.5, 150], turned: TURNING },
    ),
    layer('keel', [
      group(
        path([
          [187.5, 96],
          [187.5, 400],
        ]),
        stroke(line, 1.5, DASHES),
      ),
    ]),
    layer('boat', [group(hull, fill(ground), stroke(line, 2.5))], { at: [187.5, 220] }),
  ];
  return {
    v: '5.7.0',
    fr: 60,
    ip: 0,
    op: LENGTH,
    w: 375,
    h: 326,
    ddd: 0,
    nm: 'bow offset',
    assets: [{ id: 'boat', nm: 'boat', fr: 60, layers: numbered(boat) }],
    layers: numbered([
      badge('A', [120, 34], [66, 0]),
      badge('B', [290, 69], [-84, 0]),
      {
        ddd: 0,
        ty: 0,
        nm: 'boat',
        refId: 'boat',
        sr: 1,
        ks: { ...transform({ at: [187.5, 163] }), a: still([187.5, 244]) },
        w: 375,
        h: 488,
        ip: 0,
        op: LENGTH,
        st: 0,
        bm: 0,
      },
    ]),
  };
};
