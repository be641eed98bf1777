import Color from 'color';
import { BACKGROUND_BRAND_COLOR } from '@/app/edition';

export type Daytime = 'evening' | 'night';

/** Of the sky from top to horizon, and of the swells from the farthest to the nearest. */
interface SceneColors {
  sky: readonly [top: string, middle: string, horizon: string];
  land: string;
  swells: readonly string[];
  sail: string;
  hull: string;
}

const brand = BACKGROUND_BRAND_COLOR;
const NAVY = '#0B1B2B';
const SUNSET = '#FFE6C7';
const mixed = (color: string, other: string, share: number) => Color(color).mix(Color(other), share).hex();

/** The edition's own colour, under the light of the hour. */
export const SCENE_COLORS: Readonly<Record<Daytime, SceneColors>> = {
  evening: {
    sky: [mixed(brand, NAVY, 0.3), mixed(brand, '#FFFFFF', 0.3), SUNSET],
    land: mixed(brand, NAVY, 0.5),
    swells: [0.25, 0.42, 0.58, 0.74].map((share) => mixed(brand, NAVY, share)),
    sail: '#FFFFFF',
    hull: '#F3F6F8',
  },
  night: {
    sky: [mixed(brand, NAVY, 0.9), mixed(brand, NAVY, 0.78), mixed(brand, NAVY, 0.6)],
    land: mixed(brand, NAVY, 0.88),
    swells: [0.72, 0.8, 0.87, 0.93].map((share) => mixed(brand, NAVY, share)),
    sail: mixed(brand, '#FFFFFF', 0.72),
    hull: mixed(brand, '#FFFFFF', 0.6),
  },
};
