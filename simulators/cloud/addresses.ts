import type { Handler } from '../http/routes';

/** Where the cloud's own files lie. Records keep them without the host, which is another one for each caller. */
export const FILES = '/items/files/';
export const PICTURES = '/items/pictures/';
export const TRIP_DATA = '/trip-data/';
export const DOCUMENTS = '/documents/files/';

const IN_A_RECORD = new RegExp(`"(?=${[FILES, PICTURES, TRIP_DATA, DOCUMENTS].join('|')})`, 'g');

/** Answers with whole addresses. */
export const withAddresses =
  (handle: Handler): Handler =>
  async (call) => {
    const answer = await handle(call);
    if (!answer.headers.get('content-type')?.startsWith('application/json')) {
      return answer;
    }
    const text = (await answer.text()).replace(IN_A_RECORD, `"${call.url.origin}`);
    return new Response(text, { status: answer.status, headers: answer.headers });
  };
