import { isIP } from 'node:net';
import { dirname, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Boat } from './boat/boat';
import { Chartplotters } from './boat/chartplotters';
import { BoatNetwork } from './boat/network/boatNetwork';
import { networkControls, relayAt } from './boat/network/networkControls';
import type { Unit } from './boat/network/unit';
import { unitsAboard } from './boat/units/aboard';
import { createChartServices } from './chart/chartServices';
import type { Conditions } from './chart/engine/conditions';
import { Cloud, type Mail } from './cloud/cloud';
import { createControls } from './controls';
import { listen } from './http/listen';
import { refuse } from './http/refusal';
import type { Handler } from './http/routes';
import { WebRoot } from './http/webRoot';
import { answerOf, isOnBoard, Orders } from './orders';
import { type ReceivedRequest, remember } from './requestLog';
import { createServices } from './services';
import { Traffic } from './traffic/traffic';

interface Options {
  /** 0 takes any free port. */
  port?: number;
  /** The address at which it listens: this machine's own, unless given. 0.0.0.0 lets the whole network in. Some shells name the machine so. */
  host?: string | undefined;
  /** Without it everything is forgotten at the end. */
  dataFile?: string | undefined;
  /** Begins fresh data with an example of a life at sea. */
  hasLife?: boolean;
  /** Folder of the built application, served at `/`. */
  webRoot?: string | undefined;
  /** In place of the boat's own. */
  units?: Unit[];
  log?: (line: string) => void;
  /** Hears of what the real cloud would send by e-mail. */
  onMail?: (mail: Mail) => void;
}

export interface Simulators {
  origin: string;
  orders: Orders;
  /** What the services received, oldest first; `splice(0)` empties it. */
  requests: ReceivedRequest[];
  boat: Boat;
  /** The boat's Wi-Fi, and the units on it. */
  boatNetwork: BoatNetwork;
  chartplotters: Chartplotters;
  /** What the chart engines of the phones have to live with. */
  charts: Conditions;
  traffic: Traffic;
  close: () => Promise<void>;
}

/** The stage hosts are the same ones here. */
const withoutStage = (path: string) => path.replace(/^\/stage(?=\/)/, '');

export const startSimulators = async (options: Options = {}): Promise<Simulators> => {
  const { port = 28888, host = '', dataFile, hasLife, webRoot, log = () => {}, onMail } = options;
  const cloud = await Cloud.open({ dataFile, hasLife, onMail });
  const orders = new Orders(cloud);
  const requests: ReceivedRequest[] = [];
  const boatNetwork = new BoatNetwork();
  boatNetwork.add(...(options.units ?? unitsAboard(boatNetwork)));
  const chartplotters = new Chartplotters(boatNetwork);
  const chart = createChartServices(
    cloud,
    dataFile && join(dirname(dataFile), 'chart'),
    orders,
    chartplotters,
  );
  const traffic = new Traffic(cloud);
  const boat = new Boat();
  const services = createServices(cloud, chart, traffic);
  const controls = createControls(cloud, orders, requests, [
    ...traffic.controls,
    ...boat.controls,
    ...networkControls(boatNetwork),
    ...chart.controls,
    ...chartplotters.controls,
  ]);
  const web = webRoot ? new WebRoot(webRoot) : undefined;

  const underOrders = async (request: Request, path: string, handle: () => Response | Promise<Response>) => {
    await remember(requests, request, path);
    const order = orders.take(request.method, path);
    if (order.delay) {
      await wait(order.delay);
    }
    const isCutOff = !boatNetwork.hasInternet && !isOnBoard(path);
    if (order.drop === 'request' || isCutOff || request.signal.aborted) {
      return undefined;
    }
    const answer = answerOf(order) ?? (await handle());
    return order.drop === 'answer' || answer.type === 'error' ? undefined : answer;
  };

  const answer = async (request: Request): Promise<Response | undefined> => {
    const url = new URL(request.url);
    const path = withoutStage(url.pathname);
    const [, name = '', rest] = path.split(/^\/([^/]*)/);
    const call = (handler: Handler) => handler({ request, url, path: rest || '/', params: {} });

    if (name === 'simulators') {
      return call(controls);
    }
    // Dozens for each movement of the map: they would push everything else out of the log.
    if (name === 'chart-files') {
      return call(chart.files);
    }
    // Before the services: the built application has a folder `assets` as well.
    const file = request.method === 'GET' ? await web?.file(path) : undefined;
    if (file) {
      return file;
    }
    const service = services[name];
    return service
      ? underOrders(request, path, () => call(service))
      : ((await web?.page(path)) ?? refuse('NOT_FOUND'));
  };

  const connect = ({ pathname }: URL) => {
    switch (withoutStage(pathname)) {
      case '/traffic/v1/ws':
        return traffic.connect(underOrders);
      case '/simulators/boat':
        return boat.connect;
      default:
        return pathname.startsWith('/chart-engine/') ? chart.engines.connect : relayAt(boatNetwork, pathname);
    }
  };

  const server = await listen(port, isIP(host) ? host : '127.0.0.1', answer, log, connect);
  return {
    origin: `http://127.0.0.1:${server.port}`,
    orders,
    requests,
    boat,
    boatNetwork,
    chartplotters,
    charts: chart.conditions,
    traffic,
    close: async () => {
      await server.close();
      traffic.close();
      boat.close();
      chart.close();
      cloud.close();
    },
  };
};
