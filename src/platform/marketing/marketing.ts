/*
 * Sends customer properties and events to a marketing platform through the HTTP function it is
 * given. `configure` has to come first, since each request takes its address and token from the
 * project kept there, and a request without one fails. `identify` sets the ids that later `track`
 * calls carry along. Project and ids live in the closure, so a newly created object starts without
 * either.
 */
import type { SendHttp } from '../http/http';

export interface MarketingProject {
  projectToken: string;
  apiToken: string;
  /** Address of the platform's interface. */
  baseUrl: string;
}

/** The maker's marketing platform, which keeps what customers have agreed to. */
export interface Marketing {
  isConfigured(): Promise<boolean>;
  configure(project: MarketingProject): Promise<void>;
  /** Whoever is meant from now on. */
  identify(customerIds: Record<string, string>, properties: Record<string, unknown>): Promise<void>;
  track(event: string, properties: Record<string, unknown>): Promise<void>;
}

export const createMarketing = (http: SendHttp): Marketing => {
  let project: MarketingProject | undefined;
  let customer_ids: Record<string, string> = {};

  const post = async (path: string, body: Record<string, unknown>) => {
    if (!project) {
      throw new Error('The marketing platform is used before it was configured');
    }
    const { baseUrl, projectToken, apiToken } = project;
    const { status } = await http(`${baseUrl}/track/v2/projects/${projectToken}/customers${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Token ${apiToken}` },
      body: JSON.stringify({ customer_ids, ...body }),
    });
    // Only 200 to 299 count as success: a 304 rejects the caller's promise just as a 500 does.
    if (status < 200 || status > 299) {
      throw new Error(`The marketing platform answered ${status}`);
    }
  };

  return {
    isConfigured: async () => project !== undefined,
    configure: async (given) => {
      project = given;
    },
    identify: (ids, properties) => {
      // Kept before the request goes out, so the ids stay in force even when it fails.
      customer_ids = ids;
      return post('', { properties });
    },
    // The clock's milliseconds are sent as seconds with a fraction: 1500 becomes 1.5.
    track: (event_type, properties) =>
      post('/events', { event_type, timestamp: Date.now() / 1000, properties }),
  };
};
