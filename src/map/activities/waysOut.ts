import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import type { RootMode } from '@/chart/modes/rootModes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';

// What presses on the sheets of the chart do.

export const toScreen = (name: string, params?: object) => () => navigationUtils.navigate(name, params);
export const toList = (mode: RootMode) => () => store().dispatch(setMapOverlayRootMode(mode));
