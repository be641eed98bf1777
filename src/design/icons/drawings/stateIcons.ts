/*
 * Builds icons for a level or a muted state. Parts of a level are listed from lowest to highest,
 * because their index decides whether they are drawn in full or faint, while the dot or speaker
 * beside them stays full.
 */
import { area, FAINT, iconSvg, line } from './svgDocument';

const BARS = [
  'M3 15a1 1 0 0 1 1-1h2a1 1 0 0 1 1 1v5a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1z',
  'M10 10a1 1 0 0 1 1-1h2a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1z',
  'M17 4a1 1 0 0 1 1-1h2a1 1 0 0 1 1 1v16a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1z',
];
const WIFI_DOT = 'M12 18h.01';
const WIFI_ARCS = [
  'M9.172 15.172a4 4 0 0 1 5.656 0',
  'M6.343 12.343a8 8 0 0 1 11.314 0',
  'M3.515 9.515c4.686-4.687 12.284-4.687 17 0',
];
const SPEAKER = 'M6 15H4a1 1 0 0 1-1-1v-4a1 1 0 0 1 1-1h2l3.5-4.5A.8.8 0 0 1 11 5v14a.8.8 0 0 1-1.5.5L6 15';
const NEAR_WAVE = 'M15 8a5 5 0 0 1 0 8';
const FAR_WAVE = 'M17.7 5a9 9 0 0 1 0 14';

const SLASH = 'M3 3l18 18';
const BESIDE_SLASH = 'M4.25 1.75l18 18';

/** Draws as many steps as are reached in full, and the rest faint. */
function steps(paths: string[], reached: number, draw: typeof line): string {
  // With a strength of 1, the first path is full and the rest have opacity 0.2. Zero leaves them
  // all faint, and a number beyond the list draws them all in full.
  return paths.map((path, index) => draw(path, { opacity: index < reached ? 1 : FAINT })).join('');
}

export const signalIcon = (strength: number) => iconSvg(steps(BARS, strength, area));

export const wifiIcon = (strength: number) => iconSvg(line(WIFI_DOT) + steps(WIFI_ARCS, strength, line));

export const volumeIcon = (volume: number) =>
  iconSvg(line(SPEAKER) + steps([NEAR_WAVE, FAR_WAVE], volume, line));

/** Along one side of the slash the drawing is left out, so that the two stay apart on every ground. */
function crossedOut(name: string, content: string): string {
  // Black hides what a mask covers and white keeps it. This line is the slash moved by 1.25 right
  // and up, so the gap lies along its upper right side.
  const gap = line(BESIDE_SLASH, { color: 'black', width: 1.6 });
  return iconSvg(
    `<mask id="${name}" maskUnits="userSpaceOnUse" x="0" y="0" width="24" height="24"><path d="M0 0h24v24H0z" fill="white"/>${gap}</mask><g mask="url(#${name})">${content}</g>${line(SLASH)}`,
  );
}

/**
 * Zero steps leave both waves faint here, while the muted icon below keeps them full under the
 * slash.
 */
export const soundOffIcon = crossedOut('sound-off', line(SPEAKER) + steps([NEAR_WAVE, FAR_WAVE], 0, line));

export const mutedIcon = crossedOut('muted', line(SPEAKER) + steps([NEAR_WAVE, FAR_WAVE], 2, line));
