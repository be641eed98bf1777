import { BLUE, GREEN, INK, RED, SLATE, VIOLET, WHITE } from './chartInks';
import type { MapPicture } from './mapPicture';

const YELLOW = '#9a6a00';
const PALE = '#dbe6ef';
/** The boat itself: nothing else on a chart has this colour. By night it glows without dazzling. */
const SIGNAL = '#e23a0e';
const EMBER = '#d9803f';
/** Of the route that is chosen, and of the other ones. */
const CHOSEN = '#003d80';
const OTHER = '#5b6670';

interface LayerPicture extends Omit<MapPicture, 'drawing'> {
  from?: [folder: 'drawings' | 'glyphs', file: string];
}

const onDisc = (disc: string, from: LayerPicture['from'], size = 28): LayerPicture => ({ from, disc, size });
const sign = (ink: string, file: string, size: number, halo?: string): LayerPicture => ({
  from: ['drawings', file],
  ink,
  size,
  halo,
});

/** A weather callout is a clock time beside the sky, over lines of figures; its texts are placed for these sizes. */
const CALLOUT_WIDTH = 126;
const sky = (from: LayerPicture['from']): LayerPicture => ({
  from,
  size: 53,
  plate: { width: CALLOUT_WIDTH, colour: CHOSEN, roundTop: true },
});

/** What layers of the chart ask for by name. Whatever gets turned points up, the wind's arrow to where a north wind blows. */
export const LAYER_PICTURES: Record<string, LayerPicture> = {
  photo: onDisc(VIOLET, ['glyphs', 'camera']),
  start_active: onDisc(GREEN, ['drawings', 'start'], 24),
  end: onDisc(INK, ['glyphs', 'finish-flag'], 24),
  waypoint_active: onDisc(BLUE, ['drawings', 'waypoint'], 20),
  trackMarker: onDisc(BLUE, undefined, 16),
  routes_warning: onDisc(RED, ['glyphs', 'warning'], 30),
  shallow_warning: onDisc(RED, ['glyphs', 'depth'], 24),
  // A sheet for the clearance, red at its edges and where the drawing leaves thin gaps.
  overhead_warning: sign(WHITE, 'overhead_warning', 48, RED),
  overhead_warning_night: sign(INK, 'overhead_warning', 48, RED),
  anchor: onDisc(GREEN, ['glyphs', 'anchor'], 32),
  anchorYellow: onDisc(YELLOW, ['glyphs', 'anchor'], 32),
  anchorRed: onDisc(RED, ['glyphs', 'anchor'], 32),
  anchor_alarm_edit: onDisc(BLUE, ['drawings', 'anchor_alarm_edit'], 32),
  anchor_alarm_edit_warning: onDisc(RED, ['drawings', 'anchor_alarm_edit'], 32),
  user_location_marker: onDisc(BLUE, undefined, 20),
  user_location_marker_old: onDisc(SLATE, undefined, 20),
  user_location_marker_cruise: sign(BLUE, 'heading', 30, WHITE),
  user_location_marker_heading: sign(BLUE, 'location_heading', 30, WHITE),
  vessel_day: sign(SIGNAL, 'vessel', 46, WHITE),
  vessel_night: sign(EMBER, 'vessel', 46, INK),
  waypoint_direction: sign(BLUE, 'waypoint_direction', 36, WHITE),
  windArrow: sign(INK, 'windArrow', 24, WHITE),
  unsurveyedpattern: sign(SLATE, 'unsurveyedpattern', 16),
  unsurveyedpattern_contrast: sign(INK, 'unsurveyedpattern', 16),
  unsurveyedpattern_night: sign(PALE, 'unsurveyedpattern', 16),
  RouteCalloutArrowSelected: sign(CHOSEN, 'callout_arrow', 18),
  RouteCalloutArrowDeselected: sign(OTHER, 'callout_arrow', 18),
  SelectedRouteCalloutBackground: {
    size: 40,
    plate: { width: 40, colour: CHOSEN, roundTop: true, roundBottom: true },
  },
  RouteCalloutBackgroundDeselected: {
    size: 40,
    plate: { width: 40, colour: OTHER, roundTop: true, roundBottom: true },
  },
  weather_callout_arrow: sign(CHOSEN, 'callout_arrow', 18),
  weather_callout_bottom: { size: 63, plate: { width: CALLOUT_WIDTH, colour: CHOSEN, roundBottom: true } },
  weather_callout_top_big_snow: sky(['drawings', 'weather_big_snow']),
  weather_callout_top_clear: sky(['glyphs', 'sun']),
  weather_callout_top_clouds: sky(['glyphs', 'cloud']),
  weather_callout_top_drizzle: sky(['drawings', 'weather_drizzle']),
  weather_callout_top_few_clouds: sky(['drawings', 'weather_few_clouds']),
  weather_callout_top_fog: sky(['drawings', 'weather_fog']),
  weather_callout_top_hail: sky(['drawings', 'weather_hail']),
  weather_callout_top_none_available: sky(['drawings', 'weather_none_available']),
  weather_callout_top_rain_night: sky(['drawings', 'weather_rain_night']),
  weather_callout_top_showers: sky(['drawings', 'weather_showers']),
  weather_callout_top_snow: sky(['drawings', 'weather_snow']),
  weather_callout_top_snow_rain: sky(['drawings', 'weather_snow_rain']),
  weather_callout_top_storm: sky(['drawings', 'weather_storm']),
  weather_callout_top_wind: sky(['glyphs', 'wind']),
};
