/*
 * Puts together a simulated sailing processor: a web service on port 80 and commands over a
 * websocket on port 2053. The lock, the update and the logs are built on one details object and
 * shared by all connections, while each connection remembers for itself whether it was let in.
 * Commands wrapped in guarded answer with the state of the lock until then.
 */
import { assembleDeviceCode, mapProductIDToSKU } from '../../../src/devices/device/lorvexCode';
import { BOSTREL_MODEL, FYRN_EDGE_MODEL } from '../../../src/devices/device/models';
import { isRecord } from '../../http/record';
import type { BoatNetwork } from '../network/boatNetwork';
import { BOAT_WIFI } from '../network/boatWifi';
import type { Unit } from '../network/unit';
import { sailingProcessorLink } from './codes';
import { announcementOf, type CommandedUnit, queries } from './commandedUnit';
import { type Commands, commandPort } from './commandPort';
import { beat, HEARTBEAT } from './heartbeat';
import type { Make } from './make';
import { createPinLock, type PinSettings } from './pinLock';
import { createProcessorLogs } from './processorLogs';
import { createProcessorUpdate } from './processorUpdate';
import { processorWeb } from './processorWeb';

/** What "Authentication" asks for. */
const STATE = 0;
const BY_PIN = 2;
const BY_TOKEN = 3;
/** Events that a phone sets off. */
const REBOOT = 23;
const INSTALL = 41;
/** Settings. */
const LOGS = 126;
const UPDATE = 131;
const UPDATE_PERCENTAGE = 133;
const UPLOADS_LOGS = 146;
const IS_ONLINE = 153;

/**
 * Anything but a list counts as empty, and entries that are not records are dropped, so a
 * malformed message changes nothing.
 */
const entriesOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

/** Has a PIN, without which it tells a phone who it is and no more. */
export const sailingProcessor = (boat: BoatNetwork, make: Make & { details: PinSettings }): Unit => {
  // The place in this list is the product id, which ProductIdReq tells and the device code is made
  // from. The order must therefore stay.
  const productId = [FYRN_EDGE_MODEL, BOSTREL_MODEL].indexOf(make.model);
  const deviceCode = assembleDeviceCode(String(make.details.serialNumber), mapProductIDToSKU(productId));
  const details = { ...make.details, deviceCode, arrives: 100, losesAnswer: false, hasRoom: true, logs: '' };
  const own: CommandedUnit = { ...make, kind: 'LORVEX', details };
  const lock = createPinLock(details);
  const update = createProcessorUpdate(details, lock);
  const logs = createProcessorLogs(details, lock);
  // Setting writes only to ids that are in here from the start.
  const settings = new Map<unknown, unknown>([[UPLOADS_LOGS, false]]);
  const told = new Map<unknown, () => unknown>([
    [LOGS, logs.list],
    [IS_ONLINE, () => boat.wifiOf(own) === BOAT_WIFI],
    [UPDATE, update.version],
    [UPDATE_PERCENTAGE, update.percentage],
  ]);
  // Values worked out at the moment of asking come first, then stored ones. An id in neither gives
  // undefined, which SettingReq leaves out of its answer.
  const setting = (id: unknown) => told.get(id)?.() ?? settings.get(id);

  return {
    ...own,
    code: sailingProcessorLink(own),
    announcements: [announcementOf(boat, own)],
    start: lock.reset,
    ports: {
      80: processorWeb(details, lock, update, logs),
      2053: commandPort((socket) => {
        let isLetIn = false;
        // Looks at the PIN with each command, so a unit without one answers everybody.
        const guarded =
          (command: Commands[string]): Commands[string] =>
          (value) =>
            isLetIn || !details.pin ? command(value) : { Authentication: lock.state() };

        return {
          ...queries(boat, own),
          ProductIdReq: () => ({ productId }),
          Authentication(asked) {
            const { id, password, token } = isRecord(asked) ? asked : {};
            if (id === STATE) {
              return { Authentication: lock.state() };
            }
            if (id !== BY_PIN && id !== BY_TOKEN) {
              return undefined;
            }
            const answer =
              id === BY_PIN ? lock.answerPin(password) : { authenticated: lock.takesToken(token) };
            // Once let in, a connection stays so: a wrong PIN afterwards does not shut it out.
            isLetIn ||= answer.authenticated;
            return { Authentication: answer };
          },
          EventReg(ids) {
            if (Array.isArray(ids) && ids.includes(HEARTBEAT)) beat(socket);
          },
          EventSet: guarded((events) => {
            const ids = entriesOf(events).map(({ id }) => id);
            // Installing comes before the restart, so the unit returns with its new version. Both
            // events in one message restart it once.
            if (ids.includes(INSTALL)) update.install();
            if (ids.includes(INSTALL) || ids.includes(REBOOT)) boat.restart(own);
          }),
          SettingReq: guarded((asked) => {
            const ids = isRecord(asked) && Array.isArray(asked.ids) ? asked.ids : [];
            const known = ids.map((id) => ({ id, value: setting(id) }));
            return { Setting: known.filter(({ value }) => value !== undefined) };
          }),
          Setting: guarded((sent) => {
            for (const { id, value } of entriesOf(sent)) {
              if (settings.has(id)) settings.set(id, value);
            }
          }),
        };
      }),
    },
  };
};
