import type { GorlinChip, GorlinChipName } from './chips';
import type { GorlinTheme } from './themes';
import { GorlinThemeType } from './themeType';

type ChipColor = readonly [GorlinChipName, keyof GorlinChip];
const info: ChipColor = ['InfoTranslucentDefault', 'on'];
const positive: ChipColor = ['PositiveTranslucentDefault', 'on'];
const warning: ChipColor = ['WarningTranslucentDefault', 'on'];
const negative: ChipColor = ['NegativeTranslucentDefault', 'on'];
const muted: ChipColor = ['Base', 'strokeOn'];

const AT_NIGHT = {
  InfoDefault: info,
  InfoPressed: info,
  PositiveDefault: positive,
  PositivePressed: positive,
  WarningDefault: warning,
  WarningPressed: warning,
  NegativeDefault: negative,
  NegativePressed: negative,
  UI3Active: muted,
  UITranslucentDefault: muted,
  UITranslucentDefaultPressed: muted,
} as const satisfies Partial<Record<GorlinChipName, ChipColor>>;

export type MarkChip = keyof typeof AT_NIGHT;

/**
 * The surface colour of a chip, for what is drawn in it and doesn't carry the chip's own text: a dot, a bar, an
 * icon, a badge, a line of text. Eyes that are used to the dark bear only dim reds, and those have too few steps
 * for a surface that carries text and also stands out by itself. So these surfaces stay dark at night, and
 * marks take a brighter colour of the same meaning.
 */
export const markColor = (
  { type, gorlinChips }: Pick<GorlinTheme, 'type' | 'gorlinChips'>,
  chip: MarkChip,
): string => {
  if (type !== GorlinThemeType.Night) return gorlinChips[chip].surface;
  const [brighter, role] = AT_NIGHT[chip];
  return gorlinChips[brighter][role];
};
