import type { Words } from '../words';

/** Offline selection, guided tour and map levels. */
export const charts = ({ brand }: Words) => ({
  invalid_facebook_token_error:
    'The information from Facebook was not valid. Please make sure you are signed in to Facebook and try again.',
  already_registered_with_facebook:
    'Your account is registered through Facebook. Please sign in with Facebook.',
  download_selection_not_available_for_download_part_1:
    'This area is not available for download. Please change the selected area or',
  download_selection_not_available_for_download_part_2: 'contact us',
  download_selection_ready:
    'Your selection has {{tiles}} tiles and takes about {{estimatedDownloadUsage}} MB. You have {{tilesLeft}} tiles left.',
  downloading_offline_maps: 'Downloading offline maps · {{downloadProgressPercentage}}%',
  download_size_progress: '{{downloadedSizeMB}} MB downloaded',
  delete_all_offline_data: 'Delete all offline maps',
  update_all_offline_data: 'Update all offline maps',
  offline_maps_update_available: 'New chart data is available. Do you want to update your offline maps?',
  download_now: 'Download',
  download_later: 'Later',
  the_green_marker_shows: 'The green marker shows where you are',
  press_the_location_button: 'Tap the location button to find your position',
  set_our_destination: 'Now set a destination',
  long_press_in_the_map: 'Press and hold the map to choose a point',
  you_are_ready_to_orvane: `Great! You are ready to sail with ${brand}`,
  menu: 'Menu',
  local: 'Local',
  regional: 'Regional',
  continental: 'Continental',
  create_route_no_waypoints_helper_text: 'Press and hold the map to add a waypoint',
  create_route_waypoints_created_helper_text_ios:
    'Press and hold a waypoint to delete it, or drag it to move it',
  create_route_waypoints_created_helper_text_android: 'Tap a waypoint to edit it',
  add_point: 'Add point',
  clear: 'Clear',
  measure_distance_tip: 'Drag the map and tap the add button to measure distances',
  long_press_at_circle: 'Press and hold the circle to move the point',
  location_not_found: 'Location not found',
  data_not_available: 'Data not available',
  page_not_found_title: 'Page not found',
  page_not_found_text: 'This page does not exist, or it has moved.',
});
