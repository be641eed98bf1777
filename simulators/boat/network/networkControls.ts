import { recordBody, requiredText } from '../../http/record';
import { refuse } from '../../http/refusal';
import { type Call, get, param, post, type Route } from '../../http/routes';
import type { SocketHandler } from '../../http/sockets';
import { type BoatNetwork, WELL } from './boatNetwork';
import { relay } from './relay';
import { answerWifiPanel, wifiPanel } from './wifiPanel';

const RELAY = /^\/simulators\/boat\/relay\/([\w-]+)$/;

/** A page says in its address which phone it is. */
export const relayAt = (boat: BoatNetwork, pathname: string): SocketHandler | undefined => {
  const [, phone] = RELAY.exec(pathname) ?? [];
  return phone === undefined ? undefined : (socket) => relay(boat.phone(phone), socket);
};

export const networkControls = (boat: BoatNetwork): Route[] => {
  const phoneOf = (call: Call) => boat.phone(param(call, 'phone'));
  const units = () =>
    Response.json(boat.units.map((unit) => ({ id: unit.id, address: unit.address, ...boat.stateOf(unit) })));

  return [
    get('/boat/units', units),
    post('/boat/units', async ({ request }) => {
      const { unit, ...wanted } = await recordBody(request);
      const known = Object.entries(WELL).filter(([name]) => name in wanted);
      const isValid = known.every(([name, value]) => typeof wanted[name] === typeof value);
      if (
        !isValid ||
        known.length < Object.keys(wanted).length ||
        !boat.units.some(({ id }) => id === unit)
      ) {
        return refuse('VALIDATION');
      }
      boat.change(requiredText({ unit }, 'unit'), wanted);
      return units();
    }),
    get('/boat/wifi/:phone', (call) => wifiPanel(boat, phoneOf(call))),
    post('/boat/wifi/:phone', (call) => answerWifiPanel(boat, phoneOf(call), call.request)),
  ];
};
