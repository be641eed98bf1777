import type { SelectedItem } from '@/chart/selection/selectedItem';
import { URLS } from '@/core/config';

// Links to what everybody may see. Those to the user's own items come with an invitation.

const IN_SHEET = '#!/core/select/bottom-sheet';

export const computePublicPlaceShareUrl = (id: string | undefined) =>
  `${URLS.APP_SHARE_CONTENT}/redirect-place.html#!/place/${id}`;

/** Of any spot on the chart. */
export const computeNewPlaceShareUrl = ([longitude, latitude]: readonly number[]) =>
  `${URLS.CHART_WEB_APP}/redirect-place.html${IN_SHEET}/@${longitude},${latitude}/new_place`;

/** Opens in a browser alone. */
export const computeRadarShareUrl = ({ _id }: Pick<SelectedItem, '_id'>) =>
  `${URLS.WEB_APP}/redirect-boat.html${IN_SHEET}/${_id}/ais_boat`;
