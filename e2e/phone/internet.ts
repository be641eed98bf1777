import type { Clock } from './clock';
import { type Answers, SharedObject } from './nativeSide';

interface RequestOptions {
  method: string;
  headers: [string, string][];
  redirect: RequestRedirect;
}

/** Sends a phone's requests, those to the services to where these are played. */
export const createInternet = (clock: Clock, findAddress: (address: string) => string): Answers => {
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
  return { ExpoFetchModule: { NativeResponse, NativeRequest } };
};
