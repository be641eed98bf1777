import { URLS } from '@/core/config';
import { API, fetchOpts, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import type { FormPart } from '@/platform';
import type { Share } from './share';

type ObjectType = Share['object_type'];

export interface ShareOptions {
  /** Whether the photos, and the places, go along with a track. */
  images?: boolean;
  waypoints?: boolean;
  permission?: string;
  mode?: string;
}

/** What a link leads to. Whoever has the key may look at the item and save it. */
interface Invitation {
  id: string;
  secret_key: string;
}

/** A browser's picture has no file behind it. */
const nameOf = (picture: string) => /[^/]+\.\w+$/.exec(picture)?.[0] ?? 'picture.jpg';

const withPicture = (picture: string, fields: Record<string, unknown>): FormPart[] => [
  {
    name: 'image',
    file: { path: picture, name: nameOf(picture), type: 'image/jpeg' },
  },
  ...Object.entries(fields).map(([name, value]) => ({ name, text: String(value) })),
];

const callGetShareInvitation = (
  token: string,
  id: string | undefined,
  object_type: ObjectType,
  picture?: string,
  { images = false, waypoints = false, permission = 'reader', mode = 'shared' }: ShareOptions = {},
) => {
  const address = `${API.API_LIST.REST}/invitations`;
  const fields = { object_id: id, object_type, share_permission: permission, type: mode };
  if (!picture) {
    const body = { ...fields, images: true, waypoints: true };
    return networkRequest<Invitation>(address, HTTP_METHODS.POST, { token, body });
  }
  const headers = { 'Content-Type': 'multipart/form-data', Accept: 'application/json' };
  return networkRequest<Invitation>(address, HTTP_METHODS.POST, {
    ...fetchOpts({ method: HTTP_METHODS.POST, token, headers }),
    body: withPicture(picture, { ...fields, images, waypoints }),
  });
};

export const computeInvitationShareUrl = ({ id, secret_key }: Invitation, objectType: ObjectType) =>
  `${URLS.APP_SHARE_CONTENT}/redirect-${objectType}.html?id=${id}&key=${secret_key}`;

/** A new link to an item of the user's, with a picture of it for those who get the link. */
export const getShareUrl =
  (
    { _id }: { _id?: string },
    objectType: ObjectType,
    picture?: string,
    options?: ShareOptions,
  ): AppThunk<Promise<string>> =>
  async (_dispatch, getState) => {
    const token = getUserToken(getState());
    const invitation = await callGetShareInvitation(token, _id, objectType, picture, options);
    return computeInvitationShareUrl(invitation, objectType);
  };
