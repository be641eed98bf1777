import { isRecord, isText, recordBody, requiredText } from '../http/record';
import { refuse } from '../http/refusal';
import { get, post, type Route } from '../http/routes';

/** A card with charts in a chartplotter. */
interface ChartCard {
  sku: string;
  /** Why nothing can be copied to it, as its engine says: 423 read only, 499 cancelled, 507 full. */
  error?: number | undefined;
}

interface Chartplotter {
  ip: string;
  name: string;
  cards: ChartCard[];
  /** What phones have copied to it, by the names of the areas. */
  areas: string[];
}

/** Built in, and never written to. */
const BASE_CARD = 'TVR-BASE-01';

const cardOf = (sent: unknown): ChartCard => {
  const { sku, error } = isRecord(sent) ? sent : {};
  const isValid = isText(sku) && (error === undefined || typeof error === 'number');
  return isValid ? { sku, error } : refuse('VALIDATION');
};

/** Those aboard, by their addresses on the boat's network. Their chart engines take areas from phones. */
export class Chartplotters {
  private readonly units = new Map<string, Chartplotter>();

  constructor() {
    this.put({ ip: '127.0.0.21', name: 'Helm', cards: [{ sku: 'TVR-PLOTTER-01' }], areas: [] });
  }

  put(unit: Chartplotter) {
    this.units.set(unit.ip, unit);
  }

  at = (ip: string) => this.units.get(ip);

  /** As their engines list them. */
  cardsOf = ({ cards }: Chartplotter): ChartCard[] => [{ sku: BASE_CARD }, ...cards];

  readonly controls: Route[] = [
    get('/chartplotters', () => Response.json([...this.units.values()])),
    post('/chartplotters', async ({ request }) => {
      const sent = await recordBody(request);
      const ip = requiredText(sent, 'ip');
      const known = this.at(ip);
      const cards = Array.isArray(sent.cards) ? sent.cards.map(cardOf) : (known?.cards ?? []);
      const name = isText(sent.name) ? sent.name : (known?.name ?? ip);
      this.put({ ip, name, cards, areas: known?.areas ?? [] });
      return Response.json(this.at(ip));
    }),
  ];
}
