/*
 * Plays the mirroring contract over two websockets, one for remote control and one for pictures.
 * The remote control sends wishes as JSON and sorts each incoming text by the property it holds:
 * the first information settles `connect`, answers settle the promise that waits for them, and
 * lock states go to the listener. The view opens its own socket by its ref, shows each text as the
 * source of an image, and sends touches back on that same socket. The two halves share no state,
 * only the way an address is built from the unit's IP.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { platform } from '../platform';
import type { Socket } from '../socket/socket';
import type { Mirroring, MirroringViewProps, RemoteControl } from './mirroring';
import {
  CAPABILITIES,
  type FromPlayedUnit,
  PLAYED_PATHS,
  PLAYED_PORT,
  type PlayedTouch,
  type ToPlayedUnit,
} from './playedMessages';

/** Milliseconds that a unit has to answer. */
const PATIENCE = 5000;

const addressOf = (ip: string, path: string) => `ws://${ip}:${PLAYED_PORT}${path}`;

const createRemoteControl = (): RemoteControl => {
  let socket: Socket | undefined;
  let hearLocked: Parameters<RemoteControl['setLockedListener']>[0] = () => {};
  let hearDisconnected = () => {};
  // Rejects the `connect` that was called last. Until there is one it does nothing, so `cleanUp`
  // may be called at any time.
  let giveUp = (_reason: Error) => {};
  /** Who waits for the next answer of that kind. */
  const waiting: { allowed?: (answer: boolean) => void; revoked?: (answer: boolean) => void } = {};

  // Without a socket, before `connect` or after `cleanUp`, the message is dropped silently.
  const say = (message: ToPlayedUnit) => socket?.send(JSON.stringify(message));
  const ask = (kind: keyof typeof waiting, wish: 'authenticate' | 'revoke') =>
    new Promise<boolean>((resolve) => {
      // Stored before the wish is sent, so that the answer finds somebody waiting. The answers
      // carry no number of their request and are matched by their kind alone.
      waiting[kind] = resolve;
      say({ wish });
    });

  return {
    connect: (ip) =>
      new Promise((resolve, reject) => {
        // Turns true with the unit's information, not with the opening of the socket. It decides
        // who hears of the end: before it the caller of `connect` gets an error, after it the
        // disconnected listener is called.
        let isConnected = false;
        giveUp = reject;
        // The default stands in where the socket ends without naming an error, so that `connect`
        // still rejects with a reason.
        const onEnd = (error = new Error('The unit has ended the connection')) => {
          if (isConnected) hearDisconnected();
          else reject(error);
        };
        socket = platform().openSocket(
          addressOf(ip, PLAYED_PATHS.control),
          {
            onOpen: () => {},
            onText(text) {
              const message: FromPlayedUnit = JSON.parse(text);
              if ('info' in message) {
                isConnected = true;
                resolve(message.info);
              } else if ('isAllowed' in message) {
                waiting.allowed?.(message.isAllowed);
              } else if ('isRevoked' in message) {
                waiting.revoked?.(message.isRevoked);
              } else {
                // What is left of the union is the lock state, so a new kind of message needs its
                // own branch above this one.
                hearLocked(message);
              }
            },
            onEnd,
          },
          { timeout: PATIENCE },
        );
      }),
    async cleanUp() {
      socket?.close();
      socket = undefined;
      // A `connect` that still waits is settled here, whether or not closing the socket reports an
      // end. One that was settled earlier isn't changed by it, as a promise settles only once.
      giveUp(new Error('The connection was closed'));
    },
    authenticate: () => ask('allowed', 'authenticate'),
    revokeAuthenticate: () => ask('revoked', 'revoke'),
    hardwareKeyPressed: ({ key }) => say({ wish: 'press', key }),
    hardwareKeyReleased: ({ key }) => say({ wish: 'release', key }),
    setLockedListener: (listener) => {
      hearLocked = listener;
    },
    setDisconnectedListener: (listener) => {
      hearDisconnected = listener;
    },
  };
};

const PlayedMirroringView = ({
  ref,
  isDiscardTouches,
  onStarted,
  onStopped,
  onFailed,
  style,
}: MirroringViewProps) => {
  const socket = useRef<Socket | undefined>(undefined);
  const shown = useRef<HTMLImageElement>(null);
  const [picture, setPicture] = useState<string>();
  // The parent steers the stream through these two methods, while the props tell it what became of
  // it.
  useImperativeHandle(ref, () => ({
    open(address) {
      // Belongs to one `open`. The first picture sets it, which makes `onStarted` come once per
      // stream, and it tells an end after pictures (`onStopped`) from one before any picture
      // (`onFailed`).
      let hasStarted = false;
      // The view holds one socket at a time, so an earlier stream is closed before its reference
      // is replaced.
      socket.current?.close();
      socket.current = platform().openSocket(
        address,
        {
          onOpen: () => {},
          onText(text) {
            setPicture(text);
            if (!hasStarted) onStarted();
            hasStarted = true;
          },
          onEnd: (error = new Error('The unit sends no pictures')) =>
            hasStarted ? onStopped() : onFailed(error),
        },
        { timeout: PATIENCE },
      );
    },
    close() {
      socket.current?.close();
      onStopped();
    },
  }));
  // Closes the stream when the view goes away. The empty list keeps a mere new rendering from
  // closing it.
  useEffect(() => () => socket.current?.close(), []);

  /** The picture lies in the middle of its place, as large as it fits. */
  const touch = (kind: PlayedTouch['kind']) => (event: GestureResponderEvent) => {
    const { clientWidth = 1, clientHeight = 1, naturalWidth = 1, naturalHeight = 1 } = shown.current ?? {};
    // The smaller ratio is the one that `contain` draws with. A picture of 800 by 400 in a place
    // of 400 by 300 gets min(0.5, 0.75) = 0.5 and is drawn 400 by 200, with 50 free above and
    // below. A touch at y = 50 then gives 0.5 + (50 - 150) / 200 = 0, the picture's upper edge,
    // and y = 250 gives 1.
    const scale = Math.min(clientWidth / naturalWidth, clientHeight / naturalHeight);
    const { locationX, locationY } = event.nativeEvent;
    const message: PlayedTouch = {
      kind,
      x: 0.5 + (locationX - clientWidth / 2) / (naturalWidth * scale),
      y: 0.5 + (locationY - clientHeight / 2) / (naturalHeight * scale),
    };
    socket.current?.send(JSON.stringify(message));
  };
  return (
    <View
      style={style}
      onStartShouldSetResponder={() => !isDiscardTouches}
      onResponderGrant={touch('down')}
      onResponderMove={touch('move')}
      onResponderRelease={touch('up')}
    >
      {/* Unlike an `Image` it keeps the old picture until the new one can be drawn. */}
      <img
        ref={shown}
        alt=""
        src={picture}
        style={{ width: '100%', height: '100%', objectFit: 'contain', pointerEvents: 'none' }}
      />
    </View>
  );
};

/**
 * The maker's module for mirroring isn't open to everybody. This one has its contract, and speaks to the simulated units, which
 * play the rest.
 */
export const createPlayedMirroring = (): Mirroring => ({
  MfdRemoteControl: createRemoteControl(),
  MfdMirroringView: PlayedMirroringView,
  // Each capability is one bit, so they combine: 3 means both, while 2 leaves this one false and
  // makes `isNoTouch` true.
  isNoAuth: (capabilities) => (capabilities & CAPABILITIES.NO_AUTH) !== 0,
  isNoTouch: (capabilities) => (capabilities & CAPABILITIES.NO_TOUCH) !== 0,
  getUrlByIp: (ip) => addressOf(ip, PLAYED_PATHS.pictures),
  MirroringProtocol: { udp: 'udp', tcp: 'tcp' },
});
