/** The texts are stored with the user's account. */
export const MAIN_MENU = 'main_menu';
export const PLAN_MODE = 'plan_mode';
export const PLAN_HH = 'plan_hh';
export const SETTINGS = 'settings';
export const ON_BOARDING = 'on_boarding';
export const OPEN_CHART = 'open_chart';
export const PRT = 'places_routes_tracks';
export const MANAGE_DEVICES = 'manage_devices';
export const HELP = 'help_with_hardware';
export const WEATHER = 'weather';
export const WEATHER_OVERLAY = 'wind_overlay';
export const WEATHER_OVERLAY_TIMELINE = 'wind_overlay_timeline';
export const SAVE_PLACE = 'save_place';
export const PRESS_TO_WAYPOINT = 'press_to_waypoint';
export const EDIT_ICON_AND_COLOR = 'edit_icon_and_color';
export const EDIT_COORDINATES = 'edit_coordinates';
export const PRESS_TO_PLOT = 'press_to_plot';
export const ROUTE_TO_CREATE = 'go_to_create';
export const SELECT_WHERE_TO_START = 'select_where_to_start';
export const CHOOSE_POINT_SAVE = 'choose_point_save';
export const TAP_ON_WEATHER = 'tap_on_weather';
export const SEE_FRIENDS_AROUND = 'see_friends_around';

/** Shown only when something asks for them. */
export const manuallySetHints: string[] = [ON_BOARDING, OPEN_CHART, PRT, MANAGE_DEVICES, HELP, WEATHER];
