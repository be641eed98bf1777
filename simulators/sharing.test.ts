/*
 * Tests invitations, shares and short links over HTTP against one set of simulators, which starts
 * before the first test and closes after the last. Their data isn't reset in between, so each test
 * signs up its own people and makes its own items. The usual path is `newcomer` for each person,
 * then `invite` by the owner, which yields the path of the link, then `accept` by the guest, which
 * yields the share.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Simulators, startSimulators } from './server';
import { type Client, clientOf, signUp } from './testing/client';

let simulators: Simulators;
let call: Client;
/**
 * Counts on through the whole file and so keeps the addresses apart in the cloud that the tests
 * share: the first test gets friend1 and friend2, the next one friend3 and friend4.
 */
let people = 0;

beforeAll(async () => {
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
});
afterAll(() => simulators.close());

/**
 * The token is bound into the function that comes back, so the calls of several people can
 * alternate without one being taken for another.
 */
const newcomer = async () => {
  const { token } = await signUp(call, `friend${++people}@example.com`);
  return (method: string, path: string, body?: unknown) => call(method, path, { token, body });
};
type Person = Awaited<ReturnType<typeof newcomer>>;

/**
 * Gives the path of the link, not the invitation. The key has to stay last in it, because `accept`
 * takes everything behind `secret_key=` for the key.
 */
const invite = async (owner: Person, object_type: string, object_id: string) => {
  const sent = {
    object_id,
    object_type,
    share_permission: 'reader',
    type: 'shared',
    images: true,
    waypoints: true,
  };
  const { body } = await owner('POST', 'v1/invitations', sent);
  return `v1/invitations/${body.id}?id=${body.id}&secret_key=${body.secret_key}`;
};
/**
 * The key goes out twice, in the query and in the body, both from the same text. A path with a
 * character added therefore carries a wrong key in both places.
 */
const accept = (guest: Person, path: string) =>
  guest('PUT', path, { status: 'accepted', secret_key: path.split('secret_key=')[1] });

it('lets whoever has the link look at an item and keep it, as its owner has it now', async () => {
  const [owner, guest] = [await newcomer(), await newcomer()];
  const { _id } = (await owner('POST', 'v2/places', { title: 'Bay' })).body;
  const path = await invite(owner, 'place', _id);
  expect((await guest('GET', path)).body).toMatchObject({
    object_type: 'place',
    place: { _id, title: 'Bay' },
  });
  const { body: share } = await accept(guest, path);
  expect(share).toMatchObject({ id: share._id, object_type: 'place', place: { _id } });

  // Changed only after the guest has accepted, to show that the share gives the item as it is now
  // and not a copy from that moment.
  await owner('PUT', `v2/places/${_id}`, { title: 'Cove' });
  const kept = async () => (await guest('GET', 'v1/user/shares?limit=1000')).body;
  expect(await kept()).toMatchObject([{ _id: share._id, place: { title: 'Cove', shares_count: 1 } }]);
  await owner('DELETE', `v2/places/${_id}?delete_permanently=true`);
  expect(await kept()).toEqual([]);
  // The link outlives the item only as a refusal.
  expect((await guest('GET', path)).status).toBe(403);
});

it('says why an invitation cannot be accepted', async () => {
  const [owner, guest] = [await newcomer(), await newcomer()];
  const { _id } = (await owner('POST', 'v4/routes', { name: 'Out' })).body;
  // Two invitations to the same route: one to accept, the other to try afterwards.
  const [path, other] = [await invite(owner, 'route', _id), await invite(owner, 'route', _id)];
  await accept(guest, path);
  const says = async (answer: ReturnType<typeof accept>) => (await answer).body.message;
  expect(await says(accept(owner, path))).toBe("Validation error : owner of object can't be a contributor");
  expect(await says(accept(guest, path))).toMatch(/contributor already responded to this invitation$/);
  expect(await says(accept(guest, other))).toMatch(/contributor has already accepted another invitation$/);
  // The added 0 lengthens the key at the end of the path, so the id is right and the key is wrong.
  expect(await says(accept(guest, `${path}0`))).toBe('You are not allowed to access this resource');
  // Holding a share doesn't make the guest an owner: the route's id gets them a 404.
  expect((await guest('POST', 'v1/invitations', { object_id: _id, object_type: 'route' })).status).toBe(404);
  expect((await owner('POST', 'v1/invitations', { object_id: _id, object_type: 'boat' })).status).toBe(400);
});

it('changes shares one by one and in batches, each user only their own', async () => {
  const [owner, guest, stranger] = [await newcomer(), await newcomer(), await newcomer()];
  const ids: string[] = [];
  for (const title of ['A', 'B', 'C']) {
    const { _id } = (await owner('POST', 'v2/places', { title })).body;
    ids.push((await accept(guest, await invite(owner, 'place', _id))).body._id);
  }
  const [a = '', b = '', c = ''] = ids;
  // Boils the list down to title, flags and deleted. Compared as a whole, it also shows a share
  // that is missing or one too many.
  const kept = async () => {
    const { body } = await guest('GET', 'v1/user/shares');
    return Object.fromEntries(
      body.map((share: { place: { title: string }; user_settings: { flags: number }; deleted: boolean }) => [
        share.place.title,
        [share.user_settings.flags, share.deleted],
      ]),
    );
  };
  const changed = await guest('PUT', `v1/user/shares/${a}`, { user_settings: { flags: 0 } });
  expect(changed.body).toMatchObject({ _id: a, user_settings: { flags: 0 } });
  // The unknown id is there to see that the rest of the batch is changed all the same.
  await guest('PUT', 'v1/batches/shares', [{ _id: b, user_settings: { flags: 0 } }, { _id: 'unknown' }]);
  await guest('DELETE', 'v1/user/shares?delete_permanently=false', [b, c]);
  // A has the flags of the single change, B those of the batch and the mark of the deletion. C
  // still has the 2 it began with, as nothing has set its flags.
  expect(await kept()).toEqual({ A: [0, false], B: [0, true], C: [2, true] });

  await guest('PUT', 'v1/batches/shares', [{ _id: b, deleted: false }]);
  await guest('DELETE', 'v1/user/shares?delete_permanently=true', [c]);
  // The status isn't looked at; that A is still in the list below shows that the call had no
  // effect.
  await stranger('DELETE', 'v1/user/shares?delete_permanently=true', [a]);
  expect((await stranger('PUT', `v1/user/shares/${a}`, { user_settings: {} })).status).toBe(404);
  expect(await kept()).toEqual({ A: [0, false], B: [0, false] });
  // Without `delete_permanently` this path takes the share out of the list, where `false` above
  // only marked it.
  await guest('DELETE', `v1/user/shares/${a}`);
  expect(await kept()).toEqual({ B: [0, false] });
});

it('shares a track with a picture of it, and its photos and places only when they are wanted', async () => {
  const [owner, guest] = [await newcomer(), await newcomer()];
  const place = (await owner('POST', 'v2/places', { title: 'Bay' })).body;
  const { _id } = (await owner('POST', 'v1/tracks', { name: 'Home', recorded_places: [place._id] })).body;
  const shared = async (waypoints: string) => {
    const form = new FormData();
    form.append('image', new Blob(['jpeg'], { type: 'image/jpeg' }), 'track.jpg');
    for (const [name, value] of Object.entries({
      object_id: _id,
      object_type: 'track',
      images: 'false',
      waypoints,
    })) {
      form.append(name, value);
    }
    const { body } = await owner('POST', 'v1/invitations', form);
    const { body: invitation } = await guest(
      'GET',
      `v1/invitations/${body.id}?secret_key=${body.secret_key}`,
    );
    return invitation.track.places;
  };
  // Arrays have to match in length too, so the empty one means that no place came along.
  expect([await shared('true'), await shared('false')]).toMatchObject([[{ title: 'Bay' }], []]);
});

it('makes short links, and tells whoever opens one what it stands for', async () => {
  // Uses fetch directly, since the client only reaches paths below `/items/api/`.
  const make = (body: string) => fetch(`${simulators.origin}/links/referral`, { method: 'POST', body });
  const $fallback_url = 'https://x.example/redirect-place.html?id=1&key=2';
  // Comes back flattened into one object: the data as it is, the title as `$og_title`, the
  // fallback address as `$canonical_url`.
  const told = { content: { title: 'Bay' }, properties: { data: { id: '1' } }, control: { $fallback_url } };
  const { url } = (await (await make(JSON.stringify(told))).json()) as { url: string };
  expect(await (await fetch(url)).json()).toEqual({
    id: '1',
    '+clicked_branch_link': true,
    $canonical_url: $fallback_url,
    $og_title: 'Bay',
  });
  expect([(await make('')).status, (await fetch(`${url}0`)).status]).toEqual([400, 404]);
});
