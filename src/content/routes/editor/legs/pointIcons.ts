/** Drawn 24 wide. What is written in `currentColor` takes the colour that the route has there. */
const svg = (parts: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24">${parts}</svg>`;

const roundedSquare = (fill: string) =>
  `<rect x="3" y="3" width="18" height="18" rx="5" fill="${fill}" stroke="#FFFFFF" stroke-width="2"/>`;
const DOT = '<circle cx="12" cy="12" r="3" fill="#FFFFFF"/>';
const SQUARES = [
  [0, 0],
  [2, 0],
  [1, 1],
  [0, 2],
  [2, 2],
]
  .map(
    ([x = 0, y = 0]) => `<rect x="${8.5 + 2.4 * x}" y="${7 + 2 * y}" width="2.4" height="2" fill="#FFFFFF"/>`,
  )
  .join('');

export const START_ICON = svg(roundedSquare('currentColor') + DOT);
export const ROUTE_POINT_ICON = svg(
  `<circle cx="12" cy="12" r="8" fill="currentColor" stroke="#FFFFFF" stroke-width="2"/>${DOT}`,
);
/** A chequered flag, black and white whatever the route's colour. */
export const DESTINATION_ICON = svg(
  `${roundedSquare('#000000')}<path d="M8 6.5v11" stroke="#FFFFFF" stroke-width="1"/>${SQUARES}`,
);
export const SHALLOW_WATER_ICON = svg(
  '<circle cx="12" cy="12" r="10.5" fill="#E5B801" stroke="#000000" stroke-opacity="0.2" stroke-width="0.5"/>' +
    '<circle cx="12" cy="12" r="9.6" fill="none" stroke="#FFFFFF" stroke-width="1.3"/>' +
    '<path d="M12 5.4 18.6 12 12 18.6 5.4 12Z" fill="#FFFFFF"/>' +
    '<path d="M12 8.6v4M12 14.3v1.2" stroke="#000000" stroke-width="1.4" stroke-linecap="round"/>',
);
