/*
 * Serves the photos and GPX exports that hang on a user's items. An upload or an export first
 * stores its bytes with files.add, then patches the item with a link made of FILES and the new id,
 * and the last route reads the bytes back by that id. Uploading, exporting and removing go through
 * asUser and look the item up among that user's own, so another user's id ends in NOT_FOUND.
 */
import { isRecord } from '../http/record';
import { refuse } from '../http/refusal';
import { type Call, del, get, param, post, put, type Route } from '../http/routes';
import { FILES } from './addresses';
import type { Cloud } from './cloud';
import { gpxOf } from './gpx';
import type { Kind } from './itemKinds';
import type { Item } from './items';
import { isPosition } from './publicPlaces/publicPlaces';

/**
 * Gives an empty list when the item has no images yet, so callers can filter and spread the result
 * without checks.
 */
const imagesOf = (item: Item) => (Array.isArray(item.images) ? item.images.filter(isRecord) : []);

const photoForm = async ({ request }: Call) => {
  const form = await request.formData().catch(() => refuse('INVALID_CONTENT'));
  const [image, latitude, longitude] = ['image', 'latitude', 'longitude'].map((name) => form.getAll(name)[0]);
  if (!(image instanceof Blob) || image.type !== 'image/jpeg') {
    return refuse('IMAGE_PROCESSING');
  }
  // The position is optional: if either field is missing or empty, nothing is spread into the
  // image later. A latitude of "0" still counts, since the test is on the text and not on the
  // number. isPosition takes the longitude first.
  const position = latitude && longitude && { latitude: Number(latitude), longitude: Number(longitude) };
  return position && !isPosition([position.longitude, position.latitude])
    ? refuse('VALIDATION')
    : { content: new Uint8Array(await image.arrayBuffer()), position };
};

/** Photos of tracks and places, and the tracks' exports for other programs. */
export const fileRoutes = ({ asUser, itemsOf, files }: Cloud): Route[] => {
  const now = () => new Date().toISOString();

  const removePhoto = (kind: Kind) =>
    asUser((user, call) => {
      const items = itemsOf(user, kind);
      const item = items.find(param(call, 'id')) ?? refuse('NOT_FOUND');
      const imageId = param(call, 'imageId');
      const images = imagesOf(item).filter((image) => image.id !== imageId);
      // patch and not replace, because replace puts the known images back over whatever is sent.
      items.patch(item, { images, updated_at: now() });
      files.remove(item._id, imageId);
      return Response.json(kind === 'tracks' ? { trackId: item._id, imageId } : {});
    });

  return [
    post(
      '/api/v2/tracks/:id/images',
      asUser(async (user, call) => {
        // The form is awaited before the track is looked up. From find to patch nothing waits, so
        // no other request of this process can change the image list in between and have its
        // change overwritten.
        const { content, position } = await photoForm(call);
        const tracks = itemsOf(user, 'tracks');
        const track = tracks.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        const id = files.add(track._id, 'image/jpeg', content);
        const image = { id, links: { url: FILES + id }, track_id: track._id, ...position };
        tracks.patch(track, { images: [...imagesOf(track), image], updated_at: now() });
        return Response.json(image);
      }),
    ),

    del('/api/v2/tracks/:id/images/:imageId', removePhoto('tracks')),
    del('/api/v2/places/:id/images/:imageId', removePhoto('places')),

    put(
      '/api/v1/tracks/:id/gpx-export',
      asUser((user, call) => {
        const tracks = itemsOf(user, 'tracks');
        const track = tracks.find(param(call, 'id')) ?? refuse('NOT_FOUND');
        const id = files.add(track._id, 'application/gpx+xml', Buffer.from(gpxOf(track)));
        // Unlike the photo routes, this leaves updated_at as it was.
        tracks.patch(track, { gpx_url: FILES + id });
        return Response.json({});
      }),
    ),

    get('/files/:id', (call) => files.read(param(call, 'id')) ?? refuse('NOT_FOUND')),
  ];
};
