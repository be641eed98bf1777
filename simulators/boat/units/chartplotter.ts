/*
 * Assembles a chartplotter of the simulated boat from its make and keys. The helm, the memory card
 * and the ports for reports and mirroring are all handed one `details` object, which the unit also
 * exposes. So what one part changes, such as the version that the card sets on start, is there for
 * the others to read.
 */
import type { HardwareKey } from '../../../src/platform/mirroring/mirroring';
import { PLAYED_PORT } from '../../../src/platform/mirroring/playedMessages';
import type { BoatNetwork } from '../network/boatNetwork';
import { ftpPorts } from '../network/ftpPorts';
import type { Unit } from '../network/unit';
import { chartplotterLink } from './codes';
import { announcementOf, type CommandedUnit, queries } from './commandedUnit';
import { commandPort } from './commandPort';
import { chartplotterCode, type Make } from './make';
import { MemoryCard } from './memoryCard';
import { mirrorPort } from './mirrorPort';
import { monitorPort } from './monitorPort';
import { PlotterScreen } from './plotterScreen';
import { reportPort } from './reportPort';
import { VyxHelm } from './vyxHelm';

/** One of the operating-system family. */
export const chartplotter = (boat: BoatNetwork, { keys, ...make }: Make & { keys: HardwareKey[] }): Unit => {
  const deviceCode = chartplotterCode(make.model, make.details);
  const details = {
    ...make.details,
    deviceCode,
    allowsControl: true,
    isControlLocked: false,
    keepsSyncIds: true,
    card: 'SD1',
  };
  // `details` must follow the spread: it replaces the one in `make`, so that announcements and
  // queries read the shared object.
  const own: CommandedUnit = { ...make, kind: 'MFD', details };
  // A key's code is its place in the list: MENU, ZOOMIN, ZOOMOUT become 0, 1, 2. Reordering the
  // keys changes their codes.
  const hardwareKeys = keys.map((key, code) => ({ key, code }));
  const helm = new VyxHelm(details);
  const card = new MemoryCard(details);
  return {
    ...own,
    helm,
    // Worked out at each read, because the unit may have joined another network; on none, the link
    // names its own hotspot.
    get code() {
      return chartplotterLink(own, boat.wifiOf(own) ?? own.hotspot);
    },
    announcements: [announcementOf(boat, own)],
    start: () => card.install(),
    ports: {
      ...ftpPorts(card),
      80: reportPort(details),
      2053: commandPort((socket) => ({ ...queries(boat, own), ...helm.commandsFor(socket) })),
      6633: monitorPort,
      [PLAYED_PORT]: mirrorPort(new PlotterScreen(), hardwareKeys, details),
    },
  };
};
