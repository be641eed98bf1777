import type { Trust } from '../tcp/tcp';

/** A part of a form: a text, or a file by its path or address on the device. */
export type FormPart =
  { name: string; text: string } | { name: string; file: { path: string; name: string; type: string } };

export interface HttpRequest {
  method: string;
  headers: Record<string, string>;
  /** Parts become a form when the request is sent; until then they are plain data, which can be stored. */
  body?: string | FormData | FormPart[];
  /** Milliseconds until the answer begins, and then until it has come whole. Without it, as long as a weak link may need. */
  timeout?: number;
  /**
   * For a device that proves itself by a certificate of its own. It takes texts only, and gets the names of the headers as
   * they are given.
   */
  trust?: Trust;
}

export interface HttpAnswer {
  status: number;
  /** The address that answered, after redirections. */
  url: string;
  text(): Promise<string>;
}

/** A request whose parts have become a form. */
export interface WrittenRequest extends HttpRequest {
  body?: string | FormData;
}
export type SendWritten = (address: string, request: WrittenRequest) => Promise<HttpAnswer>;

/** Sends one request, without cookies and without a cache. Fails only when no answer came, with `lostNetwork`. */
export type SendHttp = (address: string, request: HttpRequest) => Promise<HttpAnswer>;
