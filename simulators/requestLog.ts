export interface ReceivedRequest {
  method: string;
  path: string;
  /** Without the question mark. */
  query: string;
  headers: Record<string, string>;
  /** The value of a JSON body, the text of any other, nothing when there is none. */
  body: unknown;
}

const KEPT = 1000;

const readable = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return text || undefined;
  }
};

/** Remembers the last requests, oldest first. */
export const remember = async (requests: ReceivedRequest[], request: Request, path: string) => {
  const body = readable(await request.clone().text());
  const query = new URL(request.url).search.slice(1);
  requests.push({ method: request.method, path, query, headers: Object.fromEntries(request.headers), body });
  requests.splice(0, requests.length - KEPT);
};
