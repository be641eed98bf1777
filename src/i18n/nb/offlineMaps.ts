/*
 * Supplies the Norwegian texts for downloading and deleting charts that are used without a
 * network.
 */
import type { Translation } from '..';

export const offlineMaps = (): Translation => ({
  download_offline_maps: 'Last ned kart for bruk uten nett',
  download_area: 'Last ned område',
  delete_offline_pack_prompt: 'Vil du slette dette kartet?',
  press_pluss_to_download: 'Trykk på + for å laste ned et kart',
});
