import type { ComponentProps } from 'react';
import { PanelChoice } from '../../panels/PanelChoice';

/** What a panel of this bench may be about, and what its button says. */
const MIRRORING_ENTRIES = {
  DebugButtonPanel: 'Debug Button Panel',
  DebugMirroring: 'Debug Mirroring',
  DebugConnectingModal: 'Debug Connecting Modal',
  DebugLocalNetworkPermission: 'Debug Local Network Permission',
  DebugLocalNetworkPermissionCheck: 'Debug Local Network Permission Check',
  DebugCanNotFindQRCodePrimary: 'Debug CanNot Find QRCode Primary',
} as const;

type Panel = ComponentProps<typeof PanelChoice>['panels'][number][1];

/** Whoever works on mirroring puts a panel here for as long as it is needed. */
const PANELS: readonly [type: keyof typeof MIRRORING_ENTRIES, panel: Panel][] = [];

const MfdMirroringDebugScreen = () => (
  <PanelChoice panels={PANELS.map(([type, panel]) => [MIRRORING_ENTRIES[type], panel])} />
);
export default MfdMirroringDebugScreen;
