import { requestLorvexHeartbeat } from '../../link/lorvex/lorvexCommands';
import { openWebsocket, type UnitSocket } from '../../link/unitSocket';
import type { LinkEvents, UnitLink } from './chartplotterLink';

/** Milliseconds from one word of the unit to the next. */
const PATIENCE = 6000;

interface Events extends LinkEvents {
  /** The connection stands, but the unit says nothing. */
  onSilent(): void;
}

/** Knows of a sailing processor that it is there: it tells so again and again, once it has been asked to. */
export const linkToLorvex = (address: string, { onThere, onSilent, onGone }: Events): UnitLink => {
  let socket: UnitSocket | undefined;
  let isClosed = false;
  let patience: ReturnType<typeof setTimeout>;
  const waitAnew = () => {
    clearTimeout(patience);
    patience = setTimeout(onSilent, PATIENCE);
  };

  const register = (opened: UnitSocket) => {
    if (isClosed) {
      opened.close();
      return;
    }
    socket = opened;
    let isThere = false;
    opened.listen({
      onText() {
        waitAnew();
        if (isThere) {
          opened.send('heartbeat received');
        } else {
          isThere = true;
          onThere();
        }
      },
      onEnd: onGone,
    });
    opened.send(JSON.stringify(requestLorvexHeartbeat));
    waitAnew();
  };
  openWebsocket(address).then(register, () => isClosed || onGone());
  return {
    close() {
      isClosed = true;
      clearTimeout(patience);
      socket?.close();
    },
  };
};
