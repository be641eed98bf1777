/*
 * Fills the skipper's fresh account with places, routes, tracks and two items shared by the mate.
 * Everything is written in one transaction, so a failure leaves none of it behind. The places come
 * first because the trips refer to them by title, and the mate's items are created before the
 * shares that hold their ids.
 */
import { randomBytes, randomUUID } from 'node:crypto';
import { pictureName } from '../../pictures/pictures';
import type { Subject } from '../../pictures/scenes';
import { sailedTracks } from '../../trips/sailedTracks';
import { weatherAt } from '../../weather/weather';
import { PICTURES } from '../addresses';
import type { Cloud } from '../cloud';
import { newId } from '../ids';
import type { Item } from '../items';
import type { User } from '../users';
import { type ExampleLine, type ExamplePlace, FROM_THE_MATE, PLACES, ROUTES, TRIPS, type Trip } from './log';
import { recorded } from './trip';

const DAY = 24 * 60 * 60_000;

/** What every item has that was made on a phone. */
const saved = (daysAgo: number) => {
  const time = new Date(Date.now() - daysAgo * DAY).toISOString();
  // The client id is random, `LOCAL-` and 16 hex digits, so that items made in the same moment
  // still differ.
  return {
    client_id: `LOCAL-${randomBytes(8).toString('hex')}`,
    sync_id: randomUUID(),
    flags: 2,
    color_id: 0,
    created_at: time,
    updated_at: time,
  };
};

/**
 * The link has no host, like every address in a record; `withAddresses` adds it.
 */
const photo = (subject: Subject, number: number) => ({
  id: newId(),
  links: { url: PICTURES + pictureName(subject, number) },
});

/**
 * Taken from what `recorded` returns, so that a change of the samples there is checked here too.
 */
type Sample = ReturnType<typeof recorded>['speed_distribution'][number];

/** What the cloud adds to a track: the weather on the way. */
const withWeather = (sample: Sample) => {
  // Longitude goes first here, the other way round than in a sample.
  const { windSpeed, windFrom, waveHeight, waterTemperature } = weatherAt(sample.time)(
    sample.longitude,
    sample.latitude,
  );
  return {
    ...sample,
    wind: windSpeed,
    windDirection: windFrom,
    waves: waveHeight,
    waterTemp: waterTemperature,
  };
};

/** So that whoever starts here for the first time meets a boat that has been out. */
export const beginLife = ({ database, itemsOf }: Cloud, skipper: User, mate: User) => {
  const addPlace = (user: User, { title, category, position, description, photo: subject }: ExamplePlace) => {
    const places = itemsOf(user, 'places');
    const place = places.create({
      ...saved(60),
      title,
      description: description ?? '',
      category_id: category,
      geometry: { type: 'Point', coordinates: position },
      depth: 0,
      zoomlevel: 12,
      alarm_radius: 0,
    });
    // The length of the title serves as the picture's number, which stays the same from run to
    // run: 8 for `Our buoy`.
    return subject ? places.patch(place, { images: [photo(subject, title.length)] }) : place;
  };

  const addRoute = (user: User, { name, from, to, description, points }: ExampleLine) => {
    // Only the ends carry titles. Spreading `false` adds nothing, so the points between have no
    // `title` at all.
    const route_places = points.map((coordinates, index) => ({
      _id: newId(),
      ...(index === 0 && { title: from }),
      ...(index === points.length - 1 && { title: to }),
      geometry: { type: 'Point', coordinates },
      pointType: 'UserGenerated',
    }));
    // Four points make three legs. The list is cut by one, so `index` counts from the point
    // before: the leg that ends at point 1 has index 0 and starts at point 0.
    const legs = route_places.slice(1).map(({ _id: pointEndId }, index) => ({
      _id: newId(),
      pointStartId: route_places[index]?._id,
      pointEndId,
    }));
    const route = { ...saved(20), name, description, legs, route_places, point_names: { avgSpeed: 5 } };
    return itemsOf(user, 'routes').create(route);
  };

  const addTrack = (trip: Trip, places: Item[]) => {
    const { name, from, to, description, daysAgo, photos } = trip;
    const record = recorded(trip, Date.now() - daysAgo * DAY);
    // The title must match to the letter. Otherwise the track is still made, with no recorded
    // places.
    const place = places.find(({ title }) => title === trip.place);
    const tracks = itemsOf(skipper, 'tracks');
    const track = tracks.create({
      ...saved(daysAgo),
      ...record,
      speed_distribution: record.speed_distribution.map(withWeather),
      name,
      from,
      to,
      description,
      recorded_places: place ? [place._id] : [],
    });
    const samples = record.speed_distribution;
    const images = photos.map((subject, index) => {
      // Spreads the photos evenly and keeps them off both ends: with 100 samples, three photos
      // fall on samples 25, 50 and 75.
      const sample = samples[Math.floor(((index + 1) / (photos.length + 1)) * samples.length)];
      const { latitude, longitude } = sample ?? {};
      return { ...photo(subject, daysAgo + index), track_id: track._id, latitude, longitude };
    });
    // The pictures can only follow now, since each holds the id of the track.
    tracks.patch(track, { images });
  };

  // The share belongs to the skipper and holds just the type and id of the item, which remains the
  // mate's.
  const share = (object_type: string, { _id }: Item) =>
    itemsOf(skipper, 'shares').create({ object_type, object_id: _id, user_settings: { flags: 2 } });

  database.transaction(() => {
    const places = PLACES.map((place) => addPlace(skipper, place));
    for (const route of ROUTES) {
      addRoute(skipper, route);
    }
    for (const { daysAgo, track, measured } of sailedTracks(skipper)) {
      const tracks = itemsOf(skipper, 'tracks');
      tracks.patch(tracks.create({ ...saved(daysAgo), ...track }), measured);
    }
    // The newest was recorded last.
    for (const trip of TRIPS.toReversed()) {
      addTrack(trip, places);
    }
    share('place', addPlace(mate, FROM_THE_MATE.place));
    share('route', addRoute(mate, FROM_THE_MATE.route));
  });
};
