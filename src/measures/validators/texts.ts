/*
 * Checks texts that a user types: names, an introduction, an email address, a password, a website
 * and numbers. Place and user names share one check that looks at the length first and then for
 * forbidden characters; it returns a code with a message, which the user name reduces to a
 * boolean. The others answer with a plain boolean. No function here trims or changes its input.
 */
import isEmail from 'validator/lib/isEmail';
import type { TextLookup } from '@/i18n/texts';
import { MINIMUM_NAME_LENGTH, MINIMUM_PASSWORD_LENGTH } from '../constants';

export enum StringValidationCode {
  OK = 0,
  ERROR_MIN_LENGTH = 1,
  ERROR_INVALID_CHARACTER = 2,
}

interface StringValidation {
  code: StringValidationCode;
  isValid: boolean;
  /** What to show the user when the text isn't valid. */
  error?: string;
}

type Text = string | null | undefined;

/**
 * None of these three patterns has the g flag, so test() keeps no position between calls and the
 * constants can be reused. Hyphen and apostrophe are allowed here.
 */
const FORBIDDEN_IN_PLACE_NAME = /[+~!§@#$%^&*()_|=?;:,.<>{}\]\\/"]/;
/**
 * As for places, but digits are refused too.
 */
const FORBIDDEN_IN_USER_NAME = /[+~!§@#$%^&*()_|=?;:,.<>{}\]\\/"\d]/;
/**
 * Stricter on hyphen and apostrophe, yet full stop and comma are allowed, as running text needs
 * them.
 */
const FORBIDDEN_IN_INTRODUCTION = /[~!@#$%^&*()_|+\-=?;:'<>[\]\\/`"]/;

export const validateMinLengthAndCharacters = (
  text: Text,
  minimum: number,
  forbidden: RegExp,
  texts?: TextLookup,
): StringValidation => {
  // Missing and empty texts end here as too short. A short text with a forbidden character also
  // reports its length, since that is checked first.
  if (!text || text.length < minimum) {
    return {
      code: StringValidationCode.ERROR_MIN_LENGTH,
      isValid: false,
      error: texts ? texts.t('invalid_name', { number: minimum }) : 'Invalid min length',
    };
  }
  if (forbidden.test(text)) {
    return {
      code: StringValidationCode.ERROR_INVALID_CHARACTER,
      isValid: false,
      error: texts ? texts.t('invalid_characters') : 'Invalid characters',
    };
  }
  return { code: StringValidationCode.OK, isValid: true };
};

export const validatePublicPlaceName = (name: Text, texts?: TextLookup): StringValidation =>
  validateMinLengthAndCharacters(name, MINIMUM_NAME_LENGTH, FORBIDDEN_IN_PLACE_NAME, texts);

export const validateUserName = (name: Text): boolean =>
  validateMinLengthAndCharacters(name, MINIMUM_NAME_LENGTH, FORBIDDEN_IN_USER_NAME).isValid;

export const validatePlaceIntroduction = (text: string): boolean => !FORBIDDEN_IN_INTRODUCTION.test(text);

/**
 * The test for emptiness must come first, because isEmail throws on anything but a string.
 */
export const validateEmail = (text: Text): boolean => Boolean(text) && isEmail(String(text));

export const validatePassword = (text: Text): boolean =>
  Boolean(text) && String(text).length >= MINIMUM_PASSWORD_LENGTH;

/**
 * Two missing or two empty values match as well, so this says nothing about the password itself.
 */
export const validateConfirmationPassword = (password: unknown, confirmation: unknown): boolean =>
  password === confirmation;

/**
 * At least one dot must join two words, so 'marina' fails, and a scheme fails because its colon
 * comes before any dot. The last character can't be a dot, comma or colon.
 */
const WEBSITE = /^[\w-]+(\.[\w-]+)+([\w.,@?^=%&;:/~+#-]*[\w@?^=%&;/~+#-])?$/;

/** A dotted name and perhaps a path: without a scheme, which whoever opens it puts in front. */
export const validateWebsite = (text: string): boolean => WEBSITE.test(text);

/** Tests how the text begins, not what follows. */
export const validatePositiveNumber = (text: string): boolean => /^[1-9]/.test(text);
/**
 * Leading zeros pass ('007'), while a sign, a decimal point or an empty text doesn't.
 */
export const validateNumber = (text: string): boolean => /^\d+$/.test(text);
