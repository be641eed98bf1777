import type { FormPart, SendHttp } from './http';
import { lostNetwork } from './lostNetwork';

type FilePart = Extract<FormPart, { file: unknown }>;
type AppendFile = (form: FormData, part: FilePart) => Promise<void> | void;

const formOf = async (parts: FormPart[], appendFile: AppendFile) => {
  const form = new FormData();
  for (const part of parts) {
    if ('file' in part) {
      await appendFile(form, part);
    } else {
      form.append(part.name, part.text);
    }
  }
  return form;
};

/** A form needs a boundary in its content type, which only the layer that writes the form knows. */
const headersFor = (headers: Record<string, string>, body: string | FormData | undefined) =>
  body instanceof FormData
    ? Object.fromEntries(Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'content-type'))
    : headers;

/**
 * Long enough for a photo over a harbor's network. Some phones would wait for ever on a link that is half dead, and
 * everything that waits for the answer with them.
 */
const LONGEST_WAIT = 10 * 60_000;
/** What isn't long begins to be answered sooner, also on the thinnest line, or never. */
const LONGEST_SILENCE = 90_000;
/** At 100 characters a second. */
const TIME_FOR_CHARACTER = 10;

const longestSilence = (body: string | FormData | undefined) =>
  body instanceof FormData
    ? LONGEST_WAIT
    : Math.min(LONGEST_WAIT, LONGEST_SILENCE + (body?.length ?? 0) * TIME_FOR_CHARACTER);

export const createSendHttp =
  (appendFile: AppendFile): SendHttp =>
  async (address, { method, headers, body: given, timeout }) => {
    const body = Array.isArray(given) ? await formOf(given, appendFile) : given;
    const patience = new AbortController();
    const wait = (time: number) => setTimeout(() => patience.abort(), time);
    let timer = wait(timeout ?? longestSilence(body));
    const stopWaiting = () => clearTimeout(timer);
    const heard = <Answer>(answer: Promise<Answer>) =>
      answer.catch((error: unknown) => {
        stopWaiting();
        throw lostNetwork(error);
      });
    const options: RequestInit = {
      method,
      headers: headersFor(headers, body),
      body,
      credentials: 'omit',
      mode: 'cors',
      cache: 'no-cache',
      signal: patience.signal,
    };
    const answer = await heard(fetch(address, options));
    stopWaiting();
    timer = wait(timeout ?? LONGEST_WAIT);
    const { status, url } = answer;
    return { status, url, text: () => heard(answer.text()).finally(stopWaiting) };
  };
