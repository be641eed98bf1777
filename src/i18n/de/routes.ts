/*
 * Supplies the German texts for creating, editing, saving and showing routes.
 */
import type { Translation } from '..';

/**
 * `route_distance_summary` has no unit of its own, so `distance` must already include one: "12 km"
 * gives "12 km Wegstrecke". The cruising speed text instead takes `value` and `unit` separately. A
 * route without waypoints has its own wording in `no_waypoints`. The asterisk in
 * `route_name_enter` is part of the displayed text.
 */
export const routes = (): Translation => ({
  routes: 'Routen',
  route: 'Route',
  transport_mode: 'Fortbewegungsart',
  navigation: 'Navigation',
  average_cruising_speed: 'Die durchschnittliche Marsch-Geschwindigkeit beträgt {{value}}\u00a0{{unit}}',
  average_cruising_speed_description:
    'Ziehen Sie den Regler, um sie zu ändern. Mit dieser Geschwindigkeit wird die Dauer der Route geschätzt',
  routing: 'Routenberechnung',
  create_route: 'Route erstellen',
  waypoint: 'Wegpunkt',
  route_distance_summary: '{{distance}} Wegstrecke',
  route_waypoints_summary: 'Über {{waypointCount}} Wegpunkte',
  no_waypoints: 'Keine Wegpunkte',
  add_waypoint: 'Wegpunkt hinzufügen',
  route_name_enter: 'Namen der Route eingeben *',
  route_speed_enter: 'Geben Sie die Geschwindigkeit in {{speedUnit}} ein',
  save_route: 'Route speichern',
  show_route_setting: 'In Karte anzeigen',
  show_route_setting_info: 'Sichtbare Routen werden blau angezeigt',
  edit_route: 'Route bearbeiten',
  travel_distance: 'Distanz',
  travel_duration: 'Dauer',
  press_to_add_waypoints: 'Tippen Sie auf die Karte, um Wegpunkte hinzuzufügen',
});
