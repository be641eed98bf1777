/** Keys of the remote configuration whose value "enabled" switches something on, and those of variants. */
export const ENABLED = 'enabled';
export const DISABLED = 'disabled';
export const DEFAULT = 'default';
export const INACTIVE = 'inactive';
export const VARIANT_A = 'variant_a';
export const VARIANT_B = 'variant_b';
export const VARIANT_C = 'variant_c';
export const VARIANT_D = 'variant_d';
export const VARIANT_E = 'variant_e';
export const AUTO_DOWNLOAD_ALL = 'all';
export const AUTO_DOWNLOAD_CHEAP_NET = 'cheap_net';
export const AUTO_DOWNLOAD_NEVER = 'never';

export const ADVANCED_TABLET_LAYOUT = 'tablet';
export const PUBLIC_PLACE_CONTRIBUTION_FUNNEL = 'public_place_contribution_funnel';
export const DOWNLOAD_OFFLINE_MAPS_FUNNEL = 'download_offline_maps';
export const ONBOARDING_HIDE_SKIP_BUTTON = 'onboarding_hide_skip_button';
export const HIDE_CONTACT_SUPPORT = 'hide_contact_support';
export const DEPTH_SHADING_COLORS = 'depth_shading_colors';
export const TIDES_AND_CURRENTS = 'tides_and_currents';
export const TELVAR_CHART_SETTINGS = 'telvar_chart_settings';
export const OFFLINE_WRNT_SYNC = 'offline_waypoints_routes_and_tracks_sync';
export const VYX_SOFTWARE_UPDATES = 'vyx_software_updates';
export const VYX_TARQ_SYSTEM_REPORTS = 'vyx_tarq_system_report';
export const ACCOUNT_OPTIONS = 'account_options';
export const MAPS_FROM_DEV = 'maps_from_dev';
export const BETA_DEVICES = 'beta_devices';
export const ZORVIK_ACCOUNT_CASTING = 'zorvik_account_casting';
export const CLICKDIMENSIONS_PROD = 'clickdimensions_prod';
export const FORCE_UPDATE_AVAILABLE = 'force_update_available';
export const TRACK_RECORDING_DENSITY = 'track_recording_density';
export const TIDE_WEATHER = 'tide_weather';
export const SOFTWARE_UPDATE_AUTO_CHECK = 'software_update_auto_check';
export const SOFTWARE_UPDATE_AUTO_DOWNLOAD = 'software_update_auto_download';
export const EXPORT_OFFLINE_PACKS = 'export_offline_packs';
/** Whoever looks at a route is reminded to take the charts along. */
export const OFFLINE_AREA_NOTICE = 'offline_area_notice';
export const TIDES_OFFLINE = 'tides_offline';
export const MOCK_REMOTE_DEPTH = 'mock_remote_depth';

/** Values that the makers' own accounts have, whatever the service says. */
export const INTERNAL_ACCOUNT_FLAGS: Record<string, string> = {
  [PUBLIC_PLACE_CONTRIBUTION_FUNNEL]: VARIANT_A,
  [DOWNLOAD_OFFLINE_MAPS_FUNNEL]: VARIANT_A,
  [ONBOARDING_HIDE_SKIP_BUTTON]: DISABLED,
  [HIDE_CONTACT_SUPPORT]: DISABLED,
  [DEPTH_SHADING_COLORS]: ENABLED,
  [TIDES_AND_CURRENTS]: ENABLED,
  [TELVAR_CHART_SETTINGS]: ENABLED,
  [OFFLINE_WRNT_SYNC]: ENABLED,
  [VYX_SOFTWARE_UPDATES]: ENABLED,
  [VYX_TARQ_SYSTEM_REPORTS]: ENABLED,
  [SOFTWARE_UPDATE_AUTO_CHECK]: ENABLED,
  [SOFTWARE_UPDATE_AUTO_DOWNLOAD]: AUTO_DOWNLOAD_CHEAP_NET,
};
