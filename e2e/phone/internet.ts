import type { Clock } from './clock';
import { type Answers, SharedObject } from './nativeSide';

interface RequestOptions {
  method: string;
  headers: [string, string][];
  redirect: RequestRedirect;
}

type Emit = (event: string, details: unknown[]) => void;

/** As `NetworkingModule.kt` tells of a request: its head, what comes piece by piece, and its end or what ended it. */
const createNetworking = (clock: Clock, findAddress: (address: string) => string, emit: Emit) => {
  const underWay = new Map<number, AbortController>();
  const read = async (id: number, { body }: Response) => {
    const decoder = new TextDecoder();
    for await (const piece of body ?? []) {
      emit('didReceiveNetworkIncrementalData', [id, decoder.decode(piece, { stream: true }), -1, -1]);
    }
  };
  const send = async (id: number, address: string, options: RequestInit) => {
    const answer = await fetch(findAddress(address), options);
    const headers = Object.fromEntries(answer.headers);
    emit('didReceiveNetworkResponse', [id, answer.status, headers, answer.url]);
    await read(id, answer);
  };
  return {
    sendRequest(
      method: string,
      address: string,
      id: number,
      headers: [string, string][],
      { string: body }: { string?: string },
    ) {
      const patience = new AbortController();
      underWay.set(id, patience);
      const hasType = headers.some(([name]) => name === 'content-type');
      const sent =
        body !== undefined && !hasType
          ? Promise.reject(new Error('Payload is set but no content-type header specified'))
          : send(id, address, { method, headers, body, signal: patience.signal });
      clock
        .waitFor(sent)
        .then(
          () => emit('didCompleteNetworkResponse', [id, null]),
          (error: unknown) => emit('didCompleteNetworkResponse', [id, String(error)]),
        )
        .finally(() => underWay.delete(id));
    },
    abortRequest: (id: number) => underWay.get(id)?.abort(),
  };
};

/** Sends a phone's requests, those to the services to where these are played. */
export const createInternet = (
  clock: Clock,
  findAddress: (address: string) => string,
  emit: Emit,
): Answers => {
  class NativeResponse extends SharedObject {
    bodyUsed = false;
    answer?: Response;

    get _rawHeaders() {
      return [...(this.answer?.headers ?? [])];
    }
    get status() {
      return this.answer?.status ?? -1;
    }
    get statusText() {
      return this.answer?.statusText ?? '';
    }
    get url() {
      return this.answer?.url ?? '';
    }
    get redirected() {
      return this.answer?.redirected ?? false;
    }
    text() {
      return this.answer && clock.waitFor(this.answer.text());
    }
    arrayBuffer() {
      return this.answer && clock.waitFor(this.answer.arrayBuffer());
    }
  }
  class NativeRequest extends SharedObject {
    private readonly patience = new AbortController();

    constructor(private readonly response: NativeResponse) {
      super();
    }
    async start(
      address: string,
      { method, headers, redirect }: RequestOptions,
      body: Uint8Array<ArrayBuffer> | null,
    ) {
      const { signal } = this.patience;
      this.response.answer = await clock.waitFor(
        fetch(findAddress(address), { method, headers, redirect, body, signal }),
      );
    }
    cancel() {
      this.patience.abort();
    }
  }
  return {
    ExpoFetchModule: { NativeResponse, NativeRequest },
    Networking: createNetworking(clock, findAddress, emit),
  };
};
