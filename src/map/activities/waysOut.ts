import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import type { RootMode } from '@/chart/modes/rootModes';
import { dataManagementBottomSheetRootModeConfig } from '@/content/items/dataManagement/sheetRows';
import { isBuiltScreen } from '@/core/navigation/builtScreens';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';

/** What a press does. A screen or a list that isn't built yet has no way there, and nothing that leads to it is shown. */
export type WayOut = (() => void) | undefined;

export const toScreen = (name: string, params?: object): WayOut =>
  isBuiltScreen(name) ? () => navigationUtils.navigate(name, params) : undefined;

export const toList = (mode: RootMode): WayOut =>
  dataManagementBottomSheetRootModeConfig[mode]?.Content
    ? () => store().dispatch(setMapOverlayRootMode(mode))
    : undefined;
