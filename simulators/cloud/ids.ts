import { randomBytes } from 'node:crypto';

/** The cloud's ids: 24 hexadecimal digits. */
export const newId = () => randomBytes(12).toString('hex');
