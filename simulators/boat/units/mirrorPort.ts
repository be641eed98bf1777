import type { WebSocket } from 'ws';
import type { KeyRecord } from '../../../src/platform/mirroring/mirroring';
import {
  type FromPlayedUnit,
  PLAYED_PATHS,
  type PlayedTouch,
  type ToPlayedUnit,
} from '../../../src/platform/mirroring/playedMessages';
import { webPort } from '../network/ports';
import type { PlotterScreen } from './plotterScreen';

/** Milliseconds that its user takes to answer on its screen, and between two pictures. */
const TIME_TO_ANSWER = 600;
const PICTURE = 150;
/** Milliseconds between two looks at whether its user has locked it. */
const LOOK = 500;

interface Owner {
  /** Lets phones control the unit, when it asks. */
  allowsControl: boolean;
  /** Wants no hand but their own on it now. */
  isControlLocked: boolean;
}

/** Where a unit of the operating-system family shows its screen on phones, and takes their keys and touches. */
export const mirrorPort = (screen: PlotterScreen, hardwareKeys: KeyRecord[], owner: Owner) => {
  let mayControl = false;

  const control = (socket: WebSocket) => {
    const say = (message: FromPlayedUnit) => socket.send(JSON.stringify(message));
    let isLocked = owner.isControlLocked;
    const look = setInterval(() => {
      if (isLocked !== owner.isControlLocked) {
        isLocked = owner.isControlLocked;
        say({ isLocked });
      }
    }, LOOK);
    mayControl = false;
    socket.on('close', () => clearInterval(look));
    socket.on('message', (text) => {
      const message: ToPlayedUnit = JSON.parse(String(text));
      if (message.wish === 'authenticate') {
        setTimeout(() => {
          mayControl = owner.allowsControl;
          say({ isAllowed: mayControl });
        }, TIME_TO_ANSWER);
      } else if (message.wish === 'revoke') {
        mayControl = false;
        say({ isRevoked: true });
      } else if (message.wish === 'press' && mayControl) {
        screen.press(message.key);
      }
    });
    say({ info: { capabilities: 0, hardwareKeys } });
    if (isLocked) say({ isLocked });
  };

  const pictures = (socket: WebSocket) => {
    const show = async () => {
      const file = Buffer.from(await screen.picture()).toString('base64');
      if (socket.readyState === socket.OPEN) {
        socket.send(`data:image/png;base64,${file}`, () => setTimeout(begin, PICTURE));
      }
    };
    const begin = () => show().catch(() => socket.close());
    socket.on('message', (text) => {
      const { kind, x, y }: PlayedTouch = JSON.parse(String(text));
      if (mayControl && !owner.isControlLocked) screen[kind === 'move' ? 'drag' : 'tap'](x, y);
    });
    begin();
  };

  return webPort({
    connect: (socket, { pathname }) => (pathname === PLAYED_PATHS.control ? control : pictures)(socket),
  });
};
