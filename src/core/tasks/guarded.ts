import { dispatchCatchError } from '../telemetry/reports';

/** For workers of tasks: an error that one lets escape would end every task of the application. */
export const guarded = <Given extends unknown[]>(worker: (...given: Given) => Generator) =>
  function* (...given: Given) {
    try {
      yield* worker(...given);
    } catch (error) {
      dispatchCatchError(error);
    }
  };
