import { platform } from '@/platform';
import type { SocketListener } from '@/platform/socket/socket';
import { addressOfUnit } from './unitAddress';

/** Where chartplotters of the operating-system family and sailing processors take commands. */
const COMMAND_PORT = 2053;
/** Milliseconds. A unit that is just starting may take the connection and then say nothing. */
const LONGEST_OPENING = 10_000;

export interface UnitListener {
  onText(text: string): void;
  /** The unit or the network has ended the connection. */
  onEnd(error: Error): void;
  /** We have closed it ourselves. */
  onClose?(): void;
}

/** An open connection for commands. A unit doesn't say what it answers, so that one command at a time can wait for a reply. */
export interface UnitSocket {
  /** Of the unit. */
  address: string;
  isOpen(): boolean;
  send(text: string): void;
  /** Whoever listened before hears nothing more. A command listens to its reply. */
  listen(listener: UnitListener): void;
  close(): void;
}

/** A command as units take it: one key that names its kind. Its fields go out in their order. */
export type UnitCommand = Readonly<Record<string, unknown>>;

/** What reports and logs may show of a command. */
const readable = (command: UnitCommand) =>
  JSON.stringify(command, (name, value) => (name === 'password' || name === 'token' ? '***' : value), 2);

const CLOSED = 'The connection was closed';
const socketError = (error: unknown, command?: UnitCommand) => {
  const event = JSON.stringify({ message: error instanceof Error ? error.message : CLOSED });
  return new Error(`web socket error ${event}${command ? `\nCommand: ${readable(command)}` : ''}`);
};

const connect = (address: string, listener: SocketListener, timeout = LONGEST_OPENING) =>
  platform().openSocket(addressOfUnit('ws', address, COMMAND_PORT), listener, { timeout });

/** `overhear` hears all that the unit says, whoever waits for it. */
export const openWebsocket = (address: string, overhear: (text: string) => void = () => {}) =>
  new Promise<UnitSocket>((resolve, reject) => {
    let listener: UnitListener | undefined;
    const socket = connect(address, {
      onOpen: () =>
        resolve({
          address,
          isOpen: socket.isOpen,
          send: socket.send,
          listen(next) {
            listener = next;
          },
          close() {
            socket.close();
            listener?.onClose?.();
          },
        }),
      onText(text) {
        overhear(text);
        listener?.onText(text);
      },
      onEnd(error = new Error(CLOSED)) {
        reject(error);
        listener?.onEnd(error);
      },
    });
  }).catch((error: unknown) => {
    throw socketError(error);
  });

/** For work that needs a connection of its own. It is closed in any case. */
export const withWebsocket = async <Result>(
  address: string,
  work: (socket: UnitSocket) => Promise<Result>,
): Promise<Result> => {
  const socket = await openWebsocket(address);
  return work(socket).finally(socket.close);
};

const sendOver = (socket: UnitSocket, command: UnitCommand) => {
  if (!socket.isOpen()) {
    throw socketError(undefined, command);
  }
  socket.send(JSON.stringify(command));
};

/**
 * Sends a command, and gives the first text that it accepts for a reply; a test that fails doesn't. It waits as long as the
 * connection lasts, or for the given time.
 */
export const sendCommandAndWait = (
  command: UnitCommand,
  socket: UnitSocket,
  isReply: (text: string) => boolean,
  timeout?: number,
) =>
  new Promise<string>((resolve, reject) => {
    const end = (outcome: () => void) => {
      clearTimeout(timer);
      outcome();
    };
    const fail = (error?: Error) => end(() => reject(socketError(error, command)));
    const giveUp = () => reject(new Error(`web socket timeout sending command: ${readable(command)}`));
    const timer = timeout === undefined ? undefined : setTimeout(giveUp, timeout);
    socket.listen({
      onText(text) {
        if (accepts(isReply, text)) end(() => resolve(text));
      },
      onEnd: fail,
      onClose: fail,
    });
    sendOver(socket, command);
  });

const accepts = (isReply: (text: string) => boolean, text: string) => {
  try {
    return isReply(text);
  } catch {
    return false;
  }
};

/** Sends a command, and gives the next text that comes; or, where nobody waits for that, a word at once. */
export const sendCommandAcrossWebsocket = async (
  command: UnitCommand,
  socket: UnitSocket,
  waitsForReply = true,
  timeout?: number,
): Promise<string> => {
  if (waitsForReply) {
    return sendCommandAndWait(command, socket, () => true, timeout);
  }
  sendOver(socket, command);
  return 'success';
};

/**
 * One command over a connection of its own. Gives the first text that comes. The unit gets that many milliseconds to take the
 * connection, and as many to answer: the phone may have to wait for its way there, which isn't the unit's fault.
 */
export const sendWebsocketCommandToMfd = (address: string, command: UnitCommand, timeout?: number) =>
  new Promise<string>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const listener: SocketListener = {
      onOpen() {
        if (timeout !== undefined) timer = setTimeout(giveUp, timeout);
        socket.send(JSON.stringify(command));
      },
      onText: (text) => end(() => resolve(text)),
      onEnd: (error) => end(() => reject(error)),
    };
    const socket = connect(address, listener, timeout);
    const end = (outcome: () => void) => {
      clearTimeout(timer);
      socket.close();
      outcome();
    };
    const giveUp = () => end(() => reject(new Error('No answer came in time')));
  }).catch((error: unknown) => {
    throw socketError(error);
  });
