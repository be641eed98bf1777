import { describe, expect, it } from 'vitest';
import {
  isNumeric,
  StringValidationCode,
  transformAndValidateGeoLocation,
  validateAutoRouteSettings,
  validateBoat,
  validateEditRoute,
  validateEmail,
  validateGeometry,
  validateLocationObject,
  validateNumber,
  validatePassword,
  validatePlace,
  validatePlaceIntroduction,
  validatePositiveNumber,
  validatePublicPlaceName,
  validateReview,
  validateSnapshotConfig,
  validateTrack,
  validateUserName,
  validateWeatherData,
  validateWebsite,
} from '.';

const lookUp = (key: string, params = {}) => `${key} ${JSON.stringify(params)}`;
const texts = { t: lookUp, lookUp };

describe('the name of a public place', () => {
  it.each([
    ['B', StringValidationCode.ERROR_MIN_LENGTH, 'Invalid min length'],
    [undefined, StringValidationCode.ERROR_MIN_LENGTH, 'Invalid min length'],
    ['Bay [north]', StringValidationCode.ERROR_INVALID_CHARACTER, 'Invalid characters'],
    ['Bay [north', StringValidationCode.OK, undefined],
    ["Anse d'Or", StringValidationCode.OK, undefined],
  ])('%s', (name, code, error) => {
    expect(validatePublicPlaceName(name)).toEqual({ code, isValid: !error, ...(error && { error }) });
  });

  it('tells the user what is wrong', () => {
    expect(validatePublicPlaceName('B', texts).error).toBe('invalid_name {"number":2}');
    expect(validatePublicPlaceName('A/B', texts).error).toBe('invalid_characters {}');
  });
});

describe('texts that a user types', () => {
  it.each([
    [validateEmail, ['ola@crew.example', 'ola.nordmann+boat@mail.crew.example', 'post@blåbær.no']],
    [validatePassword, ['seven77']],
    [validateUserName, ['Ola-Kari']],
    [validatePlaceIntroduction, ['Good holding, sand.', '']],
    [validateWebsite, ['marina.example', 'marina.example/berths/list?page=2']],
    [validatePositiveNumber, ['12abc']],
    [validateNumber, ['007']],
  ])('%o accepts', (validate, good) => {
    expect(good.filter((text) => !validate(text))).toEqual([]);
  });

  it.each([
    [validateEmail, ['', 'ola', 'ola.crew.example', 'ola@crew', 'ola@', 'ola nordmann@crew.example']],
    [validatePassword, ['', 'six666']],
    [validateUserName, ['', 'O', 'Ola2', 'Ola.K']],
    [validatePlaceIntroduction, ['Depth 3-4 m', 'See "Notes"', 'a`b']],
    [validateWebsite, ['marina', 'https://marina.example', 'marina.example.', 'marina.example/ berths']],
    [validatePositiveNumber, ['', '012', '-1']],
    [validateNumber, ['', '12abc', '1.5']],
  ])('%o refuses', (validate, bad) => {
    expect(bad.filter((text) => validate(text))).toEqual([]);
  });
});

describe('records', () => {
  const point = { type: 'Point', coordinates: [10.5, 59.5] };
  const line = {
    coordinates: [
      [10, 59],
      [11, 59],
    ],
  };
  const place = { title: 'Skerry', category_id: 'Anchoring', geometry: point, zoomlevel: 12, images: [] };
  const track = { name: 'Sunday', from: 'Skerry', to: 'Marina', geometry: line };
  const centre = { width: 300, height: 200, centerCoordinate: [10, 59] };
  const corners = { width: 300, height: 200, bounds: line.coordinates };

  it.each([
    ['a place', validatePlace(place)],
    ['a track', validateTrack(track)],
    ['a route that is hidden on the map', validateEditRoute('Home', { geometry: line }, false)],
    ['a boat', validateBoat({ name: 'Sula', type: 37 })],
    ['a picture around a point', validateSnapshotConfig(centre)],
    ['a picture between two corners', validateSnapshotConfig(corners)],
    ['a review', validateReview({ score: 5, comment: '!' })],
    ['router settings', validateAutoRouteSettings({ averageCruiseSpeed: 5, depthThreshold: 10 })],
    ['a forecast', validateWeatherData({ data: { weatherdata: { product: { time: [] } } } })],
    ['a position at 0, 0', validateLocationObject({ longitude: 0, latitude: 0 })],
  ])('accepts %s', (_, isValid) => {
    expect(isValid).toBe(true);
  });

  it.each([
    ['no place', validatePlace(undefined)],
    ['a place without a title', validatePlace({ ...place, title: '' })],
    ['a place of an unknown category', validatePlace({ ...place, category_id: 'Volcano' })],
    ['a place without a position', validatePlace({ ...place, geometry: { coordinates: [] } })],
    ['a place without a list of photos', validatePlace({ ...place, images: undefined })],
    ['a track without an end', validateTrack({ ...track, to: undefined })],
    ['a line of one position', validateGeometry({ coordinates: [[10, 59]] })],
    ['a route that may or may not be shown', validateEditRoute('Home', { geometry: line }, undefined)],
    ['a boat whose type is a text', validateBoat({ name: 'Sula', type: '37' })],
    ['a boat of a type that users cannot choose', validateBoat({ name: 'Sula', type: 35 })],
    ['a picture without width', validateSnapshotConfig({ ...centre, width: 0 })],
    ['a picture of one corner', validateSnapshotConfig({ ...corners, bounds: [[10, 59]] })],
    ['no stars', validateReview({ score: 0, comment: 'Calm' })],
    ['six stars', validateReview({ score: 6, comment: 'Calm' })],
    ['a review without words', validateReview({ score: 5, comment: '' })],
    ['a standing boat', validateAutoRouteSettings({ averageCruiseSpeed: 0, depthThreshold: 2 })],
    ['a threshold too deep', validateAutoRouteSettings({ averageCruiseSpeed: 5, depthThreshold: 10.01 })],
    ['half a forecast', validateWeatherData({ data: { weatherdata: null } })],
    ['half a position', validateLocationObject({ longitude: 10 })],
    ['a numeric text', isNumeric('5')],
    ['infinity', isNumeric(Number.POSITIVE_INFINITY)],
  ])('refuses %s', (_, isValid) => {
    expect(isValid).toBe(false);
  });
});

it('replaces what the phone does not know about a movement by 0', () => {
  const reading = { latitude: 59, speed: -1, heading: null, altitude: 12.5, time: 1 };
  expect(transformAndValidateGeoLocation(reading)).toEqual({ ...reading, speed: 0, heading: 0 });
  expect(transformAndValidateGeoLocation({ speed: Number.NaN })).toEqual({
    speed: 0,
    heading: 0,
    altitude: 0,
  });
});
