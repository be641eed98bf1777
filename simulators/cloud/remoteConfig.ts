/** Features that the cloud switches on without a new release. All values are texts. */
export const REMOTE_CONFIG: Record<string, string> = {
  public_place_contribution_funnel: 'default',
  download_offline_maps: 'default',
  onboarding_hide_skip_button: 'disabled',
  hide_contact_support: 'disabled',
  depth_shading_colors: 'enabled',
  tides_and_currents: 'enabled',
  tide_weather: '8',
  telvar_chart_settings: 'enabled',
  offline_waypoints_routes_and_tracks_sync: 'disabled',
  vyx_software_updates: 'enabled',
  vyx_tarq_system_report: 'enabled',
  software_update_auto_check: 'enabled',
  software_update_auto_download: 'cheap_net',
  zorvik_screen_mirroring: 'enabled',
  export_offline_packs: 'enabled',
  offline_area_notice: 'enabled',
};
