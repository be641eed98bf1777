import { createHash } from 'node:crypto';
import { refuse } from './http/refusal';
import { type Call, get, type Handler, param, serve } from './http/routes';

/** What the partner has agreed on with the makers of the application. */
const SECRET = '00000000-0000-4000-8000-000000000002';

const PORTS = [
  {
    id: 101,
    kind: 'port',
    name: 'Holmestrand guest harbor',
    coordinate: { longitude: 10.3163, latitude: 59.4898 },
    rating: { general: 4.2 },
    placeNumber: 40,
    vhf: 16,
    equipments: [{ key: 'water', name: 'Water', isAvailable: true }],
  },
];
const MOORINGS = [
  {
    id: 201,
    kind: 'mooring',
    name: 'Mulodden',
    coordinate: { longitude: 10.43, latitude: 59.47 },
    rating: 4.6,
    hasBeach: true,
    seabeds: ['sand'],
  },
];

const checkSignature = ({ request, path }: Call) => {
  const signature = createHash('md5')
    .update(path.slice(1) + SECRET)
    .digest('hex');
  if (request.headers.get('x-app-signature') !== signature) {
    refuse('ACCESS_DENIED');
  }
};

const oneOf =
  (places: { id: number }[]): Handler =>
  (call) => {
    checkSignature(call);
    return Response.json(places.find(({ id }) => String(id) === param(call, 'id')) ?? refuse('NOT_FOUND'));
  };

/** The partner's guide to ports and anchorages. Two places of it are enough to sail by. */
export const cruisingGuide = serve([get('/ports/:id', oneOf(PORTS)), get('/moorings/:id', oneOf(MOORINGS))]);
