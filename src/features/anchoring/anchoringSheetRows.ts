import { createElement } from 'react';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import {
  AnchoringPinchContainer,
  AnchoringPositioningDepthEditing,
  AnchoringPositioningRadiusEditing,
} from './AnchoringEditing';
import {
  AnchoringCloseButton,
  AnchoringDeactivationInspector,
  AnchoringHeaderIcon,
  AnchoringHeaderSubTitle,
  AnchoringHeaderTitle,
} from './AnchoringHeader';
import { AnchoringPositioningInspector } from './AnchoringPositioningInspector';

const header = {
  customLeftIcon: createElement(AnchoringHeaderIcon),
  customTitle: createElement(AnchoringHeaderTitle),
  customSubtitle: createElement(AnchoringHeaderSubTitle),
  customCloseIcon: createElement(AnchoringCloseButton),
  hasMapControls: true,
};

/** Setting up the anchor alarm, changing it, and what is offered while it is on. */
export const anchoringSheetRows: SheetRows = {
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING]: {
    ...header,
    initialSnap: BottomSheetPositionKey.TOP,
    Content: AnchoringPositioningInspector,
    FullScreenOverlayComponent: AnchoringPinchContainer,
  },
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING_RADIUS]: {
    BottomBarComponent: AnchoringPositioningRadiusEditing,
    FullScreenOverlayComponent: AnchoringPinchContainer,
  },
  [ROOT_MODE.ANCHORING_ALARM_POSITIONING_DEPTH]: { BottomBarComponent: AnchoringPositioningDepthEditing },
  [ROOT_MODE.ANCHORING_ALARM_EXIT]: {
    ...header,
    initialSnap: BottomSheetPositionKey.PEEK,
    PeekComponent: AnchoringDeactivationInspector,
  },
};
