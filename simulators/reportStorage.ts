import { REPORT_STORAGE } from '../src/core/config/buildSettings';
import { signedAddress } from '../src/devices/reports/signedAddress';
import { refuse } from './http/refusal';
import { type Call, get, param, put, serve } from './http/routes';

/** As the query writes a time: 20130524T000000Z. */
const timeIn = (text: string) =>
  new Date(text.replace(/^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\d)Z$/, '$1-$2-$3T$4:$5:$6Z'));

/** Whether it was signed with our key for exactly these headers, and still holds. */
const isAllowed = (method: 'GET' | 'PUT', { request: { headers }, url }: Call) => {
  const given = (name: string) => url.searchParams.get(`X-Amz-${name}`) ?? '';
  const names = given('SignedHeaders').split(';');
  const time = timeIn(given('Date'));
  const lifetime = Number(given('Expires'));
  const isOld = !(time.getTime() + 1000 * lifetime > Date.now());
  const isUnsigned = [...headers.keys()].some((name) => name.startsWith('x-amz-') && !names.includes(name));
  if (isOld || isUnsigned) {
    return false;
  }
  const signed = names.map((name) => [name, headers.get(name) ?? '']);
  const address = signedAddress(REPORT_STORAGE, {
    method,
    address: `${url.protocol}//${headers.get('host')}${url.pathname}`,
    headers: Object.fromEntries(signed.filter(([name]) => name !== 'host')),
    lifetime,
    time,
  });
  return new URL(address).searchParams.get('X-Amz-Signature') === given('Signature');
};

const files = new Map<string, ArrayBuffer>();

/** Takes the reports for support from whoever may put them there. The log of requests shows them. */
export const reportStorage = serve([
  put('/:file', async (call) => {
    if (!isAllowed('PUT', call)) {
      return refuse('ACCESS_DENIED');
    }
    files.set(param(call, 'file'), await call.request.arrayBuffer());
    return new Response(null, { status: 200 });
  }),
  get('/:file', (call) => {
    const file = files.get(param(call, 'file'));
    return isAllowed('GET', call) && file ? new Response(file) : refuse('ACCESS_DENIED');
  }),
]);
