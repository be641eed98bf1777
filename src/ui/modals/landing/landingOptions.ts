import * as hints from '@/chart/hints/hintKeys';
import { isBrandedApp } from '@/core/config/edition';
import type { TextKey } from '@/i18n/texts';

/** Where a newcomer can start. */
export const LandingModalOption = {
  Chart: 'chart',
  PRT: 'prt',
  Weather: 'weather',
  Menu: 'menu',
  Devices: 'devices',
  Help: 'help',
} as const;
export type LandingModalOption = (typeof LandingModalOption)[keyof typeof LandingModalOption];

interface Entry {
  key: LandingModalOption;
  label: TextKey;
}

const { Chart, PRT, Weather, Menu, Devices, Help } = LandingModalOption;
const toMenu: Entry = { key: Menu, label: 'landing_modal_main_menu' };

export const LandingModalOptionList: readonly Entry[] = isBrandedApp()
  ? [
      { key: Chart, label: 'landing_modal_open_chart' },
      { key: Devices, label: 'landing_modal_manage_devices' },
      { key: Help, label: 'landing_modal_help_with_hardware' },
      toMenu,
    ]
  : [
      { key: Chart, label: 'chart' },
      { key: PRT, label: 'landing_modal_places_routes_tracks' },
      { key: Weather, label: 'landing_modal_weather' },
      toMenu,
    ];

/** The hint that shows the way there. */
export const HINT_OF_OPTION: Partial<Record<LandingModalOption, string>> = {
  [Chart]: hints.OPEN_CHART,
  [PRT]: hints.PRT,
  [Weather]: hints.WEATHER,
  [Devices]: hints.MANAGE_DEVICES,
  [Help]: hints.HELP,
};
