/** The icons that follow the caller's colour, on the same grid and with the same pen as the icon font. */
export function iconSvg(content: string): string {
  return `<svg width="24" height="24" viewBox="0 0 24 24" fill="none" xmlns="http://www.w3.org/2000/svg">${content}</svg>`;
}

export function illustrationSvg(content: string): string {
  return `<svg width="64" height="64" viewBox="0 0 64 64" fill="none" xmlns="http://www.w3.org/2000/svg">${content}</svg>`;
}

/** Parts of an icon that stand for a step that is not reached, such as the upper bars of a weak signal. */
export const FAINT = 0.2;

type Pen = { color?: string; opacity?: number; width?: number };

export function line(path: string, { color = 'currentColor', opacity = 1, width = 2 }: Pen = {}): string {
  const faint = opacity === 1 ? '' : ` stroke-opacity="${opacity}"`;
  return `<path d="${path}" stroke="${color}"${faint} stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
}

export function area(path: string, { color = 'currentColor', opacity = 1 }: Omit<Pen, 'width'> = {}): string {
  const faint = opacity === 1 ? '' : ` fill-opacity="${opacity}"`;
  return `<path d="${path}" fill="${color}"${faint}/>`;
}
