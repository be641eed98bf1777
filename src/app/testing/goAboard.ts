import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../simulators/boat/units/aboard';
import type { Run } from './run';

/** Takes the phone to a boat of its own, with all its units: `boat.phone('skerry')` is the phone there. */
export const goAboard = (run: Run) => {
  const boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  run.phone.goAboard(boat.phone('skerry'));
  return boat;
};
