/*
 * Joins the route lists into one handler and puts two checks before them: whether the engine runs,
 * and whether the request carries its token. A refusal from the token check or from a route comes
 * back as the relay's JSON error.
 */
import type { Chartplotters } from '../../boat/chartplotters';
import { Refusal } from '../../http/refusal';
import { type Handler, serve } from '../../http/routes';
import type { Engine } from '../engine/engine';
import type { SeaChart } from '../seaChart';
import { tideRoutes } from '../tides/tideRoutes';
import { fail, RelayFailure } from './answers';
import { chartCardRoutes } from './chartCardRoutes';
import { chartplotterRoutes } from './chartplotterRoutes';
import { infoRoutes } from './infoRoutes';
import { regionRoutes } from './regionRoutes';
import { resourceCardRoutes } from './resourceCardRoutes';
import { settingsRoutes } from './settingsRoutes';
import { styleRoutes } from './styleRoutes';

const toFailure = (error: unknown): Response => {
  if (error instanceof RelayFailure) {
    return error.toResponse();
  }
  if (error instanceof Refusal) {
    return new RelayFailure(error.status, error.message).toResponse();
  }
  // Other errors pass through unchanged, so that a failure in the code does not look like a
  // refusal.
  throw error;
};

/** Puts the refusals of some routes into the relay's own form. */
export const relayAnswers =
  (handler: Handler): Handler =>
  async (call) => {
    try {
      // The await is needed: without it a rejected promise would leave the try block and never
      // reach toFailure.
      return await handler(call);
    } catch (error) {
      return toFailure(error);
    }
  };

/** Everything that the relay of one engine does for whoever has its token. */
export const createRelay = (
  engine: Engine,
  chart: () => Promise<SeaChart>,
  chartplotters: Chartplotters,
): Handler => {
  const routes = serve([
    ...styleRoutes(engine),
    ...resourceCardRoutes(engine),
    ...chartCardRoutes(engine),
    ...regionRoutes(engine),
    ...settingsRoutes(engine),
    ...infoRoutes(engine, chart),
    ...chartplotterRoutes(engine, chartplotters),
    ...tideRoutes,
  ]);
  // The token check sits inside relayAnswers, so its 401 gets the same form as other refusals. The
  // challenge is read at each request, so a new one counts without building the routes again.
  const checked = relayAnswers((call) =>
    call.request.headers.get('authtoken') === engine.challenge
      ? routes(call)
      : fail(401, 'The token is not the one of this start'),
  );
  // Nothing listens while the engine doesn't run: the connection breaks.
  return (call) => (engine.challenge === undefined ? Response.error() : checked(call));
};
