type Rgba = readonly [red: number, green: number, blue: number, alpha: number];

const numbersOf = (color: string): Rgba => {
  const [red = 0, green = 0, blue = 0, alpha = 1] = (color.match(/\d+(\.\d+)?/g) ?? []).map(Number);
  return [red, green, blue, alpha];
};

const channelsOf = (hex: string) => {
  const digits = hex.length === 4 ? hex.replace(/[^#]/g, '$&$&') : hex;
  return [1, 3, 5].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
};

/** Here the first colour is the upper layer; the outlines of translucent chips are tuned to it. */
const mixRgbaColors = (color: string, overlay: string) => {
  const [red1, green1, blue1, alpha1] = numbersOf(color);
  const [red2, green2, blue2, alpha2] = numbersOf(overlay);
  const under = alpha2 * (1 - alpha1);
  const alpha = alpha1 + under;
  const mix = (upper: number, lower: number) => Math.round((upper * alpha1 + lower * under) / alpha);
  return `rgba(${mix(red1, red2)},${mix(green1, green2)},${mix(blue1, blue2)},${alpha.toFixed(2)})`;
};

/** Lays the overlay over an opaque colour. Two translucent colours are layered the other way round. */
export const mixColors = (color: string, overlay = 'rgba(0, 0, 0, 1)'): string => {
  if (/^rgba/i.test(color)) return mixRgbaColors(color, overlay);
  const [red, green, blue, alpha] = numbersOf(overlay);
  const over = [red, green, blue];
  const mixed = channelsOf(color).map((channel, at) =>
    Math.round((1 - alpha) * channel + alpha * (over[at] ?? 0)),
  );
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
};
