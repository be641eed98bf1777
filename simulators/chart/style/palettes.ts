/** Colours of a chart. Depths go from the shallowest to the deepest water. */
export interface Palette {
  /** The sheet of symbols that can be seen on it. */
  symbols: 'day' | 'night';
  land: string;
  /** Where the chart isn't on board. */
  unknown: string;
  /** Where houses stand. */
  town: string;
  shore: string;
  depths: readonly [string, string, string, string];
  depthLine: string;
  safetyLine: string;
  depthText: string;
  /** Figures above the safety depth: they matter most, and stand on the strongest blue. */
  shallowText: string;
  /** Water that the alert for shallow areas warns of. */
  alert: string;
  /** Figures of such depths: a small shoal's colour can't be seen behind its figure. */
  alertText: string;
  landText: string;
  landHalo: string;
  seaText: string;
  /** Around every text on the water. */
  halo: string;
  /** Borders of areas with rules of their own. */
  area: string;
  /** In the dark symbols are there without drawing the eye. */
  symbolOpacity: number;
  /** The brightest that a picture or a colour of the user's own may be. */
  glare: number;
}

const DAY: Palette = {
  symbols: 'day',
  land: '#efe3bd',
  unknown: '#cdd2d5',
  town: '#e3cf9a',
  shore: '#8b7a4b',
  depths: ['#7fbfe3', '#a9d5ee', '#d4eaf7', '#f4fafd'],
  depthLine: '#7fa9c2',
  safetyLine: '#2f6f97',
  depthText: '#2b4759',
  shallowText: '#152c39',
  alert: '#f2a49b',
  alertText: '#a8201a',
  landText: '#4a443d',
  landHalo: '#f7f0da',
  seaText: '#13689b',
  halo: '#ffffff',
  area: '#b0409a',
  symbolOpacity: 1,
  glare: 1,
};

const NIGHT: Palette = {
  symbols: 'night',
  land: '#2b2a22',
  unknown: '#1d2124',
  town: '#3a3626',
  shore: '#6d6542',
  depths: ['#1d4a66', '#173a52', '#112a3d', '#0b1a27'],
  depthLine: '#33586f',
  safetyLine: '#5d93b3',
  depthText: '#a3bccb',
  shallowText: '#cfe0eb',
  alert: '#6a2a2a',
  alertText: '#d97a6c',
  landText: '#9a9280',
  landHalo: '#1b1a15',
  seaText: '#5f9dc2',
  halo: '#0a141d',
  area: '#8d4a80',
  symbolOpacity: 0.65,
  glare: 0.4,
};

/** The colours that official electronic charts have everywhere. */
const ENC_DAY: Palette = {
  ...DAY,
  land: '#c9b97a',
  town: '#b3a05c',
  shore: '#524c3a',
  depths: ['#73b6ef', '#98c5f2', '#bad5e1', '#d4eaee'],
  depthLine: '#7d898c',
  safetyLine: '#3f4a4d',
  depthText: '#2b3335',
  halo: '#d4eaee',
  area: '#c545c3',
};

const ENC_NIGHT: Palette = {
  ...NIGHT,
  land: '#33301f',
  town: '#453f24',
  shore: '#8a8468',
  depths: ['#1b3c5a', '#152e47', '#0d1d2e', '#04090f'],
  depthLine: '#4b5457',
  safetyLine: '#7d898c',
  depthText: '#aeb9bc',
  area: '#8a3088',
};

/** Names of towns that can be read on dark pictures of the land. */
export const overLandPictures = (palette: Palette): Palette => ({
  ...palette,
  landText: palette.glare < 1 ? '#a9a496' : '#ffffff',
  landHalo: '#1c2a1a',
});

/** Texts and lines that can be read on dark pictures of land and sea. */
export const overPictures = (palette: Palette): Palette => ({
  ...overLandPictures(palette),
  symbols: 'night',
  shore: '#9fb08a',
  depthLine: '#4f8aa8',
  safetyLine: '#9fd4ee',
  depthText: '#c4dfee',
  shallowText: '#ffffff',
  alertText: '#ffb0a6',
  seaText: '#b9e2f8',
  halo: '#0b1d2b',
  area: '#f0a6e4',
});

export interface ChartStyle {
  palette: Palette;
  /** Shows official charts alone. */
  isOfficial: boolean;
}

/** The styles that the engine serves, by the ids that the application knows them by. */
export const STYLES: Partial<Record<string, ChartStyle>> = {
  default: { palette: DAY, isOfficial: false },
  night: { palette: NIGHT, isOfficial: false },
  enc: { palette: ENC_DAY, isOfficial: true },
  enc_night: { palette: ENC_NIGHT, isOfficial: true },
  nooa: { palette: ENC_DAY, isOfficial: false },
  nooa_night: { palette: ENC_NIGHT, isOfficial: false },
  orvane: { palette: DAY, isOfficial: false },
  orvane_night: { palette: NIGHT, isOfficial: false },
};
