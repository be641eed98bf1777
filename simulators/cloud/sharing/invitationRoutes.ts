/*
 * Lets a user hand out a link to one of their items and lets another user accept it. Creating an
 * invitation stores the hash of a random key and puts the key itself in the link. Looking at the
 * item and accepting it both go through `opened`, which checks that key and fetches the item as it
 * is now. Accepting notes the answer with the owner's invitation and creates a share for the
 * recipient.
 */
import { createHash, randomBytes } from 'node:crypto';
import { isRecord, type JsonRecord, optionalText, recordBody, requiredText } from '../../http/record';
import { refuse } from '../../http/refusal';
import { type Call, get, param, post, put, type Route } from '../../http/routes';
import type { Cloud } from '../cloud';
import type { Item } from '../items';
import { kindOf, sharedItem } from './sharedItem';
import { shareOf } from './shareRoutes';

/**
 * The key can't be read back from a stored invitation, so it must be handed over when the
 * invitation is created.
 */
const hashOf = (key: string) => createHash('sha256').update(key).digest('hex');

/** As a record, or as a form with a picture of the track. */
const sentInvitation = async ({ request }: Call): Promise<JsonRecord> => {
  // The form's content type also carries a boundary, so only its beginning is compared.
  if (!request.headers.get('content-type')?.startsWith('multipart/form-data')) {
    return recordBody(request);
  }
  const form = await request.formData().catch(() => refuse('INVALID_CONTENT'));
  const [image] = form.getAll('image');
  // The picture is required and checked, but only the text fields below are passed on.
  if (!(image instanceof Blob) || image.type !== 'image/jpeg') {
    refuse('IMAGE_PROCESSING');
  }
  const fields = ['object_id', 'object_type', 'share_permission', 'type', 'images', 'waypoints'];
  // For a missing field `getAll(name)[0]` is undefined, as in a record, where `get` would give
  // null.
  return Object.fromEntries(fields.map((name) => [name, form.getAll(name)[0]]));
};

/** Records have values, forms have texts. */
const isWanted = (value: unknown) => value === true || value === 'true';

/** Links to single items. Whoever has one can look at the item, and keep it. */
export const invitationRoutes = (cloud: Cloud): Route[] => {
  const { asUser, database, itemsOf, ownerOf } = cloud;

  /** A link whose key is wrong leads nowhere, like one to an item that is gone. */
  const opened = (call: Call) => {
    const id = param(call, 'id');
    const owner = ownerOf('invitations', id) ?? refuse('ACCESS_DENIED');
    const invitation = itemsOf(owner, 'invitations').find(id) ?? refuse('ACCESS_DENIED');
    const key = call.url.searchParams.get('secret_key') ?? '';
    // An unknown id, a wrong key and a vanished item all end in the same refusal, so the answer
    // doesn't tell them apart.
    const shared =
      (invitation.key_hash === hashOf(key) && sharedItem(cloud, invitation)) || refuse('ACCESS_DENIED');
    return { owner, invitation, shared };
  };

  // Counts invitations made, not accepted. An item without a count starts at 0, so its first
  // invitation sets 1.
  const countShare = (items: ReturnType<typeof itemsOf>, item: Item) =>
    items.patch(item, { shares_count: Number(item.shares_count ?? 0) + 1 });

  return [
    post(
      '/api/v1/invitations',
      asUser(async (user, call) => {
        const sent = await sentInvitation(call);
        const items = itemsOf(user, kindOf(sent));
        // Only the user's own items are searched, so nobody can invite others to an item that was
        // shared with them.
        const item = items.find(requiredText(sent, 'object_id')) ?? refuse('NOT_FOUND');
        const secret_key = randomBytes(16).toString('hex');
        const { _id } = itemsOf(user, 'invitations').create({
          object_id: item._id,
          object_type: sent.object_type,
          share_permission: optionalText(sent, 'share_permission') ?? 'reader',
          type: optionalText(sent, 'type') ?? 'shared',
          with_images: isWanted(sent.images),
          with_waypoints: isWanted(sent.waypoints),
          key_hash: hashOf(secret_key),
        });
        countShare(items, item);
        // The application's own links lead to a host that isn't played here.
        const application = call.request.headers.get('origin') ?? call.url.origin;
        // The link holds the id and the key, the two values that `opened` needs.
        const link = `${application}/#!/shared/remote/${_id}/${secret_key}`;
        cloud.send({ to: 'whoever gets the link', link });
        return Response.json({ id: _id, secret_key });
      }),
    ),

    get(
      '/api/v1/invitations/:id',
      asUser((_user, call) => {
        const { invitation, shared } = opened(call);
        const { object_type, item } = shared;
        return Response.json({ id: invitation._id, object_type, [object_type]: item });
      }),
    ),

    put(
      '/api/v1/invitations/:id',
      asUser(async (user, call) => {
        const { status, secret_key } = await recordBody(call.request);
        const { owner, invitation } = opened(call);
        // The key must stand in the body as well as in the address; `opened` has already checked
        // the one in the address.
        if (status !== 'accepted' || secret_key !== call.url.searchParams.get('secret_key')) {
          refuse('VALIDATION');
        }
        if (owner._id === user._id) {
          refuse('OWNER_AS_CONTRIBUTOR');
        }
        const answered = isRecord(invitation.answered) ? invitation.answered : {};
        // Answers stay with the invitation even if the recipient later removes the share, so one
        // invitation can't be accepted twice by the same user.
        if (answered[user._id]) {
          refuse('INVITATION_ANSWERED');
        }
        const shares = itemsOf(user, 'shares');
        // Catches the same item arriving through a different invitation, which would otherwise
        // give the user two shares of it.
        if (shares.list().some(({ object_id }) => object_id === invitation.object_id)) {
          refuse('OTHER_INVITATION_ACCEPTED');
        }
        const { object_id, object_type, with_images, with_waypoints } = invitation;
        // Both writes succeed or neither does. A noted answer without a share would lock the user
        // out of this invitation.
        const share = database.transaction(() => {
          itemsOf(owner, 'invitations').patch(invitation, { answered: { ...answered, [user._id]: status } });
          return shares.create({
            object_id,
            object_type,
            with_images,
            with_waypoints,
            user_settings: { flags: 2 },
          });
        });
        return Response.json(shareOf(cloud, share));
      }),
    ),
  ];
};
