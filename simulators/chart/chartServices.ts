import type { Cloud } from '../cloud/cloud';
import { refuse } from '../http/refusal';
import { get, type Handler, serve } from '../http/routes';
import { ChartEngines } from './chartEngine';
import { createChartFiles } from './chartFiles';
import { relayAnswers } from './relay/relay';
import { SeaChart } from './seaChart';
import { NEWEST_STYLES, styleIndex } from './style/styleVersion';
import { tideRoutes } from './tides/tideRoutes';

/** The chart engines on board, and what the maker of the chart offers over the internet. */
export const createChartServices = (cloud: Cloud) => {
  let opened: Promise<SeaChart> | undefined;
  const chart = () => {
    opened ??= SeaChart.open();
    return opened;
  };
  const engines = new ChartEngines(cloud);
  const onlineTides = relayAnswers(serve(tideRoutes));
  const mapServer: Handler = serve([
    get('/pqa/resources/style_indexes/v11/style_index.json', () => Response.json(styleIndex(NEWEST_STYLES))),
  ]);

  return {
    engines,
    files: createChartFiles(chart),
    onlineTides,
    mapServer,
    features: (() => refuse('NOT_IMPLEMENTED')) satisfies Handler,
  };
};

export type ChartServices = ReturnType<typeof createChartServices>;
