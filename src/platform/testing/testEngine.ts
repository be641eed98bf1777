import { vi } from 'vitest';
import type { ChartEngine, EngineEvents, RelayRequest, TelvarUtils } from '../chartEngine/chartEngine';

export interface RelayCall extends RelayRequest {
  /** "GET /relay/regions". */
  call: string;
}
/** The relay's answer to one call: an HTTP status and a body. A text is sent as it is. */
export type RelayAnswer = [status: number, body: unknown];

export const relaySuccess = (...results: unknown[]): RelayAnswer => [
  200,
  { response_code: 200, status: 'success', results },
];
export const relayRunning = (...results: unknown[]): RelayAnswer => [
  200,
  { response_code: 200, status: 'running', results },
];
export const relayFailure = (response_code: number | string, error_message = 'No'): RelayAnswer => [
  Number(response_code),
  { response_code, error_message },
];

/** A chart engine in the test's hand: it notes what it is told, and its relay answers as the test says. */
export const createTestEngine = () => {
  const listeners: { name: string; listener: (event: never) => void }[] = [];
  const calls: RelayCall[] = [];
  const scripted = { relay: (_call: RelayCall): RelayAnswer | Promise<RelayAnswer> => relaySuccess() };
  const TelvarUtils = {
    startTelvar: vi.fn<TelvarUtils['startTelvar']>(async () => {}),
    reStartTelvar: vi.fn(async () => {}),
    stopTelvar: vi.fn(async () => {}),
    setConnectivityState: vi.fn(async (_isInternetReachable: boolean) => {}),
    setJWTToken: vi.fn(async (_token: string) => {}),
    getChallenge: vi.fn(async () => 'challenge'),
    isListening: vi.fn(async () => true),
  };
  const engine: ChartEngine = {
    isServed: false,
    TelvarUtils,
    subscribe: (name, listener) => {
      const entry = { name, listener };
      listeners.push(entry);
      return () => {
        listeners.splice(listeners.indexOf(entry), 1);
      };
    },
    relay: async (address, request) => {
      const call = {
        call: `${request.method} ${address.replace(/^https:\/\/localhost:\d+/, '')}`,
        ...request,
      };
      calls.push(call);
      const [status, body] = await scripted.relay(call);
      return {
        status,
        url: address,
        text: async () => (typeof body === 'string' ? body : JSON.stringify(body)),
      };
    },
  };
  return {
    engine,
    TelvarUtils,
    scripted,
    calls,
    /** The body of the last such call. */
    sent: (call: string): unknown => {
      const body = calls.findLast((made) => made.call === call)?.body;
      return typeof body === 'string' ? JSON.parse(body) : undefined;
    },
    tell: <Name extends keyof EngineEvents>(name: Name, event: EngineEvents[Name]) => {
      for (const { name: heard, listener } of [...listeners]) {
        if (heard === name) listener(event as never);
      }
    },
  };
};
