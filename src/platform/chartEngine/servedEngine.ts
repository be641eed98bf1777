import type { Files } from '../files/files';
import type { HttpAnswer, SendHttp } from '../http/http';
import { inTime } from '../http/impatient';
import type { Identity } from '../identity/identity';
import { createTurns } from '../inTurn';
import type { ChartEngine, TelvarUtils } from './chartEngine';
import { relayAddress, serveRelayAt } from './relayAddress';
import { createServedEvents } from './servedEvents';

interface Surroundings {
  /** Of the service; each device has an engine of its own there. */
  address: string;
  http: SendHttp;
  files: Files;
  identity: Identity;
}

/** Milliseconds; nothing that comes after it gets its turn before. */
const LONGEST_CONTROL = 30_000;

/** The folder of the charts, within the application's own. */
const CARDS = /\/telvarsdk\/sdcards$/;

/**
 * The chart engine is a library for phones that we can't ship. Until a build has it, and in every browser, an engine
 * on a server does its work: the same methods, events and relay, over plain HTTP.
 */
export const createServedEngine = ({
  address,
  http,
  files,
  identity,
}: Surroundings): { chartEngine: ChartEngine; files: Files } => {
  const findEngine = async () => {
    const engine = `${address}/${(await identity.uniqueId()).replace(/[^\w.-]/g, '_')}`;
    serveRelayAt(engine);
    return engine;
  };

  const sendControl = async (method: keyof TelvarUtils, given: unknown[]) => {
    const answer = await http(`${await findEngine()}/control/${method}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(given),
    });
    if (answer.status !== 200) {
      throw new Error(`The chart engine refuses ${method}: ${answer.status}`);
    }
    return answer.text();
  };
  const control = async <Result>(method: keyof TelvarUtils, ...given: unknown[]): Promise<Result> =>
    JSON.parse(await inTime(sendControl(method, given), LONGEST_CONTROL, 'timeout'));
  /** One after another, as they were asked for: a start must not overtake a stop. */
  const inTurn = createTurns();
  const tokensInTurn = createTurns();
  /** The last start or stop. What changes no run waits for it alone: the first chart waits for the answers. */
  let run: Promise<unknown> = Promise.resolve();
  const changeRun = (...call: Parameters<typeof control>) => {
    const turn = inTurn(() => control<void>(...call));
    run = turn.catch(() => {});
    return turn;
  };

  /** The token that is under way. Several parts of a start hand over the same one. */
  let telling: { token: string; told: Promise<void> } | undefined;
  const tellToken = (token: string) => {
    if (telling?.token === token) {
      return telling.told;
    }
    // A start that is asked for later needs this token, which may still wait for the one before.
    const before = run;
    const tell = () => control<void>('setJWTToken', token);
    // Once more where it was lost: the engine would go on with the token of the user before.
    const told = tokensInTurn(() => before.then(tell).catch(tell));
    const current = { token, told };
    const end = () => {
      telling = telling === current ? undefined : telling;
    };
    told.then(end, end);
    telling = current;
    return told;
  };
  /** Whatever is asked of the charts takes a challenge first, so nobody sees them by the token of the user before. */
  const getChallenge = async () => {
    const started = run;
    await telling?.told.catch(() => {});
    await started;
    return control<string>('getChallenge');
  };

  let userFolder = '';
  /** On a phone the engine leaves this file behind, and the application looks for it. */
  const keepStyleIndex = async () => {
    const index = await http(`${await findEngine()}/resources/style_index.json`, {
      method: 'GET',
      headers: {},
    });
    if (index.status === 200) {
      const path = `${files.documents}${userFolder}/telvarsdk/resources/style_index.json`;
      // Where a page may store nothing, the next start sets the engine up anew.
      await files.writeText(path, await index.text()).catch(() => {});
    }
  };

  const askRelay = async (at: string, request: Parameters<SendHttp>[1]): Promise<HttpAnswer> => {
    await findEngine();
    const answer = await http(relayAddress(at), request).catch((cause) => {
      throw new Error('Failed to connect to localhost', { cause });
    });
    const text = await answer.text().catch((cause) => {
      throw new Error('unexpected end of stream', { cause });
    });
    if (at.includes('/relay/result/sdcards/mount/') && text.includes('"success"')) {
      await keepStyleIndex();
    }
    return { status: answer.status, url: answer.url, text: async () => text };
  };

  const listCharts = async () => {
    const answer = await http(`${await findEngine()}/resources/sdcards`, { method: 'GET', headers: {} });
    const charts: { name: string; size: number }[] = JSON.parse(await answer.text());
    return charts.map((chart) => ({ ...chart, isFolder: false, modified: 0 }));
  };

  const chartEngine: ChartEngine = {
    isServed: true,
    TelvarUtils: {
      startTelvar: (...setup) => {
        const userId = setup[9];
        userFolder = userId ? `/${userId}` : '';
        return changeRun('startTelvar', ...setup);
      },
      reStartTelvar: () => changeRun('reStartTelvar'),
      stopTelvar: () => changeRun('stopTelvar'),
      setConnectivityState: (isInternetReachable) =>
        inTurn(() => control('setConnectivityState', isInternetReachable)),
      setJWTToken: tellToken,
      getChallenge,
      isListening: () => run.then(() => control('isListening')),
    },
    subscribe: createServedEvents(async () => `${(await findEngine()).replace(/^http/, 'ws')}/events`),
    relay: (at, { timeout, ...request }) => inTime(askRelay(at, request), timeout, 'timeout'),
  };
  return {
    chartEngine,
    // The charts lie where the engine runs, and their files are seen from here.
    files: {
      ...files,
      exists: async (path) => CARDS.test(path) || files.exists(path),
      list: (folder) => (CARDS.test(folder) ? listCharts() : files.list(folder)),
    },
  };
};
