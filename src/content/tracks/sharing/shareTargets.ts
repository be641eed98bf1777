import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { dialog } from '@/core/dialogs/dialog';
import type { AppThunk } from '@/core/store/types';
import { segmentTrack } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { NAVIGATION_REFERRER, sendShareLink, shareItem, tellFailure } from '../../items/shares/shareItem';
import type { Track } from '../track';

/** What goes along with the track. */
export interface ShareConfig {
  images: boolean;
  waypoints: boolean;
}

interface Sending {
  track: Track;
  config: ShareConfig;
  /** Makes the picture, and gives its address. */
  capture: () => Promise<string>;
}

const sendAnalytics = (name: string, { track, config }: Sending) =>
  segmentTrack(name, {
    type: track.item_type ?? null,
    name: track.name ?? null,
    shares_count: track.shares_count ?? null,
    waypoints_shared: config.waypoints,
    images_shared: config.images,
  });

const ifOnline =
  (send: (sending: Sending) => AppThunk<Promise<void>>) =>
  (sending: Sending): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (getIsInternetReachable(getState())) {
      await dispatch(send(sending)).catch(tellFailure);
    } else {
      dialog(t('go_online_to_share'));
    }
  };

/** Each press makes a link of its own, with the picture as it is then. */
const sendLink = (event: string, open: (link: string) => Promise<void>) =>
  ifOnline((sending) => async (dispatch) => {
    const { track, config, capture } = sending;
    const openCounted = (link: string) => {
      sendAnalytics(event, sending);
      return open(link);
    };
    await dispatch(sendShareLink(track, await capture(), config, openCounted));
  });

export const sendToFacebook = sendLink('Share Item Facebook', (address) =>
  platform().socialNetwork.share({ address, description: 'Track' }),
);

export const sendToWhatsApp = sendLink('Share Item Whatsapp', (link) =>
  platform().links.open(`whatsapp://send?text=${encodeURIComponent(link)}`),
);

export const sendAsMessage = sendLink('Share Item SMS', (link) => {
  const separator = platform().device.os === 'ios' ? '&' : '?';
  return platform().links.open(`sms:${separator}body=${encodeURIComponent(link)}`);
});

/** Whatever else the phone has. */
export const sendElsewhere = ifOnline((sending) => async (dispatch) => {
  const { track, config, capture } = sending;
  sendAnalytics('Share Item Web', sending);
  const picture = await capture();
  await dispatch(shareItem(track, NAVIGATION_REFERRER.SELECTION_ITEM, false, picture, config));
});
