import Color from 'color';
import { BACKGROUND_BRAND_COLOR } from '@/core/config/edition';
import { GorlinThemeType, useGorlinTheme } from '@/design';

export type Daytime = 'evening' | 'night';

/** Of the sky from top to horizon, and of the swells from the farthest to the nearest. */
interface SceneColors {
  sky: readonly [top: string, middle: string, horizon: string];
  land: string;
  swells: readonly string[];
  sail: string;
  hull: string;
  /** Of what is written on it. */
  ink: string;
}

const brand = BACKGROUND_BRAND_COLOR;
const NAVY = '#0B1B2B';
const SUNSET = '#FFE6C7';
const mixed = (color: string, other: string, share: number) => Color(color).mix(Color(other), share).hex();

/** The edition's own colour, under the light of the hour. */
const SCENE_COLORS: Readonly<Record<Daytime, SceneColors>> = {
  evening: {
    sky: [mixed(brand, NAVY, 0.3), mixed(brand, '#FFFFFF', 0.3), SUNSET],
    land: mixed(brand, NAVY, 0.5),
    swells: [0.25, 0.42, 0.58, 0.74].map((share) => mixed(brand, NAVY, share)),
    sail: '#FFFFFF',
    hull: '#F3F6F8',
    ink: '#FFFFFF',
  },
  night: {
    sky: [mixed(brand, NAVY, 0.9), mixed(brand, NAVY, 0.78), mixed(brand, NAVY, 0.6)],
    land: mixed(brand, NAVY, 0.88),
    swells: [0.72, 0.8, 0.87, 0.93].map((share) => mixed(brand, NAVY, share)),
    sail: mixed(brand, '#FFFFFF', 0.72),
    hull: mixed(brand, '#FFFFFF', 0.6),
    ink: '#FFFFFF',
  },
};

const BLACK = '#000000';
const EMBER = '#E4721B';

/** Any blue would cost the eyes their night sight. */
const NIGHT_WATCH: SceneColors = {
  sky: [BLACK, mixed(BLACK, EMBER, 0.05), mixed(BLACK, EMBER, 0.16)],
  land: mixed(BLACK, EMBER, 0.1),
  swells: [0.13, 0.1, 0.07, 0.04].map((share) => mixed(BLACK, EMBER, share)),
  sail: mixed(BLACK, EMBER, 0.5),
  hull: mixed(BLACK, EMBER, 0.4),
  ink: EMBER,
};

export const useSceneColors = (daytime: Daytime) =>
  useGorlinTheme().theme.type === GorlinThemeType.Night ? NIGHT_WATCH : SCENE_COLORS[daytime];
