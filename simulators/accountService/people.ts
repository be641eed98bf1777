import { randomUUID } from 'node:crypto';
import type { Cloud } from '../cloud/cloud';
import { hashPassword, isPassword } from '../cloud/passwords';
import type { User } from '../cloud/users';
import { isRecord } from '../http/record';
import { refuse } from '../http/refusal';

/** Somebody with an account here. The item service hears of them when they first come to it. */
export interface Person {
  id: string;
  email: string;
  firstName?: string;
  lastName?: string;
  /** The hash. Whoever came through a social network has none. */
  password?: string;
}
type NewPerson = Omit<Person, 'id'>;

const isPerson = (value: unknown): value is Person => isRecord(value) && 'id' in value && 'email' in value;

export class People {
  constructor(private readonly cloud: Cloud) {}

  private parsed(record: string | undefined): Person | undefined {
    const person: unknown = record && JSON.parse(record);
    return isPerson(person) ? person : undefined;
  }

  /** Accounts of the item service are older than this service, and may come here all the same. */
  private known(user: User | undefined): Person | undefined {
    return user && { id: user.quarn_id, email: user.email };
  }

  byId(id: string) {
    const record = this.cloud.database.text('SELECT record FROM people WHERE id = ?', id);
    return this.parsed(record) ?? this.known(this.cloud.users.byAccountId(id));
  }

  byEmail(email: string) {
    const record = this.cloud.database.text('SELECT record FROM people WHERE email = ?', email);
    return this.parsed(record) ?? this.known(this.cloud.users.byEmail(email));
  }

  hasPassword({ id, password }: Person): boolean {
    const user = this.cloud.users.byAccountId(id);
    return password !== undefined || Boolean(user?.login_options.includes('password'));
  }

  async isPassword(person: Person, password: string): Promise<boolean> {
    const user = this.cloud.users.byAccountId(person.id);
    return person.password
      ? isPassword(password, person.password)
      : user !== undefined && this.cloud.users.hasPassword(user, password);
  }

  async create({ password, ...details }: NewPerson): Promise<Person> {
    const hash = password === undefined ? {} : { password: await hashPassword(password) };
    return this.byEmail(details.email)
      ? refuse('REGISTRATION_ERROR_EXISTS')
      : this.store({ ...details, ...hash, id: randomUUID() });
  }

  async setPassword(person: Person, password: string): Promise<Person> {
    return this.store({ ...person, password: await hashPassword(password) });
  }

  private store(person: Person): Person {
    this.cloud.database.run(
      'INSERT OR REPLACE INTO people VALUES (?, ?, ?)',
      person.id,
      person.email,
      JSON.stringify(person),
    );
    return person;
  }
}
