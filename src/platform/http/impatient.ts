import type { SendHttp } from './http';
import { lostNetwork } from './lostNetwork';

const LONGEST_WAIT = 3000;

/** Fails with the message when the time is up first. The work itself goes on. */
export const inTime = <Result>(work: Promise<Result>, milliseconds: number, message: string) =>
  new Promise<Result>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(message)), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });

/**
 * Gives up where the whole answer isn't there after a few seconds. For services that a user waits for without having asked
 * for them: on a link that is half dead, an answer may take minutes, or stop in its middle.
 */
export const impatient =
  (http: SendHttp): SendHttp =>
  (address, request) => {
    const send = async () => {
      const answer = await http(address, request);
      const text = await answer.text();
      return { status: answer.status, url: answer.url, text: async () => text };
    };
    return inTime(send(), LONGEST_WAIT, 'No answer came in time').catch((error) => {
      throw lostNetwork(error);
    });
  };
