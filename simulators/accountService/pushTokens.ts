import type { Cloud } from '../cloud/cloud';
import { refuse } from '../http/refusal';
import { del, type Handler, post, type Route } from '../http/routes';

const isText = (value: unknown) => typeof value === 'string' && value !== '';

/** Takes the tokens by which messages reach the phones of its users, and forgets them. It never sends one. */
export const pushTokenRoutes = ({ tokens }: Cloud): Route[] => {
  const answer: Handler = async ({ request }) => {
    const bearer = request.headers.get('authorization')?.replace(/^Bearer /, '') ?? '';
    // Whoever didn't sign in through this service has only a token of the item service.
    if (!((await tokens.read('account access', bearer)) ?? (await tokens.read('items', bearer)))) {
      refuse('NOT_AUTHENTICATED');
    }
    const { token, clientId } = await request.json();
    return isText(token) && isText(clientId) ? Response.json({}) : refuse('VALIDATION');
  };
  return [post('/notifications/v2/token', answer), del('/notifications/v2/token', answer)];
};
