import type { Chartplotters } from '../boat/chartplotters';
import type { Cloud } from '../cloud/cloud';
import { recordBody } from '../http/record';
import { refuse } from '../http/refusal';
import { del, get, type Handler, post, type Route, serve } from '../http/routes';
import type { Orders } from '../orders';
import { ChartEngines } from './chartEngine';
import { createChartFiles } from './chartFiles';
import { WorldCoast } from './coast/worldCoast';
import { Conditions } from './engine/conditions';
import { pointFeatures } from './info/pointFeatures';
import { relayAnswers } from './relay/relay';
import { SeaChart } from './seaChart';
import { NEWEST_STYLES, styleIndex } from './style/styleVersion';
import { tideRoutes } from './tides/tideRoutes';

/**
 * The chart engines on board, and what the maker of the chart offers over the internet. The world's coasts are kept
 * in `folder`; without one the chart knows the waters around Oslo, and the rest as an atlas does.
 */
export const createChartServices = (
  cloud: Cloud,
  folder: string | undefined,
  orders: Orders,
  chartplotters: Chartplotters,
) => {
  const world = folder === undefined ? undefined : new WorldCoast(folder);
  let opened: Promise<SeaChart> | undefined;
  // A part of every address, so that browsers load again what is drawn anew.
  let edition = Date.now();
  const chart = () => {
    opened ??= world
      ? SeaChart.open(world, () => {
          edition++;
          engines.redraw();
        })
      : SeaChart.openHomeWaters();
    return opened;
  };
  const conditions = new Conditions(() => !orders.cuts('/chart-maps/'));
  const engines = new ChartEngines(
    cloud,
    chart,
    () => `chart-files/${edition.toString(36)}`,
    conditions,
    chartplotters,
  );
  const controls: Route[] = [
    post('/charts', async ({ request }) => {
      const { speed, lossyDownloads, space } = await recordBody(request);
      const given = Object.entries({ speed, lossyDownloads, space }).filter(
        ([, value]) => value !== undefined,
      );
      if (!given.every(([, value]) => typeof value === 'number')) {
        return refuse('VALIDATION');
      }
      Object.assign(conditions, Object.fromEntries(given));
      return Response.json({});
    }),
    del('/charts', () => {
      conditions.reset();
      return Response.json({});
    }),
  ];
  const onlineTides = relayAnswers(serve(tideRoutes));
  const mapServer: Handler = serve([
    get('/pqa/resources/style_indexes/v11/style_index.json', () => Response.json(styleIndex(NEWEST_STYLES))),
  ]);

  return {
    chart,
    engines,
    conditions,
    controls,
    files: createChartFiles(chart, engines.findParts),
    onlineTides,
    mapServer,
    features: pointFeatures(chart),
    close: () => {
      world?.close();
      engines.close();
    },
  };
};

export type ChartServices = ReturnType<typeof createChartServices>;
