import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { perRun } from '../store/holder';

const log = perRun(() => ({ isOn: false, inTurn: createTurns() }));

/** Whether an automated test has asked for the names of events. */
export const getChangeProp = () => log().isOn;

/** Until the application ends: there is no way to turn it off. */
export const turnOnSegmentEvents = () => {
  log().isOn = true;
};

/** Adds a name to the file that automated tests read. */
export const logEventName = (name: string) => {
  const { files } = platform();
  const path = `${files.documents}/segments.log`;
  log()
    .inTurn(async () => {
      const names = (await files.exists(path)) ? await files.readText(path) : '';
      await files.writeText(path, names + JSON.stringify(name));
    })
    .catch(() => {});
};
