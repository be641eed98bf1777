export interface HttpRequest {
  method: string;
  headers: Record<string, string>;
  body?: string | FormData;
}

export interface HttpAnswer {
  status: number;
  /** The address that answered, after redirections. */
  url: string;
  text(): Promise<string>;
}

/** Sends one request, without cookies and without a cache. Fails only when no answer came. */
export type SendHttp = (address: string, request: HttpRequest) => Promise<HttpAnswer>;
