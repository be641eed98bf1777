import { randomUUID } from 'node:crypto';
import { isRecord, type JsonRecord } from '../http/record';
import { refuse } from '../http/refusal';
import type { Database } from './database';
import { newId } from './ids';
import { hashPassword, isPassword } from './passwords';

/** The account as the application receives it, under these names. */
export interface User extends JsonRecord {
  _id: string;
  email: string;
  /** The person's id at the account service. */
  quarn_id: string;
  login_options: string[];
}

interface NewUser {
  email: string;
  firstName?: string | undefined;
  lastName?: string | undefined;
  password?: string | undefined;
  accountId?: string | undefined;
  facebookId?: string | undefined;
}

/** What a user may change in their own record; the rest is the cloud's. */
const OWN_FIELDS = ['first_name', 'last_name', 'user_settings', 'features_accessed', 'boat_info'];

const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

const parse = (record: string | undefined): User | undefined => {
  const user: unknown = record === undefined ? undefined : JSON.parse(record);
  return isUser(user) ? user : undefined;
};

const isUser = (value: unknown): value is User => isRecord(value) && typeof value._id === 'string';

export class Users {
  constructor(private readonly database: Database) {}

  byId(id: string) {
    return parse(this.database.text('SELECT record FROM users WHERE id = ?', id));
  }

  byEmail(email: string) {
    return parse(this.database.text('SELECT record FROM users WHERE email = ?', email));
  }

  byAccountId(accountId: string) {
    return parse(this.database.text('SELECT record FROM users WHERE account_id = ?', accountId));
  }

  byFacebookId(facebookId: string) {
    return parse(this.database.text('SELECT record FROM users WHERE facebook_id = ?', facebookId));
  }

  async create(details: NewUser): Promise<User> {
    // Hashing takes a while, so it comes first: nobody else can take the address between check and insert.
    const password = details.password === undefined ? null : await hashPassword(details.password);
    if (!isEmail(details.email)) {
      refuse('VALIDATION');
    }
    if (this.byEmail(details.email)) {
      refuse('REGISTRATION_ERROR_EXISTS');
    }
    const user: User = {
      _id: newId(),
      email: details.email,
      first_name: details.firstName ?? '',
      last_name: details.lastName ?? '',
      quarn_id: details.accountId ?? randomUUID(),
      sso_migrated: details.accountId !== undefined,
      login_options: [...(password ? ['password'] : []), ...(details.facebookId ? ['facebook'] : [])],
      user_settings: {},
      user_features_active: ['FEATURES/SERVER/BETA/AUTO_ROUTE'],
      features_accessed: {},
      boat_info: {},
      links: {},
    };
    this.database.run(
      'INSERT INTO users VALUES (?, ?, ?, ?, ?, ?)',
      user._id,
      user.email,
      password,
      user.quarn_id,
      details.facebookId ?? null,
      JSON.stringify(user),
    );
    return user;
  }

  change(user: User, sent: JsonRecord): User {
    const changes = Object.entries(sent).filter(([field]) => OWN_FIELDS.includes(field));
    return this.store(user, Object.fromEntries(changes));
  }

  /** A record of the public place, or nothing to have none. */
  setHomeHarbour(user: User, home_harbour: JsonRecord | null): User {
    return this.store(user, { home_harbour });
  }

  /** The account service vouches for this person from now on. */
  join(user: User, accountId: string): User {
    this.database.run('UPDATE users SET account_id = ? WHERE id = ?', accountId, user._id);
    return this.store(user, { quarn_id: accountId, sso_migrated: true });
  }

  async setPassword(user: User, password: string): Promise<User> {
    this.database.run('UPDATE users SET password = ? WHERE id = ?', await hashPassword(password), user._id);
    return this.store(user, { login_options: [...new Set([...user.login_options, 'password'])] });
  }

  async hasPassword(user: User, password: string): Promise<boolean> {
    const stored = this.database.text(
      'SELECT password FROM users WHERE id = ? AND password NOT NULL',
      user._id,
    );
    return stored !== undefined && isPassword(password, stored);
  }

  /** Everything that the user kept goes with the account, at the account service too. */
  remove(user: User) {
    this.database.run('DELETE FROM people WHERE id = ?', user.quarn_id);
    this.database.run('DELETE FROM users WHERE id = ?', user._id);
  }

  /** Onto the record as it is now: the caller's copy may be older than another request's change. */
  private store(user: User, changes: JsonRecord): User {
    const changed: User = { ...user, ...this.byId(user._id), ...changes };
    this.database.run('UPDATE users SET record = ? WHERE id = ?', JSON.stringify(changed), user._id);
    return changed;
  }
}
