import { isRecord, isText, recordBody } from '../http/record';
import { refuse } from '../http/refusal';
import { get, post, type Route } from '../http/routes';
import type { BoatNetwork } from './network/boatNetwork';

/** A card with charts in a chartplotter. */
interface ChartCard {
  sku: string;
  /** Why nothing can be copied to it, as its engine says: 423 read only, 499 cancelled, 507 full. */
  error?: number | undefined;
}

/** What a chartplotter has for its charts. */
export interface ChartStore {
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

/** Those aboard whose chart engines take areas from phones. */
export class Chartplotters {
  constructor(private readonly boat: BoatNetwork) {}

  /** Nothing while the unit at that address is switched off. */
  at = (address: string) =>
    this.boat.units.find((unit) => unit.address === address && !this.boat.stateOf(unit).isAway)?.charts;

  /** As their engines list them. */
  cardsOf = ({ cards }: ChartStore): ChartCard[] => [{ sku: BASE_CARD }, ...cards];

  readonly controls: Route[] = [
    get('/chartplotters', () =>
      Response.json(this.boat.units.flatMap(({ id, charts }) => (charts ? [{ unit: id, ...charts }] : []))),
    ),
    post('/chartplotters', async ({ request }) => {
      const { unit, cards } = await recordBody(request);
      const charts = this.boat.units.find(({ id }) => id === unit)?.charts ?? refuse('VALIDATION');
      charts.cards = Array.isArray(cards) ? cards.map(cardOf) : refuse('VALIDATION');
      return Response.json(charts);
    }),
  ];
}
