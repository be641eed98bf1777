/*
 * Runs the simulated cloud on a real port and tests its places over HTTP: the geocoder, home
 * harbours, bookmarks, the community's reviews and photos, and the partner's signed guide. One
 * server with one set of data serves all tests, so what a test adds is still there for later ones.
 * Hence users sign up with different addresses, and counts are compared with what they were
 * before.
 */
import { createHash } from 'node:crypto';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { type Client, clientOf, signUp } from './testing/client';

let simulators: Simulators;
beforeAll(async () => {
  // Port 0 lets the system pick a free one, so runs do not collide; requests take the address from
  // `simulators.origin`.
  simulators = await startSimulators({ port: 0 });
});
afterAll(() => simulators.close());

/**
 * The point on the water around which most searches here look; Holmestrand is expected as its
 * nearest harbour.
 */
const AT_SEA = 'lon=10.35&lat=59.49';

it('knows what lies near by, without asking who wants to know', async () => {
  const answer = await fetch(`${simulators.origin}/stage/geocoder/reverse?${AT_SEA}`);
  expect(await answer.json()).toMatchObject({ features: [{ properties: { name: 'Holmestrand' } }] });
});

// The rows cover the three sources of names: harbours, waters and towns. The first also shows that
// "o" finds "ø", the others that the beginning of a word is enough.
it.each([
  ['drobak', 'Drøbak', 'public_places'],
  ['oslof', 'Oslofjorden', 'region'],
  ['copenh', 'Copenhagen', 'city'],
])('finds by "%s" %s, a place of the kind %s', async (text, name, source) => {
  const around = 'focus.point.lon=10.35&focus.point.lat=59.49&dedup=true';
  const answer = await fetch(`${simulators.origin}/stage/geocoder/autocomplete?text=${text}&${around}`);
  const { query, features } = (await answer.json()) as { query: unknown; features: unknown[] };
  // `toEqual` demands that nothing but the text is echoed, neither the focus nor `dedup`.
  expect(query).toEqual({ text });
  expect(features[0]).toMatchObject({ type: 'feature', properties: { name, source } });
});

it('makes a harbour of the chart, or a new one, the home of a user', async () => {
  const call = clientOf(simulators);
  const { token } = await signUp(call, 'harbour@example.com');
  // Reads the user anew each time, so the test sees what was stored and not merely what the PUT
  // answered.
  const home = async () => (await call('GET', 'v1/user', { token })).body.home_harbour;
  const query = `${AT_SEA}&category=Marina&distance=24000&limit=10&source=null`;
  const near = await call('GET', `v1/public/places?${query}`);
  const [nearest] = near.body;
  expect(nearest).toMatchObject({ name: 'Holmestrand', category_id: 'Marina', published: true });
  await call('PUT', 'v1/user/home_harbour', { token, body: { home_harbour: nearest._id } });
  expect(await home()).toMatchObject({ _id: nearest._id, name: 'Holmestrand' });

  // Coordinates are in GeoJSON's order, longitude before latitude.
  const body = { name: 'My jetty', category: 'Mooring', geometry: { type: 'Point', coordinates: [10, 59] } };
  const created = await call('POST', 'v1/public/places', { token, body });
  await call('PUT', 'v1/user/home_harbour', { token, body: { home_harbour: created.body._id } });
  expect(await home()).toMatchObject({ name: 'My jetty', geometry: body.geometry });
  await call('DELETE', 'v1/user/home_harbour', { token, body: {} });
  // A removed home is told as null; a missing field would fail here.
  expect(await home()).toBeNull();
});

it("keeps bookmarks of its own places whole, and of the partner's by their ids", async () => {
  const call = clientOf(simulators);
  const { token } = await signUp(call, 'collector@example.com');
  const list = async (type: string) => (await call('GET', `v1/user/bookmarks/types/${type}`, { token })).body;
  const [harbour] = (await call('GET', `v1/public/places?${AT_SEA}`)).body;
  const put = (body: object) => call('PUT', 'v1/user/bookmarks', { token, body });
  const own = await put({ object_id: harbour._id, object_type: 'public_place' });
  // This one is never deleted, so that the end of the test can show that deleting the other leaves
  // it alone.
  await put({ object_id: '101', object_type: 'navily_public_place' });
  expect(await list('public_place')).toMatchObject([
    { id: own.body._id, public_place: { name: harbour.name } },
  ]);

  await call('DELETE', `v1/user/bookmarks/${own.body.id}`, { token });
  // A plain deletion only marks the bookmark: it stays in the list and can be restored.
  expect(await list('public_place')).toMatchObject([{ deleted: true }]);
  // Restoring goes by the id of the place, whereas both deletions go by the id of the bookmark.
  await call('PUT', 'v1/batches/bookmarks/restore', { token, body: [harbour._id] });
  expect(await list('public_place')).toMatchObject([{ deleted: false }]);
  await call('DELETE', 'v1/batches/bookmarks?delete_permanently=true', { token, body: [own.body.id] });
  expect([await list('public_place'), await list('navily_public_place')]).toMatchObject([
    [],
    [{ object_id: '101' }],
  ]);
});

describe('what the community tells', () => {
  const author = 'reviewer@example.com';
  let call: Client;
  let token: string;
  // Runs after the outer `beforeAll`, so the server is already up. The tests of this block share
  // this one user as the author.
  beforeAll(async () => {
    call = clientOf(simulators);
    token = (await signUp(call, author)).token;
  });
  const find = async (query: string) => (await call('GET', `v1/public/places?${query}`)).body;

  it('finds the nearest of a category, page by page, and what lies in a box', async () => {
    const around = `${AT_SEA}&sort=distance&category=Fuel&distance=24000`;
    // The long list is the yardstick for the page asked for below.
    const all: { _id: string; category_id: string }[] = await find(`${around}&limit=50`);
    expect(new Set(all.map(({ category_id }) => category_id))).toEqual(new Set(['Fuel']));
    // With more than three entries the slice below is a full page, and something lies beyond it.
    expect(all.length).toBeGreaterThan(3);
    // Skipping one and taking two must give the entries at 1 and 2 of the long list, in the same
    // order.
    expect(await find(`${around}&limit=2&offset=1`)).toEqual(all.slice(1, 3));
    const inBox = await find('lon=10.2&lat=59.4&lon2=10.5&lat2=59.6&limit=500');
    // Without this, the loop below would pass on an empty answer.
    expect(inBox.length).toBeGreaterThan(10);
    for (const { geometry } of inBox) {
      expect(geometry.coordinates[0]).toBeGreaterThanOrEqual(10.2);
      expect(geometry.coordinates[1]).toBeLessThanOrEqual(59.6);
    }
  });

  it('keeps one review of each user, lets others vote on it, and counts its stars', async () => {
    // The count is noted first, because the place may already have reviews.
    const [{ _id, reviews_count }] = await find(`${AT_SEA}&category=Marina`);
    const path = `v1/public/places/${_id}`;
    const review = (body: object) => call('PUT', `${path}/reviews`, { token, body });
    await review({ score: 1, comment: 'Full' });
    // The second review by the same user changes the first: the count grows by one in all, the
    // score becomes 5, and the comment that was left out remains "Full".
    const { body: place } = await review({ score: 5 });
    expect(place).toMatchObject({ _id, reviews_count: reviews_count + 1 });
    // A new review is expected at the end of the list.
    const own = place.reviews.at(-1);
    expect(own).toMatchObject({ score: 5, comment: 'Full', _place_id: _id, votes: [] });

    const { token: reader } = await signUp(call, 'reader@example.com');
    const vote = { token: reader, body: { vote: 'up' } };
    const voted = await call('PUT', `${path}/reviews/${own._id}/votes`, vote);
    // Spreading `own` shows that a vote changes nothing else in the review.
    expect(voted.body).toEqual({ ...own, votes: [{ user_email: 'reader@example.com', vote: 'up' }] });
    // The reader may vote but not delete another's review; the author's own deletion then brings
    // the count back to where it began.
    expect((await call('DELETE', `${path}/reviews/${own._id}`, { token: reader })).status).toBe(403);
    await call('DELETE', `${path}/reviews/${own._id}`, { token });
    expect((await call('GET', path)).body.reviews_count).toBe(reviews_count);
  });

  it('shows photos, and takes one report of each from a user', async () => {
    const places: { _id: string; images: { _id: string; links: { url: string } }[] }[] = await find(AT_SEA);
    // Not every place needs to have photos, so the first with one is taken.
    const place = places.find(({ images }) => images.length);
    const [photo] = place?.images ?? [];
    const picture = await fetch(photo?.links.url ?? '');
    expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/png']);
    const report = () =>
      call('PUT', `v1/public/places/${place?._id}/images/${photo?._id}/reports`, {
        token,
        body: { reason: 'spam', comment: 'N/A' },
      });
    // The reports go out one after the other. The first is judged by its HTTP status, the second
    // by `code` in the body: 201 there marks the repeated report and is no HTTP status.
    expect([(await report()).status, (await report()).body.code]).toEqual([200, 201]);
  });

  it('keeps a new place out of searches while it is under review', async () => {
    // The same point as in AT_SEA: if the place were listed at all, it would be the nearest of its
    // category.
    const geometry = { type: 'Point', coordinates: [10.35, 59.49] };
    const body = { name: 'New jetty', category: 'Ramp', tags: [], zoomlevel: 14, geometry };
    const { _id } = (await call('POST', 'v1/public/places', { token, body })).body;
    // By its id the place can be read even while it is unpublished.
    expect((await call('GET', `v1/public/places/${_id}`)).body).toMatchObject({
      published: false,
      reviews: [],
    });
    expect(JSON.stringify(await find(`${AT_SEA}&category=Ramp`))).not.toContain('New jetty');
    const suggest = (message: string) =>
      call('POST', `v1/public/places/${_id}/suggestions`, {
        token,
        body: { message, properties: { name: 'A' } },
      });
    // The same properties are sent both times, so only the message decides between 200 and 400.
    expect([(await suggest('user-edit')).status, (await suggest('other')).status]).toEqual([200, 400]);
  });

  // Each row holds method, path, body and expected status. Unreadable numbers, a negative distance
  // and a missing category give 400; well-formed ids of places that do not exist give 404.
  it.each([
    ['GET', '?lon=x&lat=59', undefined, 400],
    ['GET', '?lon=10&lat=59&distance=-1', undefined, 400],
    ['GET', '/harbour-999-1-1', undefined, 404],
    ['GET', '/anchorage-99999999999999', undefined, 404],
    ['POST', '', { name: 'Nowhere', category: 'Ramp', geometry: { coordinates: ['a', 1] } }, 400],
    ['POST', '', { name: 'Nothing', geometry: { coordinates: [10, 59] } }, 400],
  ])('refuses %s %s', async (method, path, body, status) => {
    expect((await call(method, `v1/public/places${path}`, { token, body })).status).toBe(status);
  });
});

describe("the partner's guide", () => {
  // Signs as the guide expects: the MD5 of the path followed by the secret, in hex. The query is
  // left out of the signature. A test that passes another `signedPath` sends a signature that does
  // not fit its request.
  const ask = async (path: string, query = '', signedPath = path) => {
    const secret = '00000000-0000-4000-8000-000000000002';
    const signature = createHash('md5')
      .update(signedPath + secret)
      .digest('hex');
    const headers = { 'X-App-Key': '00000000-0000-4000-8000-000000000001', 'X-App-Signature': signature };
    const answer = await fetch(`${simulators.origin}/cruising-guide/${path}${query}`, { headers });
    return { status: answer.status, body: await answer.json() };
  };

  it('tells ports and anchorages around a point, and each of them whole', async () => {
    const query = '?longitude=10.35&latitude=59.49&distance=24000&kinds=';
    // "%2C" is an encoded comma: several kinds go into one parameter.
    const { body: found } = await ask('search/around', `${query}port%2Cmooring`);
    const kinds = found.map(({ kind }: { kind: string }) => kind);
    expect(new Set(kinds)).toEqual(new Set(['port', 'mooring']));
    for (const kind of ['port', 'mooring']) {
      const place = found.findLast((one: { kind: string }) => one.kind === kind);
      expect(place).toMatchObject({ id: expect.any(Number), rating: expect.any(Number) });
      // The path takes the plural of the kind, as in "ports/101".
      const { body: whole } = await ask(`${kind}s/${place.id}`);
      expect(whole).toMatchObject({ id: place.id, name: place.name, counts: place.counts });
      expect((await fetch(whole.medias[0].url)).status).toBe(200);
    }
    // Asking for ports alone must drop the moorings and nothing else, so their number equals that
    // of the ports in the joint answer.
    const ports = (await ask('search/around', `${query}port`)).body;
    expect(ports).toHaveLength(kinds.filter((kind: string) => kind === 'port').length);
  });

  it('knows the harbors that name it', async () => {
    const call = clientOf(simulators);
    const { body } = await call('GET', `v1/public/places?${AT_SEA}&category=Marina`);
    // Takes the first marina that carries the partner's id; the same id must lead to a port of the
    // same name in the guide.
    const linked = body.find(({ navily_id }: { navily_id?: string }) => navily_id);
    expect((await ask(`ports/${linked.navily_id}`)).body).toMatchObject({ name: linked.name, kind: 'port' });
  });

  it('answers only what is signed', async () => {
    // The three refusals differ: a signature made for another path gives 403, a well signed
    // request for an unknown port 404, and one for an unknown kind 400.
    expect((await ask('ports/101', '', 'ports/102')).status).toBe(403);
    expect((await ask('ports/102')).status).toBe(404);
    expect((await ask('search/around', '?longitude=10&latitude=59&distance=9&kinds=pub')).status).toBe(400);
  });
});
