/*
 * Assembles a chartplotter that phones reach through one port, for REST requests and for a
 * websocket that mirrors its screen. A phone first pairs with the hotspot's passphrase and gets a
 * signed token, which it then sends with sync requests and when it opens the websocket. The helm,
 * the updater and the getters of the unit work beside this, and the updater and getters share one
 * `details` object, so changes to the name, account or version take effect without rebuilding the
 * unit.
 */
import { createHash } from 'node:crypto';
import { jwtVerify, SignJWT } from 'jose';
import { newerDeviceCode } from '../../../src/devices/device/deviceCode';
import { recordBody, requiredText } from '../../http/record';
import { refuse } from '../../http/refusal';
import { get, type Handler, post } from '../../http/routes';
import type { Unit } from '../network/unit';
import { newerChartplotterLink } from './codes';
import type { Make } from './make';
import { NewerHelm } from './newerHelm';
import { createUpdater } from './overTheAir';
import { PlotterScreen } from './plotterScreen';
import { restPort } from './restPort';
import { showScreen } from './videoCall';

const PORT = 8444;

/** One of the newer platform. Phones find it by its service, and ask over HTTPS. */
export const newerChartplotter = ({ details: identity, ...make }: Make): Unit => {
  const digest = (text: string) => createHash('sha512').update(text).digest();
  // Worked out once from the brand and the first serial number; the public identity follows from
  // it, so the same unit has the same identity after a rebuild.
  const deviceCode = newerDeviceCode(make.brand, identity.serialNumber);
  const details = {
    ...identity,
    deviceCode,
    /** Stands for its certificate, by which phones know it again. */
    publicIdentity: digest(deviceCode).toString('base64'),
    /** The id of the account that is signed in on it. */
    account: '',
    /** It waits for new software, and offers another service meanwhile. */
    awaitsUpdate: false,
    /** It takes the software that a phone offers it. */
    fetchesUpdates: true,
    /** It is on, and shows nothing. */
    isAsleep: false,
  };
  const screen = new PlotterScreen();
  // Signs and checks the tokens. It depends on the passphrase alone, so tokens outlive a rebuild
  // of the unit, but not a new passphrase.
  const key = digest(make.hotspot.passphrase);
  // Basic authentication with an empty user name, hence the colon before the passphrase. The
  // header is compared as a whole.
  const password = `Basic ${Buffer.from(`:${make.hotspot.passphrase}`).toString('base64')}`;

  const info = get('/api/v1/info', () =>
    Response.json({ quarn_id: details.account || null, public_identity: details.publicIdentity }),
  );
  // The password is checked before the body is read. The account becomes the token's subject,
  // which `asOwner` compares later; pairing itself does not sign the account in on the unit.
  const pair = post('/api/v1/pair', async ({ request }) => {
    if (request.headers.get('authorization') !== password) {
      return refuse('NOT_AUTHENTICATED');
    }
    const sent = await recordBody(request);
    const [account, email, phone] = ['quarn_id', 'email', 'device_name'].map((name) =>
      requiredText(sent, name),
    );
    const token = new SignJWT({ email, phone }).setProtectedHeader({ alg: 'HS256' }).setSubject(`${account}`);
    return Response.json({ access_token: await token.setIssuedAt().sign(key) });
  });

  const helm = new NewerHelm();
  const asOwner =
    (handler: Handler): Handler =>
    async (call) => {
      // A missing header becomes an empty token, which fails verification like a forged one and
      // gives no account instead of throwing.
      const token = call.request.headers.get('authorization')?.replace('Bearer ', '') ?? '';
      const account = await jwtVerify(token, key).then(
        ({ payload }) => payload.sub,
        () => undefined,
      );
      // While nobody is signed in on the unit, a token of any account will do. Once
      // `details.account` is 'b', a token for 'a' is refused.
      const isOwner = account !== undefined && (!details.account || details.account === account);
      return isOwner ? handler(call) : refuse('NOT_AUTHENTICATED');
    };

  const { serve } = restPort(
    [info, pair, ...helm.routes(asOwner)],
    async (socket, { pathname }, { authorization = '' }) => {
      const isKnown = await jwtVerify(authorization.replace('Bearer ', ''), key).then(
        () => true,
        () => false,
      );
      // Sleep is passed as a function, so that it can be asked again during the connection. A bad
      // token and an unknown path end alike, with 1008, the websocket code for a policy violation.
      if (isKnown && pathname === '/api/v1/mirroring') showScreen(socket, screen, () => details.isAsleep);
      else socket.close(1008);
    },
  );

  return {
    ...make,
    details,
    helm,
    ...createUpdater(details),
    get code() {
      return newerChartplotterLink({ ...make, details }, details.publicIdentity);
    },
    charts: { cards: [{ sku: 'TVR-PLOTTER-01' }], areas: [] },
    ports: {
      [PORT]: {
        serve,
        get certificate() {
          return details.publicIdentity;
        },
      },
    },
    // Read anew each time: setting `awaitsUpdate` swaps the type of the service, and an installed
    // version shows in `build_id`.
    get services() {
      const { name, version, serialNumber, awaitsUpdate } = details;
      const txt = {
        model: make.model,
        brand: make.brand,
        build_id: version,
        serialno: String(serialNumber),
      };
      return [{ type: awaitsUpdate ? 'zorvikabupdater' : 'zorvikdevice', name, port: PORT, txt } as const];
    },
  };
};
