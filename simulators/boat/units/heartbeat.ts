import type { WebSocket } from 'ws';

/** Milliseconds. Phones give a unit up that is silent for six seconds. */
const INTERVAL = 3000;
/** Heartbeats without a word from the phone, until it counts as gone. */
const PATIENCE = 3;

export const HEARTBEAT = 44;

/** Tells a phone at once and from then on that the unit is there, for as long as the phone answers. */
export const beat = (socket: WebSocket) => {
  let unanswered = 0;
  const tell = () => {
    if (unanswered === PATIENCE) {
      socket.close();
    } else {
      unanswered += 1;
      socket.send(JSON.stringify({ EventSet: [{ id: HEARTBEAT }] }));
    }
  };
  const timer = setInterval(tell, INTERVAL);
  socket.on('message', () => {
    unanswered = 0;
  });
  socket.on('close', () => clearInterval(timer));
  tell();
};
