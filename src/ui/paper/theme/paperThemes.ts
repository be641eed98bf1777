import { BACKGROUND_BRAND_COLOR, DEFAULT_PRIMARY_COLOR } from '@/core/config/edition';
import { roundness } from '@/design/theme/fonts';
import { alpha, darken } from './colorTools';

const WHITE = 'rgba(255, 255, 255, 1)';
const BLACK = 'rgba(0, 0, 0, 1)';
const ORANGE = 'rgba(228, 114, 27, 1)';

export const weatherCardColors = {
  charcoal: '#4A4A4A',
  nero: '#282828',
  dimGray: '#6a6a6a',
  nobel: '#9c9c9c',
} as const;

const lightColors = {
  main: 'rgba(60, 60, 60, 1)',
  backgroundDark: 'rgba(240, 240, 240, 1)',
  backgroundBlack: BLACK,
  backgroundBrand: BACKGROUND_BRAND_COLOR,
  shadow: 'rgba(0,0,0,0.4)',
  backgroundTranslucent: alpha(WHITE, 0.4),
  accentSelect: alpha('rgba(59, 64, 67, 1)', 0.06),
  textAttribution: 'rgba(15, 15, 15, 1)',
  textSecondary: 'rgba(59, 64, 67, 0.8)',
  textError: 'rgba(221, 31, 38, 1)',
  border: 'rgba(0, 0, 0, 0.08)',
  divider: 'rgba(0, 0, 0, 0.04)',
  hintBackground: '#276EF1',
  transparent: alpha(WHITE, 0),
  grey: 'rgba(33, 33, 33, 1)',
  black: BLACK,
  white: WHITE,
  red: 'rgba(240, 5, 33, 1)',
  green: 'rgba(65, 217, 154, 1)',
  blue: 'rgba(28, 63, 148, 1)',
  redTranslucent: 'rgba(240, 5, 33, 0.5)',
  yellow: 'rgba(235, 189, 2, 1)',
  orange: 'rgba(245, 127, 23, 1)',
  facebookBlue: 'rgba(59, 89, 152, 1)',
  universalBlue: 'rgba(13, 110, 222, 1)',
  magenta: 'rgba(229, 17, 126, 1)',
  strongRed: 'rgba(215, 92, 43, 1)',
  blackTransclucent: alpha(BLACK, 0.26),
  primaryDark: darken(DEFAULT_PRIMARY_COLOR, 0.2),
  accentDark: darken(DEFAULT_PRIMARY_COLOR, 0.2),
  primary: DEFAULT_PRIMARY_COLOR,
  accent: DEFAULT_PRIMARY_COLOR,
  background: WHITE,
  surface: darken(WHITE, 0.1),
  text: 'rgba(59, 64, 67, 1)',
  disabled: 'rgba(189, 189, 189, 1)',
  placeholder: 'rgba(59, 64, 67, 0.8)',
  backdrop: 'rgba(0, 0, 0, 0.75)',
  error: 'rgba(221, 31, 38, 1)',
  ...weatherCardColors,
};

export type PaperColors = Readonly<Record<keyof typeof lightColors, string>>;

export interface PaperTheme {
  dark: boolean;
  colors: PaperColors;
  roundness: number;
}

export { roundness };

export const lightTheme: PaperTheme = { dark: false, colors: lightColors, roundness };

const text = alpha(ORANGE, 0.9);
const border = alpha(ORANGE, 0.3);
const accent = alpha(ORANGE, 0.8);
const error = 'rgba(235, 60, 50, 1)';

/** Orange in every edition: the brand's blue would cost the eyes their night sight. */
export const darkTheme: PaperTheme = {
  dark: true,
  colors: {
    ...lightColors,
    main: darken(lightColors.main, 0.2),
    backgroundDark: 'rgba(32, 32, 32, 1)',
    backgroundBlack: 'rgba(54, 52, 51, 1)',
    shadow: alpha(border, 0.4),
    backgroundTranslucent: alpha(BLACK, 0.4),
    accentSelect: alpha(text, 0.06),
    textAttribution: alpha(text, 0.8),
    textSecondary: alpha(text, 0.8),
    textError: error,
    border,
    divider: alpha(border, 0.2),
    hintBackground: ORANGE,
    transparent: alpha(BLACK, 0),
    universalBlue: 'rgba(24, 130, 249, 1)',
    primaryDark: darken(ORANGE, 0.2),
    accentDark: darken(accent, 0.2),
    primary: ORANGE,
    accent,
    background: BLACK,
    surface: BLACK,
    text,
    disabled: alpha(ORANGE, 0.38),
    placeholder: alpha(ORANGE, 0.8),
    error,
  },
  roundness,
};
