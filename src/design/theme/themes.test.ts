/*
 * Measures the colours of each edition in each theme instead of comparing them with fixed values.
 * It first pins down mixColors, then lays translucent colours over their ground to get the
 * channels that an eye would see, and from these computes contrasts to hold against minimums.
 * Where many colours are checked, the failing ones are gathered in a list that must be empty, so a
 * failure names them all at once.
 */
import { describe, expect, test } from 'vitest';
import { type AppIdentifier, AppIdentifierType } from '@/core/config/editions';
import { createGorlinChips, type GorlinChipName } from './chips';
import { type MarkChip, markColor } from './markColor';
import { mixColors } from './mixColors';
import { mutedColor } from './mutedColor';
import { brandPalettes } from './palettes';
import { type GorlinTheme, gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from './themes';

// An omitted overlay is opaque black and so covers a hex colour wholly. '#abc' counts as #aabbcc:
// 0.9 * 170 = 153 is 99 in hex, 168.3 rounds to a8 and 183.6 to b8; the alpha digits in the row
// after it are ignored. Colours that begin with rgba, in either case, take the other way, where
// the first colour is on top.
test.each([
  ['#FFFFFF', 'rgba(0, 0, 0, 0.1)', '#e6e6e6'],
  ['#007BFF', 'rgba(255, 255, 255, 0.5)', '#80bdff'],
  ['#007BFF', undefined, '#000000'],
  ['#abc', 'rgba(0, 0, 0, 0.1)', '#99a8b8'],
  ['#aabbccdd', 'rgba(0, 0, 0, 0.1)', '#99a8b8'],
  ['rgba(255, 255, 255, 0.8)', 'rgba(0, 0, 0, 0.1)', 'rgba(249,249,249,0.82)'],
  ['RGBA(255, 255, 255, 1)', 'rgba(0, 0, 0, 0.1)', 'rgba(255,255,255,1.00)'],
  ['rgba(200, 100, 50, 0.5)', undefined, 'rgba(100,50,25,1.00)'],
])('%s with %s over or under it is %s', (color, overlay, mixed) => {
  expect(mixColors(color, overlay)).toBe(mixed);
});

type Channels = [red: number, green: number, blue: number];

/**
 * A hex colour needs all its six digits here and counts as opaque. The result has no alpha, so it
 * can serve as the ground for the next colour.
 */
const channelsOver = (color: string, under: Channels): Channels => {
  const [red = 0, green = 0, blue = 0, alpha = 1] = color.startsWith('#')
    ? [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16))
    : (color.match(/[\d.]+/g) ?? []).map(Number);
  const over = (upper: number, lower: number) => upper * alpha + lower * (1 - alpha);
  return [over(red, under[0]), over(green, under[1]), over(blue, under[2])];
};

/** Relative luminance and contrast as the WCAG define them. */
const luminance = (channels: Channels) => {
  const [red = 0, green = 0, blue = 0] = channels.map((channel) => {
    const part = channel / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};
/**
 * A translucent colour is first laid over the ground. Sorting makes the quotient at least 1
 * whichever is lighter; black on white gives 1.05 / 0.05 = 21.
 */
const contrast = (color: string, ground: Channels) => {
  const [lower = 0, higher = 0] = [luminance(channelsOver(color, ground)), luminance(ground)].sort(
    (a, b) => a - b,
  );
  return (higher + 0.05) / (lower + 0.05);
};

/** Drawn as lines of text as well, wherever on a screen. */
const STATUSES: readonly MarkChip[] = ['InfoDefault', 'PositiveDefault', 'WarningDefault', 'NegativeDefault'];
const MARKS: readonly MarkChip[] = [
  ...STATUSES,
  'NegativePressed',
  'UI3Active',
  'UITranslucentDefault',
  'UITranslucentDefaultPressed',
];
/**
 * These are measured by their own surface at night too, as markColor has no brighter colour for
 * them.
 */
const BRIGHT_MARKS: readonly GorlinChipName[] = [
  'BrandPrincipleDefault',
  'SystemPrincipleDefault',
  'PositiveActive',
  'NegativeActive',
];

const editions = Object.values(AppIdentifierType);
const bases = [gorlinLightTheme, gorlinDarkTheme, gorlinNightTheme];
/**
 * The base gives the type, on which markColor and mutedColor depend; its chips are replaced by
 * those built from the edition's palette.
 */
const themes = editions.flatMap((edition) =>
  bases.map((base): [AppIdentifier, GorlinTheme['type'], GorlinTheme] => [
    edition,
    base.type,
    { ...base, gorlinChips: createGorlinChips(brandPalettes[edition][base.type]) },
  ]),
);

describe.each(themes)('%s, %s theme', (_edition, _type, theme) => {
  const { gorlinChips } = theme;
  // Both are laid over black first, which alters nothing while they are opaque.
  const sheet = channelsOver(gorlinChips.UI1Default.surface, [0, 0, 0]);
  const page = channelsOver(gorlinChips.Background.surface, [0, 0, 0]);

  test('text is readable on every surface that is not disabled', () => {
    const faint = Object.entries(gorlinChips)
      .filter(([name]) => !name.endsWith('Disabled'))
      .flatMap(([name, { surface, on, subOn }]) =>
        [sheet, page].flatMap((under) => {
          // A translucent surface looks different on a sheet and on a page, so its text has to
          // pass on both.
          const ground = channelsOver(surface, under);
          return [
            { name, text: 'on', reached: contrast(on, ground), needed: 4.5 },
            { name, text: 'subOn', reached: contrast(subOn, ground), needed: 3 },
          ];
        }),
      )
      .filter(({ reached, needed }) => reached < needed);
    expect(faint).toEqual([]);
  });

  test('placeholders, and surface colours that serve as text or marks, are readable', () => {
    const colors = {
      placeholder: gorlinChips.Base.strokeOn,
      ...Object.fromEntries(MARKS.map((chip) => [chip, markColor(theme, chip)])),
      ...Object.fromEntries(BRIGHT_MARKS.map((chip) => [chip, gorlinChips[chip].surface])),
    };
    const faint = Object.entries(colors).filter(([, color]) => contrast(color, sheet) < 3);
    // Only the statuses are held to the page as well.
    const faintOnPage = STATUSES.filter((chip) => contrast(markColor(theme, chip), page) < 3);
    expect([faint, faintOnPage]).toEqual([[], []]);
  });

  test("what isn't chosen can be read, and told from what is", () => {
    const muted = mutedColor(theme);
    expect(contrast(muted, sheet)).toBeGreaterThanOrEqual(4.5);
    // With a muted contrast of 5, the chosen text has to exceed 7.
    expect(contrast(gorlinChips.UI1Default.on, sheet)).toBeGreaterThan(1.4 * contrast(muted, sheet));
  });

  test('small print that says what is wrong is readable without a surface of its own', () => {
    const { on } = gorlinChips.NegativeTranslucentDefault;
    expect(Math.min(contrast(on, sheet), contrast(on, page))).toBeGreaterThanOrEqual(4.5);
  });
});

test('nothing in the night themes takes the dark from the eyes: no blue, little green, nothing bright', () => {
  const harmful = editions
    .flatMap((edition) => Object.entries(brandPalettes[edition].night))
    .filter(([, color]) => {
      const [red, green, blue] = channelsOver(color, [0, 0, 0]);
      // Each token counts as seen over black. Red 200 with green 100 just passes the second rule;
      // green 101 would fail it.
      return blue > 0 || green > red / 2 || luminance([red, green, blue]) > 0.35;
    });
  expect(harmful).toEqual([]);
});

test('the chip table is complete, and each chip draws with its own group', () => {
  const { gorlinChips: chips } = gorlinLightTheme;
  const palette = brandPalettes['orvane-app-native'].light;
  // Has to be changed together with the table in chips.ts.
  expect(Object.keys(chips)).toHaveLength(74);
  expect(chips.UITranslucentDefaultPressed).toEqual({
    surface: palette.uiTranslucentPressed,
    on: palette.onSurfaceDefault,
    subOn: palette.subOnDefault,
    strokeOn: mixColors(palette.uiTranslucentPressed, palette.strokeOnDefault),
  });
  expect(chips.WarningPressed.on).toBe(palette.onSurfaceDefault);
  expect(chips.WarningActive.on).toBe(palette.onSurfaceInverted);
  expect(chips.UIInvertedDisabled.subOn).toBe(palette.subOnInvertedDisabled);
  expect(chips.InfoTranslucentDisabled.on).toBe(palette.onSurfaceInfoDisabled);
  // Screens append two digits of opacity to these.
  for (const { gorlinChips } of bases) {
    // Exactly six digits, so that two more make #rrggbbaa.
    expect(gorlinChips.UI1Default.on).toMatch(/^#[\da-f]{6}$/i);
    expect(gorlinChips.UI1Default.subOn).toMatch(/^#[\da-f]{6}$/i);
  }
});
