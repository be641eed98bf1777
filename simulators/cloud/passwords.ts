/*
 * Turns a password into a salted scrypt key to store, and checks a password by deriving the key
 * again with the stored salt.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { refuse } from '../http/refusal';

const KEY_LENGTH = 32;
const SHORTEST = 7;

const derive = promisify<string, Buffer, number, Buffer>(scrypt);

export const hashPassword = async (password: string): Promise<string> => {
  if (password.length < SHORTEST) {
    refuse('PASSWORD_POLICY');
  }
  // A new salt each time, so the same password never gives a telling match between two users.
  const salt = randomBytes(16);
  const key = await derive(password, salt, KEY_LENGTH);
  return `${salt.toString('hex')}:${key.toString('hex')}`;
};

export const isPassword = async (password: string, stored: string): Promise<boolean> => {
  const [salt, key] = stored.split(':').map((part) => Buffer.from(part, 'hex'));
  // timingSafeEqual throws on buffers of different lengths, so changing KEY_LENGTH breaks every
  // check against keys stored before.
  return Boolean(salt && key && timingSafeEqual(await derive(password, salt, KEY_LENGTH), key));
};
