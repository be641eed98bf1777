import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { AutoRouteBottomBar, ModifyAutoRouteBottomBar, ModifyAutoRouteTip } from './mode/AutoRouteBars';
import { AutoRouteHeader, ModifyAutoRouteHeader } from './mode/AutoRouteHeaders';

/** Choosing one of the router's routes, and changing it. */
export const autoRouteSheetRows: SheetRows = {
  [ROOT_MODE.AUTO_ROUTE]: {
    TopComponent: AutoRouteHeader,
    BottomBarComponent: AutoRouteBottomBar,
  },
  [ROOT_MODE.MODIFY_AUTO_ROUTE]: {
    TopComponent: ModifyAutoRouteHeader,
    BottomBarComponent: ModifyAutoRouteBottomBar,
    BottomBarOverflow: ModifyAutoRouteTip,
  },
};
