import { refuse } from '../../http/refusal';
import type { Engine } from './engine';

type Method = (engine: Engine, args: unknown[]) => unknown;

/** Where the start's arguments say whether the internet is reachable. */
const IS_ONLINE = 10;

/** The methods of the native module, by their names there. */
const METHODS: Partial<Record<string, Method>> = {
  startTelvar: (engine, args) => engine.start(args[IS_ONLINE] !== false),
  reStartTelvar: (engine) => engine.start(engine.isOnline),
  stopTelvar: (engine) => engine.stop(),
  setConnectivityState: (engine, [isOnline]) => engine.setOnline(isOnline === true),
  setJWTToken: (engine, [token]) => engine.setToken(String(token)),
  getChallenge: (engine) => engine.challenge,
  isListening: (engine) => engine.challenge !== undefined,
};

export const callEngine = (engine: Engine, name: string, args: unknown): unknown => {
  const method = METHODS[name] ?? refuse('NOT_FOUND');
  return method(engine, Array.isArray(args) ? args : refuse('VALIDATION')) ?? null;
};
