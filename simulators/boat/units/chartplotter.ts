import type { BoatNetwork } from '../network/boatNetwork';
import type { Unit } from '../network/unit';
import { announcementOf, type CommandedUnit, queries } from './commandedUnit';
import { commandPort } from './commandPort';
import { chartplotterCode, type Make } from './make';
import { monitorPort } from './monitorPort';

/** One of the operating-system family. */
export const chartplotter = (boat: BoatNetwork, make: Make): Unit => {
  const deviceCode = chartplotterCode(make.model, make.details);
  const own: CommandedUnit = { ...make, kind: 'MFD', details: { ...make.details, deviceCode } };
  return {
    ...own,
    announcements: [announcementOf(own)],
    ports: {
      2053: commandPort(() => queries(boat, own)),
      6633: monitorPort,
    },
  };
};
