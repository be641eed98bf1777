import { createHash } from 'node:crypto';
import { SignJWT } from 'jose';
import { recordBody, requiredText } from '../../http/record';
import { refuse } from '../../http/refusal';
import { get, post } from '../../http/routes';
import type { Unit } from '../network/unit';
import { chartplotterCode, type Make } from './make';
import { restPort } from './restPort';

const PORT = 8444;

/** One of the newer platform. Phones find it by its service, and ask over HTTPS. It tells its family, and not how large it is. */
export const newerChartplotter = ({ details: identity, size, ...make }: Make & { size: number }): Unit => {
  const digest = (text: string) => createHash('sha512').update(text).digest();
  const deviceCode = chartplotterCode(`${make.model}${size}`, identity);
  const details = {
    ...identity,
    deviceCode,
    /** Stands for its certificate, by which phones know it again. */
    publicIdentity: digest(deviceCode).toString('base64'),
    /** The id of the account that is signed in on it. */
    account: '',
    /** It waits for new software, and offers another service meanwhile. */
    awaitsUpdate: false,
  };
  const key = digest(make.hotspot.passphrase);
  const password = `Basic ${Buffer.from(`:${make.hotspot.passphrase}`).toString('base64')}`;

  const info = get('/api/v1/info', () =>
    Response.json({ quarn_id: details.account || null, public_identity: details.publicIdentity }),
  );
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

  const { serve } = restPort([info, pair]);

  return {
    ...make,
    details,
    charts: { cards: [{ sku: 'TVR-PLOTTER-01' }], areas: [] },
    ports: {
      [PORT]: {
        serve,
        get certificate() {
          return details.publicIdentity;
        },
      },
    },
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
