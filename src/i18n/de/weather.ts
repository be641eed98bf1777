/*
 * Supplies the German weather heading and its three section labels.
 */
import type { Translation } from '..';

export const weather = (): Translation => ({
  weather: 'Wettervorhersage',
  overview: 'Überblick',
  tide: 'Gezeiten',
  waves: 'Wellen',
});
