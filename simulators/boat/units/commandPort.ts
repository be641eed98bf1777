import type { WebSocket } from 'ws';
import { isRecord } from '../../http/record';
import { webPort } from '../network/ports';

/** By the key that names their kind: each takes its value and gives the answer. Without one, the unit says nothing. */
export type Commands = Record<string, (value: unknown) => unknown>;

const commandIn = (text: string) => {
  try {
    const frame: unknown = JSON.parse(text);
    return isRecord(frame) ? Object.entries(frame)[0] : undefined;
  } catch {
    // A phone may say in plain words that it has heard the unit.
    return undefined;
  }
};

/** Where phones command a unit, by texts on a websocket. Each connection has commands of its own, and what they remember. */
export const commandPort = (commandsFor: (socket: WebSocket) => Commands) =>
  webPort({
    connect: (socket) => {
      const commands = new Map(Object.entries(commandsFor(socket)));
      socket.on('message', (text) => {
        const [kind = '', value] = commandIn(String(text)) ?? [];
        const answer = commands.get(kind)?.(value);
        if (answer !== undefined) socket.send(JSON.stringify(answer));
      });
    },
  });
