/*
 * Builds the SVG texts of several action icons once, at load, from stroked and filled paths that
 * follow the caller's colour.
 */
import { area, iconSvg, line } from './svgDocument';

const RIBBON = 'M18 7v14l-6-4-6 4V7a4 4 0 0 1 4-4h4a4 4 0 0 1 4 4z';

export const transferIcon = iconSvg(line('M3 8h18m-4-4 4 4-4 4') + line('M21 16H3m4-4-4 4 4 4'));

export const bookmarkIcon = iconSvg(line(RIBBON));

/**
 * Filling and stroking the same path keeps the outline unchanged when a bookmark is saved.
 */
export const savedBookmarkIcon = iconSvg(area(RIBBON) + line(RIBBON));

export const ipCameraIcon = iconSvg(
  line('M3 4h18') +
    line('M6 4v7a6 6 0 0 0 12 0V4') +
    line('M6 9h12') +
    area('M10 12.500a2 2 0 1 0 4 0 2 2 0 1 0-4 0'),
);

export const reorderHandleIcon = iconSvg(
  [8.5, 11.5, 14.5]
    .map((y) => `<line x1="5" y1="${y}" x2="19" y2="${y}" stroke="currentColor" stroke-opacity="0.6"/>`)
    .join(''),
);
