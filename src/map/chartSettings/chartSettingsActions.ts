import { createAction } from '@reduxjs/toolkit';

/** Builds the chart's settings anew; their names come in the language of the moment. */
export const reInitTelvarChartSettings = createAction('TELVAR_CHART_SETTINGS/RE_INIT');
