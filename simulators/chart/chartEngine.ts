/*
 * Keeps one engine and one relay for each device name and leads HTTP calls, websockets and
 * questions for map parts to them. They are made at the first use of a name, from whichever side
 * it comes, and their state is stored in the cloud's database. `answer` handles the native
 * methods, the resources and the style itself and hands the rest to the relay.
 */
import type { Chartplotters } from '../boat/chartplotters';
import type { Cloud } from '../cloud/cloud';
import { refuse } from '../http/refusal';
import { get, type Handler, param, post, serve } from '../http/routes';
import type { SocketHandler } from '../http/sockets';
import type { FindParts } from './chartFiles';
import type { Conditions } from './engine/conditions';
import { callEngine } from './engine/control';
import { Engine } from './engine/engine';
import { initialState } from './engine/engineState';
import { REGION_SIZE } from './relay/chartCardRoutes';
import { createRelay } from './relay/relay';
import type { SeaChart } from './seaChart';
import { lookOf } from './style/look';
import { STYLES } from './style/palettes';
import { styleDocument } from './style/styleDocument';
import { styleIndex } from './style/styleVersion';
import { isWhole, partsOnBoard } from './tiles/onBoard';

interface Device {
  engine: Engine;
  relay: Handler;
}

/**
 * `/test-boat/relay/regions` gives `test-boat` and `/relay/regions`. A name with nothing after it
 * doesn't match.
 */
const DEVICE = /^\/([\w.-]{1,100})(\/.*)$/;

/** Plays the native chart engines of any number of devices: see the README beside this file. */
export class ChartEngines {
  private readonly devices = new Map<string, Device>();

  constructor(
    private readonly cloud: Cloud,
    private readonly chart: () => Promise<SeaChart>,
    /** Where the files of a style are, without a slash before it. */
    private readonly files: () => string,
    private readonly conditions: Conditions,
    private readonly chartplotters: Chartplotters,
  ) {}

  private device(name: string): Device {
    const known = this.devices.get(name);
    if (known) {
      return known;
    }
    const { database } = this.cloud;
    const key = `chart engine of ${name}`;
    const stored = database.setting(key, () => JSON.stringify(initialState()));
    const engine = new Engine(
      { ...initialState(), ...JSON.parse(stored) },
      (state) => database.changeSetting(key, JSON.stringify(state)),
      this.conditions,
    );
    const device = { engine, relay: createRelay(engine, this.chart, this.chartplotters) };
    this.devices.set(name, device);
    return device;
  }

  /** Without the map server, the engine shows what it has. */
  readonly findParts: FindParts = (name, tile) => {
    if (this.conditions.isMapServerReachable()) {
      return undefined;
    }
    const { engine } = this.device(name);
    const parts = partsOnBoard(engine.state.regions, tile);
    // Only ever raised here: one tile that isn't whole sets it, and later whole ones leave it so.
    engine.hasGaps ||= !isWhole(parts);
    return parts;
  };

  readonly answer: Handler = async (call) => {
    const [, name = '', path = ''] = DEVICE.exec(call.path) ?? refuse('NOT_FOUND');
    const { engine, relay } = this.device(name);

    const own = serve([
      post('/control/:method', async (control) => {
        const method = param(control, 'method');
        const result = callEngine(engine, method, await control.request.json());
        if (method === 'startTelvar') {
          // The answer to the start waits for the chart to be ready.
          await (await this.chart()).warmUp();
        }
        return Response.json(result);
      }),
      get('/resources/style_index.json', () =>
        engine.state.stylesVersion > 0
          ? Response.json(styleIndex(engine.state.stylesVersion))
          : refuse('NOT_FOUND'),
      ),
      get('/resources/sdcards', () => {
        const downloaded = engine.state.regions.filter(({ isDownloaded }) => isDownloaded);
        return Response.json(downloaded.map(({ id }) => ({ name: `${id}.chart`, size: REGION_SIZE })));
      }),
      get('/relay/style', ({ url }) => {
        const style = STYLES[url.searchParams.get('styleId') ?? ''] ?? refuse('NOT_FOUND');
        const look = lookOf(engine.state.settings, engine.state.hiddenKinds);
        const files = `${url.origin}/${this.files()}`;
        // `drawn` is part of the tiles' address, so a new value makes clients fetch tiles again
        // instead of using those they have cached.
        return Response.json(styleDocument(style, look, files, `${files}.${engine.drawn}/${name}`));
      }),
    ]);
    // The `$` keeps only `/relay/style` itself here: `/relay/style/getstyles` goes to the relay,
    // as does all under `/plugin`.
    return /^\/(plugin|relay\/(?!style$))/.test(path) ? relay({ ...call, path }) : own({ ...call, path });
  };

  readonly connect: SocketHandler = (socket, url) => {
    const [, name, path] = DEVICE.exec(url.pathname.replace(/^\/chart-engine/, '')) ?? [];
    if (!name || path !== '/events') {
      socket.close();
      return;
    }
    const { engine } = this.device(name);
    const tell = (event: unknown) => socket.send(JSON.stringify(event));
    engine.listeners.add(tell);
    socket.on('close', () => engine.listeners.delete(tell));
    // Has to come after the listener is added, or this socket would miss the question.
    engine.askForToken();
  };

  /** The chart itself has changed. */
  redraw() {
    // Reaches only devices used since the start of the server; others have no engine yet.
    for (const { engine } of this.devices.values()) {
      engine.redraw({});
    }
  }

  close() {
    for (const { engine } of this.devices.values()) {
      engine.stop();
    }
  }
}
