import type { SendHttp } from '../http/http';
import type { Links } from '../links/links';

/** What a short link carries. The service adds `url` or `$canonical_url`, the address that it stands for. */
export type LinkParameters = Record<string, unknown>;

interface ShortLinkRequest {
  content: Record<string, unknown>;
  properties: Record<string, unknown>;
  control: Record<string, unknown>;
}

/** A service of short links: they open the application, and survive its installation on the way. */
export interface ServiceLinks {
  /** Reports each of the service's links that opens the application. Returns how to stop. */
  subscribe(
    onOpened: (error: unknown, parameters: LinkParameters | null, address: string) => void,
  ): () => void;
  /** The link that launched the application, if it was one of the service's. */
  launchParameters(): Promise<LinkParameters | null>;
  create(request: ShortLinkRequest): Promise<{ url: string }>;
}

interface Ground {
  links: Pick<Links, 'launchAddress' | 'subscribe'>;
  http: SendHttp;
}

const JSON_HEADERS = { 'Content-Type': 'application/json' };

export const createServiceLinks = (root: string, { links, http }: Ground): ServiceLinks => {
  const isOwn = (address: string) => address.startsWith(`${root}/`);

  const ask = async (address: string, body?: string): Promise<LinkParameters> => {
    const answer = await http(address, { method: body ? 'POST' : 'GET', headers: JSON_HEADERS, body });
    if (answer.status !== 200) {
      throw new Error(`The link service answered ${answer.status}`);
    }
    return JSON.parse(await answer.text());
  };

  return {
    subscribe: (onOpened) =>
      links.subscribe((address) => {
        if (isOwn(address)) {
          ask(address).then(
            (parameters) => onOpened(null, parameters, address),
            (error: unknown) => onOpened(error, null, address),
          );
        }
      }),
    async launchParameters() {
      const address = await links.launchAddress();
      return address && isOwn(address) ? ask(address) : null;
    },
    async create(request) {
      const { url } = await ask(root, JSON.stringify(request));
      if (typeof url !== 'string') {
        throw new Error('The link service gave no address');
      }
      return { url };
    },
  };
};
