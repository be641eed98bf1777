import { refuse } from '../http/refusal';
import type { Call, Handler } from '../http/routes';
import { Database } from './database';
import { beginLife } from './example/exampleLife';
import { Files } from './files';
import type { Kind } from './itemKinds';
import { Items } from './items';
import { Secrets } from './secrets';
import { Tokens } from './tokens';
import { type User, Users } from './users';

/** A message that the real cloud would have sent by e-mail. */
export interface Mail {
  to: string;
  link: string;
}

const DEMO = {
  email: 'skipper@example.com',
  password: 'sailing-away',
  firstName: 'Demo',
  lastName: 'Skipper',
  accountId: 'demo-skipper',
};
const MATE = {
  email: 'mate@example.com',
  password: DEMO.password,
  firstName: 'Demo',
  lastName: 'Mate',
  accountId: 'demo-mate',
};

/** What somebody has filled in for a maker. */
export interface Form {
  /** Where it was sent to. */
  path: string;
  fields: Record<string, unknown>;
}

interface Options {
  /** Without it everything is forgotten at the end. */
  dataFile?: string | undefined;
  /** Fresh data begin with what two friends have kept, and not with an empty account. */
  hasLife?: boolean | undefined;
  onMail?: ((mail: Mail) => void) | undefined;
}

/** What the services of the cloud share: its data, and who is calling. */
export class Cloud {
  readonly users: Users;
  readonly tokens: Tokens;
  readonly secrets: Secrets;
  readonly files: Files;
  readonly mails: Mail[] = [];
  readonly forms: Form[] = [];

  private constructor(
    readonly database: Database,
    private readonly onMail: (mail: Mail) => void,
  ) {
    this.users = new Users(database);
    this.tokens = new Tokens(database);
    this.secrets = new Secrets(database);
    this.files = new Files(database);
  }

  static async open({ dataFile, hasLife, onMail = () => {} }: Options) {
    const cloud = new Cloud(await Database.open(dataFile), onMail);
    if (!cloud.users.byEmail(DEMO.email)) {
      const skipper = await cloud.users.create(DEMO);
      // They know the application. Who signs up is shown around.
      cloud.users.change(skipper, { user_settings: { bottomsheetModalViewed: true } });
      if (hasLife) {
        beginLife(cloud, skipper, cloud.users.byEmail(MATE.email) ?? (await cloud.users.create(MATE)));
      }
    }
    return cloud;
  }

  send(mail: Mail) {
    this.mails.push(mail);
    this.onMail(mail);
  }

  readonly itemsOf = (user: User, kind: Kind) => new Items(this.database, user._id, kind);

  /** Whose item it is. What others may do with it is for the caller to know. */
  readonly ownerOf = (kind: Kind, id: string): User | undefined =>
    this.users.byId(this.database.text('SELECT owner FROM items WHERE kind = ? AND id = ?', kind, id) ?? '');

  close() {
    this.database.close();
  }

  /** The API token of a call comes in its own header or as a bearer token. */
  private async caller({ request }: Call): Promise<User> {
    const bearer = request.headers.get('authorization')?.replace(/^Bearer /, '');
    const claims = await this.tokens.read('items', request.headers.get('x-api-token') || bearer || '');
    return this.users.byId(claims?.sub ?? '') ?? refuse('NOT_AUTHENTICATED');
  }

  /** Who calls with an access token of the account service, by the id that it knows them by. */
  readonly accountOf = async ({ request }: Call): Promise<string> => {
    const token = request.headers.get('authorization')?.replace(/^Bearer /, '') ?? '';
    return (await this.tokens.read('account access', token))?.sub ?? refuse('NOT_AUTHENTICATED');
  };

  /** Wraps a handler that answers signed-in users only. */
  readonly asUser =
    (handle: (user: User, call: Call) => Response | Promise<Response>): Handler =>
    async (call) =>
      handle(await this.caller(call), call);
}
