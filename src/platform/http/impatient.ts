import type { SendHttp } from './http';

const LONGEST_WAIT = 3000;

/**
 * Gives up after a few seconds. For services that a user waits for without having asked for them: on a link that
 * is half dead, an answer may take minutes.
 */
export const impatient =
  (http: SendHttp): SendHttp =>
  (address, request) =>
    new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject(new Error('No answer came in time')), LONGEST_WAIT);
      http(address, request)
        .then(resolve, reject)
        .finally(() => clearTimeout(timer));
    });
