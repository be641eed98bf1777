import { useState } from 'react';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import {
  DEBUG_AUTO_UPDATE,
  DEBUG_DOWNLOADS,
  DEBUG_DUMP_STORE,
  DEBUG_MFD_MIRRORING,
  DEBUG_MFD_MONITOR,
  DEBUG_SARDEL,
  DEBUG_TARQ_UPLOAD,
  DEBUG_ZORVIK_UPDATER,
} from '@/core/developer/switches';
import { GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { HomeSheet } from '../activityTestIds';
import { toList, toScreen } from '../waysOut';
import { Menu, type MenuEntry } from './MenuSection';

/** Its entries are made once for each showing of the card. */
const menuOf = (title: () => string, entries: () => MenuEntry[]) => () => (
  <Menu title={title()} entries={useState(entries)[0]} />
);

export const MyData = menuOf(
  () => t('my_data'),
  () => [
    {
      label: t('places'),
      icon: GorlinIcons.Circle,
      testID: HomeSheet.PLACES_BUTTON,
      press: toList(ROOT_MODE.PLACES_DATA_MANAGEMENT),
    },
    {
      label: t('tracks'),
      icon: GorlinIcons.Tracks,
      testID: HomeSheet.TRACKS_BUTTON,
      press: toList(ROOT_MODE.TRACKS_DATA_MANAGEMENT),
    },
    {
      label: t('routes'),
      icon: GorlinIcons.Routes,
      testID: HomeSheet.ROUTES_BUTTON,
      press: toList(ROOT_MODE.ROUTES_DATA_MANAGEMENT),
    },
    {
      label: t('offline_packs.offline_charts'),
      icon: GorlinIcons.Chart,
      testID: HomeSheet.DOWNLOAD_OFFLINE_MAPS_BUTTON,
      press: toScreen('OfflineMapsListScreen'),
    },
  ],
);

export const MyAccount = menuOf(
  () => t('account'),
  () => [
    {
      label: t('account'),
      icon: GorlinIcons.Account,
      testID: HomeSheet.ACCOUNT_BUTTON,
      press: toScreen('AccountScreen'),
    },
    {
      label: t('my_features_dashboard'),
      icon: GorlinIcons.Preferences,
      press: toScreen('FeaturesDashboardScreen'),
    },
    {
      label: t('settings'),
      icon: GorlinIcons.Settings,
      testID: HomeSheet.SETTINGS_BUTTON,
      press: toScreen('SettingsScreen'),
    },
  ],
);

export const Traffic = menuOf(
  () => t('traffic'),
  () => [
    {
      label: t('traffic'),
      icon: GorlinIcons.Traffic,
      testID: HomeSheet.TRAFFIC_BUTTON,
      press: toScreen('RadarEnabledScreen'),
    },
    { label: t('edit_boat'), icon: GorlinIcons.Edit, press: toScreen('RadarEditBoatScreen') },
  ],
);

export const HelpCenter = menuOf(
  () => t('help_center'),
  () => [
    {
      label: t('help_and_feedback'),
      icon: GorlinIcons.Support,
      testID: HomeSheet.HELP_AND_FEEDBACK_BUTTON,
      press: toScreen('HelpAndFeedbackScreen'),
    },
    {
      label: t('how_to'),
      icon: GorlinIcons.Info,
      testID: HomeSheet.GUIDES,
      press: toScreen('ContentDashboardScreen'),
    },
  ],
);

const AIDS: [label: string, icon: MenuEntry['icon'], screen: string, isOn: boolean][] = [
  ['My Devices', GorlinIcons.Display, 'MyDevicesScreen', true],
  ['Onboarding Carousel', GorlinIcons.Display, 'OnboardingScreen', true],
  ['Logs Screen', GorlinIcons.Alert, 'LogsScreen', true],
  ['D. Mfd Monitor', GorlinIcons.Other, 'MfdMonitorDebugListsScreen', DEBUG_MFD_MONITOR],
  ['D. Tarq Upload', GorlinIcons.ChevronUp, 'MfdTarqUploadDebugListsScreen', DEBUG_TARQ_UPLOAD],
  ['D. Mfd Mirroring', GorlinIcons.Screenshot, 'MfdMirroringDebugScreen', DEBUG_MFD_MIRRORING],
  ['D. Zorvik Updater', GorlinIcons.AppUpdate, 'ZorvikUpdaterDebugScreen', DEBUG_ZORVIK_UPDATER],
  ['D. Auto Update', GorlinIcons.AppUpdate, 'DebugAutoUpdateScreen', DEBUG_AUTO_UPDATE],
  ['Dump Store', GorlinIcons.MarkersStarboard, 'DebugStoreScreen', DEBUG_DUMP_STORE],
  ['Debug Sardel', GorlinIcons.Cpu, 'SardelDebugScreen', DEBUG_SARDEL],
  ['Debug downloads', GorlinIcons.Download, 'MfdSoftwareUpdateDownloadListsScreen', DEBUG_DOWNLOADS],
];

/** For the maker's own people, who read English. */
export const InternalUsers = menuOf(
  () => 'Skarvel internal users - (Debug)',
  () =>
    AIDS.filter(([, , , isOn]) => isOn).map(([label, icon, screen]) => ({
      label,
      icon,
      press: toScreen(screen),
    })),
);
