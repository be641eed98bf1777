/*
 * Checks both ways in which an icon is drawn, as a font glyph and as an SVG text, along with the
 * colours each takes from the theme and the badge beside it. Most cases go through one helper that
 * renders under a chosen theme and returns the container. The last SVG case skips rendering and
 * parses each text of the table itself, so a malformed drawing is found even if no other case uses
 * it.
 */
import { render, screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { GorlinThemeContext } from '../theme/GorlinThemeContext';
import { gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from '../theme/themes';
import { GorlinIcon, type GorlinIconProps } from './GorlinIcon';
import { GorlinIcons, type GorlinIconsType } from './gorlinIcons';
import { svgIconTable } from './svgIconTable';

const draw = (props: GorlinIconProps, theme = gorlinLightTheme) => {
  const { container } = render(
    <GorlinThemeContext.Provider value={{ theme }}>
      <GorlinIcon {...props} />
    </GorlinThemeContext.Provider>,
  );
  return container;
};

/**
 * Lets the DOM rewrite a colour in its own notation, for instance #ff0000 as rgb(255, 0, 0).
 * Computed styles come back in that form, so a plain string comparison would fail without this.
 */
const written = (color: string) => {
  const probe = document.createElement('i');
  probe.style.color = color;
  return probe.style.color;
};

describe('a glyph', () => {
  test.each<[GorlinIconsType, number]>([
    ['hour-circuits', 0xe900],
    ['add-location', 0xe905],
    ['boat-ramp', 0xe91b],
  ])('%s is drawn as its character of the icon font', (name, codePoint) => {
    draw({ name, size: 32 });
    const glyph = screen.getByText(String.fromCodePoint(codePoint));
    expect(getComputedStyle(glyph)).toMatchObject({ fontFamily: 'GorlinIcons', fontSize: '32px' });
  });

  test.each([
    ['its own colour', '#ff0000', '#ff0000'],
    ['the text colour of the theme without one', undefined, gorlinDarkTheme.gorlinChips.UI1Default.on],
    ['the text colour of the theme for an empty one', '', gorlinDarkTheme.gorlinChips.UI1Default.on],
  ])('takes %s', (_, color, expected) => {
    // The icon renders a fragment, which adds no element of its own, so the glyph is the
    // container's first child.
    const glyph = draw({ name: GorlinIcons.Add, color }, gorlinDarkTheme).firstElementChild!;
    expect(getComputedStyle(glyph).color).toBe(written(expected));
  });
});

describe('an SVG drawing', () => {
  test('comes out at the size of an icon, whatever its own grid', () => {
    draw({ name: 'weather_fog', testID: 'fog' });
    const drawing = screen.getByTestId('fog');
    expect([drawing.getAttribute('width'), drawing.getAttribute('height')]).toEqual(['24', '24']);
    expect(drawing.getAttribute('viewBox')).toBe('0 0 64 64');
  });

  test('keeps its fixed colours beside the one that it is given', () => {
    // Red is asked for, yet the flakes must stay blue, because their colour is written into the
    // drawing.
    const snow = draw({ name: 'weather_snow', color: 'red' }).innerHTML;
    expect(snow).toContain('#0D82FF');
  });

  test.each<GorlinIconsType>(['volume-mute', 'reorder-handle'])('%s can be seen on the dark', (name) => {
    const drawing = draw({ name }, gorlinDarkTheme);
    // Strokes inside a mask only cut away part of the drawing and are never seen, so their black
    // doesn't count. The crossed-out speaker has such a stroke.
    const visible = [...drawing.querySelectorAll('[stroke]')].filter((part) => !part.closest('mask'));
    // Comparing sets also fails when no visible stroke is found at all, which a check of each
    // stroke would let pass.
    expect(new Set(visible.map((part) => part.getAttribute('stroke')))).toEqual(new Set(['currentColor']));
  });

  test.each<[GorlinIconsType, 'BrandPrincipleDefault' | 'PositiveDefault' | 'NegativeDefault']>([
    ['rotation-marker-north', 'BrandPrincipleDefault'],
    ['rotation-marker-course', 'PositiveDefault'],
    ['rotation-marker-heading', 'NegativeDefault'],
  ])('%s points in the colour of what turns the map', (name, chip) => {
    const { gorlinChips } = gorlinDarkTheme;
    // The red passed here must have no effect: the marker's three colours come from the theme.
    const marker = draw({ name, color: 'red' }, gorlinDarkTheme).innerHTML;
    expect(marker).toContain(`fill="${gorlinChips[chip].surface}"`);
    expect(marker).toContain(`stroke="${gorlinChips.UI1Default.on}"`);
    expect(marker).toContain(`stroke="${gorlinChips.UI2Default.surface}"`);
    // A leftover placeholder would be an invalid colour, so none of the three words may survive
    // the replacement.
    expect(marker).not.toMatch(/primaryColor|secondaryColor|tertiary/);
  });

  test('points in a colour that can be seen at night', () => {
    const { PositiveTranslucentDefault } = gorlinNightTheme.gorlinChips;
    const marker = draw({ name: 'rotation-marker-course' }, gorlinNightTheme).innerHTML;
    expect(marker).toContain(`fill="${PositiveTranslucentDefault.on}"`);
  });

  test('takes its gradient from no other drawing, which may be hidden', () => {
    const { container } = render(
      <>
        <GorlinIcon name="weather_clear" />
        <GorlinIcon name="weather_clear" />
      </>,
    );
    // Each of these drawings has one gradient and one circle, so both lists run in the same order
    // and can be compared pair by pair.
    const [gradients, discs] = ['linearGradient', 'circle'].map((part) => [
      ...container.querySelectorAll(part),
    ]);
    expect(discs!.map((disc) => disc.getAttribute('fill'))).toEqual(
      gradients!.map(({ id }) => `url(#${id})`),
    );
    expect(gradients![0]!.id).not.toBe(gradients![1]!.id);
  });

  test('is a whole document that draws something, for every name that the font lacks', () => {
    // An entry counts as broken if it doesn't parse, if it holds no shape with its geometry set,
    // or if a failed template left NaN or undefined in its text.
    const broken = Object.entries(svgIconTable).filter(([, text]) => {
      const drawing = new DOMParser().parseFromString(text, 'image/svg+xml');
      const shapes = drawing.querySelectorAll('svg[viewBox] :is(path[d], circle[r], line[x1], rect[width])');
      return drawing.querySelector('parsererror') || shapes.length === 0 || /NaN|undefined/.test(text);
    });
    expect(broken).toEqual([]);
    // Pins the size of the table, so adding or removing a drawing means changing this number too.
    expect(Object.keys(svgIconTable)).toHaveLength(35);
  });
});

test('the badge sits at the corner of what holds the icon, half as large, and goes again', () => {
  const { container, rerender } = render(<GorlinIcon name="notification" size={56} hasBadge />);
  // The badge follows the icon as a second child. From a size of 56 come a width of 28 and a
  // corner radius of 14, a full circle.
  const badge = getComputedStyle(container.children[1]!);
  expect(badge).toMatchObject({
    position: 'absolute',
    top: '0px',
    right: '0px',
    width: '28px',
    height: '28px',
  });
  expect(badge.borderTopLeftRadius).toBe('14px');
  expect(badge.backgroundColor).toBe(written(gorlinLightTheme.gorlinChips.WarningDefault.surface));
  rerender(<GorlinIcon name="notification" size={56} />);
  expect(container.children).toHaveLength(1);
});
