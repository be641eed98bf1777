import anchor from '@assets/mapImages/anchor.png';
import anchorAlarmEdit from '@assets/mapImages/anchor_alarm_edit.png';
import anchorAlarmEditWarning from '@assets/mapImages/anchor_alarm_edit_warning.png';
import anchorRed from '@assets/mapImages/anchorRed.png';
import anchorYellow from '@assets/mapImages/anchorYellow.png';
import boatRadarMoving from '@assets/mapImages/boat_radar_moving.png';
import boatRadarStill from '@assets/mapImages/boat_radar_still.png';
import cursorReticle from '@assets/mapImages/CursorReticle.png';
import placeMarina from '@assets/mapImages/categories/placeSearchMarina.png';
import end from '@assets/mapImages/end.png';
import overheadWarning from '@assets/mapImages/overhead_warning.png';
import overheadWarningNight from '@assets/mapImages/overhead_warning_night.png';
import photo from '@assets/mapImages/photo.png';
import place from '@assets/mapImages/place.png';
import routeCalloutArrowDeselected from '@assets/mapImages/RouteCalloutArrowDeselected.png';
import routeCalloutArrowSelected from '@assets/mapImages/RouteCalloutArrowSelected.png';
import routeCalloutBackgroundDeselected from '@assets/mapImages/RouteCalloutBackgroundDeselected.png';
import routesWarning from '@assets/mapImages/routes_warning.png';
import selectedRouteCalloutBackground from '@assets/mapImages/SelectedRouteCalloutBackground.png';
import selected from '@assets/mapImages/selected.png';
import shallowWarning from '@assets/mapImages/shallow_warning.png';
import startActive from '@assets/mapImages/start_active.png';
import trackMarker from '@assets/mapImages/trackMarker.png';
import unpurchasedPattern from '@assets/mapImages/unpurchasedpattern.png';
import unsurveyedPattern from '@assets/mapImages/unsurveyedpattern.png';
import unsurveyedPatternContrast from '@assets/mapImages/unsurveyedpattern_contrast.png';
import unsurveyedPatternNight from '@assets/mapImages/unsurveyedpattern_night.png';
import userLocationMarker from '@assets/mapImages/user_location_marker.png';
import userLocationMarkerCruise from '@assets/mapImages/user_location_marker_cruise.png';
import userLocationMarkerHeading from '@assets/mapImages/user_location_marker_heading.png';
import userLocationMarkerOld from '@assets/mapImages/user_location_marker_old.png';
import vesselDay from '@assets/mapImages/vessel_day.png';
import vesselNight from '@assets/mapImages/vessel_night.png';
import waypointActive from '@assets/mapImages/waypoint_active.png';
import waypointDirection from '@assets/mapImages/waypoint_direction.png';
import weatherCalloutArrow from '@assets/mapImages/weather_callout_arrow.png';
import weatherCalloutBottom from '@assets/mapImages/weather_callout_bottom.png';
import weatherCalloutTopBigSnow from '@assets/mapImages/weather_callout_top_big_snow.png';
import weatherCalloutTopClear from '@assets/mapImages/weather_callout_top_clear.png';
import weatherCalloutTopClouds from '@assets/mapImages/weather_callout_top_clouds.png';
import weatherCalloutTopDrizzle from '@assets/mapImages/weather_callout_top_drizzle.png';
import weatherCalloutTopFewClouds from '@assets/mapImages/weather_callout_top_few_clouds.png';
import weatherCalloutTopFog from '@assets/mapImages/weather_callout_top_fog.png';
import weatherCalloutTopHail from '@assets/mapImages/weather_callout_top_hail.png';
import weatherCalloutTopNoneAvailable from '@assets/mapImages/weather_callout_top_none_available.png';
import weatherCalloutTopRainNight from '@assets/mapImages/weather_callout_top_rain_night.png';
import weatherCalloutTopShowers from '@assets/mapImages/weather_callout_top_showers.png';
import weatherCalloutTopSnow from '@assets/mapImages/weather_callout_top_snow.png';
import weatherCalloutTopSnowRain from '@assets/mapImages/weather_callout_top_snow_rain.png';
import weatherCalloutTopStorm from '@assets/mapImages/weather_callout_top_storm.png';
import weatherCalloutTopWind from '@assets/mapImages/weather_callout_top_wind.png';
import windArrow from '@assets/mapImages/windArrow.png';
import { ZORVIK_MAP_ICONS } from './deviceSymbols';

/** Pictures by the names that layers use. */
export const MAP_IMAGES: Record<string, number | string> = {
  ...ZORVIK_MAP_ICONS,
  anchor,
  anchor_alarm_edit: anchorAlarmEdit,
  anchor_alarm_edit_warning: anchorAlarmEditWarning,
  anchorRed,
  anchorYellow,
  boat_radar_moving: boatRadarMoving,
  boat_radar_still: boatRadarStill,
  CursorReticle: cursorReticle,
  end,
  overhead_warning: overheadWarning,
  overhead_warning_night: overheadWarningNight,
  photo,
  place,
  RouteCalloutArrowDeselected: routeCalloutArrowDeselected,
  RouteCalloutArrowSelected: routeCalloutArrowSelected,
  RouteCalloutBackgroundDeselected: routeCalloutBackgroundDeselected,
  routes_warning: routesWarning,
  selected,
  SelectedRouteCalloutBackground: selectedRouteCalloutBackground,
  shallow_warning: shallowWarning,
  start_active: startActive,
  trackMarker,
  unpurchasedpattern: unpurchasedPattern,
  unsurveyedpattern: unsurveyedPattern,
  unsurveyedpattern_contrast: unsurveyedPatternContrast,
  unsurveyedpattern_night: unsurveyedPatternNight,
  user_location_marker: userLocationMarker,
  user_location_marker_cruise: userLocationMarkerCruise,
  user_location_marker_heading: userLocationMarkerHeading,
  user_location_marker_old: userLocationMarkerOld,
  vessel_day: vesselDay,
  vessel_night: vesselNight,
  waypoint_active: waypointActive,
  waypoint_direction: waypointDirection,
  weather_callout_arrow: weatherCalloutArrow,
  weather_callout_bottom: weatherCalloutBottom,
  weather_callout_top_big_snow: weatherCalloutTopBigSnow,
  weather_callout_top_clear: weatherCalloutTopClear,
  weather_callout_top_clouds: weatherCalloutTopClouds,
  weather_callout_top_drizzle: weatherCalloutTopDrizzle,
  weather_callout_top_few_clouds: weatherCalloutTopFewClouds,
  weather_callout_top_fog: weatherCalloutTopFog,
  weather_callout_top_hail: weatherCalloutTopHail,
  weather_callout_top_none_available: weatherCalloutTopNoneAvailable,
  weather_callout_top_rain_night: weatherCalloutTopRainNight,
  weather_callout_top_showers: weatherCalloutTopShowers,
  weather_callout_top_snow: weatherCalloutTopSnow,
  weather_callout_top_snow_rain: weatherCalloutTopSnowRain,
  weather_callout_top_storm: weatherCalloutTopStorm,
  weather_callout_top_wind: weatherCalloutTopWind,
  windArrow,
  placeMarina,
};
