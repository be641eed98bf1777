/*
 * Checks the text validators and the clean-up of a phone's position reading. The place name is
 * tested for its code and message, the other texts by lists of accepted and refused examples, many
 * of them one step on either side of a rule.
 */
import { describe, expect, it } from 'vitest';
import {
  StringValidationCode,
  transformAndValidateGeoLocation,
  validateEmail,
  validateNumber,
  validatePassword,
  validatePlaceIntroduction,
  validatePositiveNumber,
  validatePublicPlaceName,
  validateUserName,
  validateWebsite,
} from '.';

/**
 * Writes out the key and its parameters, so that an expected message shows what the validator
 * passed on.
 */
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
    // The expected result carries an error only where the row names one, and isValid follows from
    // its absence.
    expect(validatePublicPlaceName(name)).toEqual({ code, isValid: !error, ...(error && { error }) });
  });

  it('tells the user what is wrong', () => {
    expect(validatePublicPlaceName('B', texts).error).toBe('invalid_name {"number":2}');
    // 'A/B' is long enough to get past the length check, so the slash decides. No parameters are
    // passed, hence the default {}.
    expect(validatePublicPlaceName('A/B', texts).error).toBe('invalid_characters {}');
  });
});

describe('texts that a user types', () => {
  // 'seven77' has exactly seven characters and is accepted; 'six666' below has six and is refused.
  // An empty introduction is fine, as it has no minimum length.
  it.each([
    [validateEmail, ['ola@crew.example', 'ola.nordmann+boat@mail.crew.example', 'post@blåbær.no']],
    [validatePassword, ['seven77']],
    [validateUserName, ['Ola-Kari']],
    [validatePlaceIntroduction, ['Good holding, sand.', '']],
    [validateWebsite, ['marina.example', 'marina.example/berths/list?page=2']],
    [validatePositiveNumber, ['12abc']],
    [validateNumber, ['007']],
  ])('%o accepts', (validate, good) => {
    // Collecting the wrongly refused texts makes a failure name them, where a bare true or false
    // wouldn't.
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
    // The reverse of the filter above: what remains was wrongly accepted.
    expect(bad.filter((text) => validate(text))).toEqual([]);
  });
});

it('replaces what the phone does not know about a movement by 0', () => {
  // The known altitude and the fields that aren't about movement must come through unchanged.
  const reading = { latitude: 59, speed: -1, heading: null, altitude: 12.5, time: 1 };
  expect(transformAndValidateGeoLocation(reading)).toEqual({ ...reading, speed: 0, heading: 0 });
  // NaN is falsy and so becomes 0 before Math.max could pass it on; absent fields are added as 0.
  expect(transformAndValidateGeoLocation({ speed: Number.NaN })).toEqual({
    speed: 0,
    heading: 0,
    altitude: 0,
  });
});
