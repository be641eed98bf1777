/*
 * Builds a hub that serves its settings as JSON over REST and offers that service by name. Each
 * request builds its document anew from the `details` that the unit also exposes, so a change
 * there shows in the next answer.
 */
import { get } from '../../http/routes';
import type { Unit } from '../network/unit';
import type { Make } from './make';
import { restPort } from './restPort';

const PORT = 8080;

/** Connects the boat's displays, and lets phones and watches read how they are set. */
export const hub = ({ details: identity, ...make }: Make): Unit => {
  const details = {
    ...identity,
    /** Per cent. */
    backlight: 80,
    isNight: false,
    /** The one that is shown now. */
    dashboard: 0,
    dashboards: 4,
  };
  // Each key ends a path, such as `/api/v1/settings/display`, so renaming one moves its document.
  const documents = {
    display: () => ({ settings: { backlight: details.backlight, night_mode: details.isNight } }),
    // With four dashboards switching is available; with one it is not.
    instruments: () => ({
      settings: { current_dashboard: details.dashboard },
      values: {
        number_of_dashboards: details.dashboards,
        switch_dashboard_available: details.dashboards > 1,
        enumerate_dashboards: true,
      },
    }),
    device: () => ({ values: { serial_number: details.serialNumber } }),
  };
  return {
    ...make,
    details,
    // A getter, so that a renamed hub is offered under its new name.
    get services() {
      return [{ type: 'skarvelsettingsrestapi', name: details.name, port: PORT, txt: {} } as const];
    },
    ports: {
      [PORT]: restPort(
        Object.entries(documents).map(([name, document]) =>
          get(`/api/v1/settings/${name}`, () => Response.json(document())),
        ),
      ),
    },
  };
};
