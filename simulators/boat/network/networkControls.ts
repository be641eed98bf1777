import { type JsonRecord, recordBody } from '../../http/record';
import { refuse } from '../../http/refusal';
import { type Call, del, get, param, post, type Route } from '../../http/routes';
import type { SocketHandler } from '../../http/sockets';
import { HELM_KINDS } from '../units/helm';
import { type BoatNetwork, WELL } from './boatNetwork';
import { relay } from './relay';
import type { UnitDetails } from './unit';
import { unitWeb } from './unitWeb';
import { answerWifiPanel, wifiPanel } from './wifiPanel';

const RELAY = /^\/simulators\/boat\/relay\/([\w-]+)$/;

/** A page says in its address which phone it is. */
export const relayAt = (boat: BoatNetwork, pathname: string): SocketHandler | undefined => {
  const [, phone] = RELAY.exec(pathname) ?? [];
  return phone === undefined ? undefined : (socket) => relay(boat.phone(phone), socket);
};

/** Whether it has nothing that the other lacks, or has of another kind. */
const isLike = (known: UnitDetails, wanted: JsonRecord): wanted is UnitDetails =>
  Object.entries(wanted).every(
    ([name, value]) => Object.hasOwn(known, name) && typeof value === typeof known[name],
  );

export const networkControls = (boat: BoatNetwork): Route[] => {
  const phoneOf = (call: Call) => boat.phone(param(call, 'phone'));
  const helmOf = (call: Call) =>
    boat.units.find(({ id }) => id === param(call, 'unit'))?.helm ?? refuse('NOT_FOUND');
  const kindOf = (call: Call) =>
    HELM_KINDS.find((kind) => kind === param(call, 'kind')) ?? refuse('NOT_FOUND');
  const units = () =>
    Response.json(
      boat.units.map((unit) => ({
        id: unit.id,
        address: unit.address,
        hotspot: unit.hotspot,
        code: unit.code,
        ...unit.details,
        ...boat.stateOf(unit),
      })),
    );

  return [
    get('/boat/units', units),
    post('/boat/units', async ({ request }) => {
      const { unit: id, ...wanted } = await recordBody(request);
      const { details = {} } = boat.units.find((unit) => unit.id === id) ?? refuse('VALIDATION');
      boat.change(String(id), isLike({ ...details, ...WELL }, wanted) ? wanted : refuse('VALIDATION'));
      return units();
    }),
    get('/boat/helm/:unit/:kind', (call) => Response.json(helmOf(call).list(kindOf(call)))),
    post('/boat/helm/:unit/:kind', async (call) => {
      helmOf(call).save(kindOf(call), await recordBody(call.request));
      return Response.json(helmOf(call).list(kindOf(call)));
    }),
    del('/boat/helm/:unit/:kind/:id', (call) => {
      helmOf(call).remove(kindOf(call), param(call, 'id'));
      return Response.json(helmOf(call).list(kindOf(call)));
    }),
    get('/boat/wifi/:phone', (call) => wifiPanel(boat, phoneOf(call))),
    get('/boat/web/:phone/:address{/*path}', (call) => unitWeb(phoneOf(call), param(call, 'address'), call)),
    post('/boat/wifi/:phone', (call) => answerWifiPanel(boat, phoneOf(call), call.request)),
  ];
};
