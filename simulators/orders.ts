import type { Cloud } from './cloud/cloud';
import type { IdentityService } from './cloud/tokens';

/** What a test or a developer wants to go wrong. Orders without an outcome only make requests slow. */
export interface Order {
  method?: string;
  /**
   * How the path begins, for example `/items/api/v2/places`. A star stands for any one part of it. Without a path,
   * every service on the internet is meant.
   */
  path?: string;
  /** How many requests it meets; without it, all until the orders are cleared. */
  times?: number;
  /** Milliseconds before anything happens. */
  delay?: number;
  /** Answers with this status and nothing is done. */
  status?: number;
  /** A text goes out as an HTML page, anything else as JSON; without it the answer is empty. */
  body?: unknown;
  /** Cuts the connection before the request is handled, or after: done, but the answer is lost. */
  drop?: 'request' | 'answer';
}

/** The answer that an order asks for, if it asks for one. */
export const answerOf = ({ status, body }: Order): Response | undefined => {
  if (status === undefined) {
    return undefined;
  }
  return body === undefined || typeof body === 'string'
    ? new Response(body, { status, headers: { 'content-type': 'text/html' } })
    : Response.json(body, { status });
};

/** The chart engine works on board: without the internet, too. */
export const isOnBoard = (path: string) => path.startsWith('/chart-engine/');

/** A star stands for one part of the path, such as the name of a device. */
const begins = (path: string, beginning: string) => {
  const parts = path.split('/');
  const wanted = beginning.split('/');
  const last = wanted.length - 1;
  return wanted.every(
    (part, index) =>
      part === '*' || (index === last ? parts[index]?.startsWith(part) : parts[index] === part),
  );
};

const hasOutcome = (order: Order) => order.status !== undefined || order.drop !== undefined;

export class Orders {
  private standing: Order[] = [];

  constructor(private readonly cloud: Cloud) {}

  add(order: Order) {
    this.standing.push({ ...order });
  }

  list(): readonly Order[] {
    return this.standing;
  }

  clear() {
    this.standing = [];
  }

  /** From now on every access token that was given out is refused. */
  expireTokens() {
    this.cloud.tokens.expireAll('items');
  }

  /** The account service wants to see everybody again: it refuses every refresh with "invalid_grant". */
  endSignOns() {
    this.cloud.tokens.expireAll('account refresh');
  }

  setTokenLifetime(seconds: number) {
    this.cloud.tokens.lifetime = seconds;
  }

  /** Plays a service that people sign in with: a token that vouches for the person with these claims. */
  identityToken(
    service: IdentityService,
    claims: { sub: string; [claim: string]: unknown },
  ): Promise<string> {
    return this.cloud.tokens.issue(service, claims);
  }

  private find(method: string, path: string) {
    return this.standing.filter(
      ({ method: only, path: beginning }) =>
        (only ?? method) === method && (beginning === undefined ? !isOnBoard(path) : begins(path, beginning)),
    );
  }

  /** Whether a request there would get no answer. Asking changes nothing. */
  cuts(path: string): boolean {
    return this.find('GET', path).some(({ drop }) => drop === 'request');
  }

  /** The order that decides this request, the oldest first, joined to the one that makes it slow. */
  take(method: string, path: string): Order & { delay: number } {
    const matching = this.find(method, path);
    const outcome = matching.find(hasOutcome);
    const slow = matching.find((order) => !hasOutcome(order));
    for (const order of [outcome, slow]) {
      if (order?.times !== undefined) {
        order.times -= 1;
      }
    }
    this.standing = this.standing.filter((order) => order.times === undefined || order.times > 0);
    return { ...slow, ...outcome, delay: (slow?.delay ?? 0) + (outcome?.delay ?? 0) };
  }
}
