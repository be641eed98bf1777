import { createRequire } from 'node:module';
import type { WebSocket } from 'ws';
import { HEIGHT, type PlotterScreen, WIDTH } from './plotterScreen';

/** Milliseconds between two pictures, and between two looks at whether the unit sleeps. */
const PICTURE = 100;
const LOOK = 300;

interface Signal {
  command: string;
  dataString?: string;
}
/** A place in the phone's video area, whose size comes along. */
interface Touch {
  x: number;
  y: number;
  clientWidth: number;
  clientHeight: number;
}

/** As parts of the picture, which lies in the middle of the area as large as it fits. */
const placeOf = ({ x, y, clientWidth, clientHeight }: Touch): [number, number] => {
  const scale = Math.min(clientWidth / WIDTH, clientHeight / HEIGHT);
  const [width, height] = [WIDTH * scale, HEIGHT * scale];
  return [(x - (clientWidth - width) / 2) / width, (y - (clientHeight - height) / 2) / height];
};

/** A library of its own for each system, which nobody needs who never looks. Tests would import the one for browsers. */
const loadRtc = (): typeof import('@roamhq/wrtc') => createRequire(import.meta.url)('@roamhq/wrtc');

/** Calls one phone by way of the websocket, and gives what hangs up. */
const call = async (socket: WebSocket, screen: PlotterScreen, fail: (error: unknown) => void) => {
  const rtc = loadRtc();
  const connection = new rtc.RTCPeerConnection();
  const source = new rtc.nonstandard.RTCVideoSource({ isScreencast: true });
  const track = source.createTrack();
  const frame = { width: WIDTH, height: HEIGHT, data: new Uint8Array((WIDTH * HEIGHT * 3) / 2) };
  let isOver = false;

  const say = (command: string, data: object) =>
    socket.send(JSON.stringify({ command, dataString: JSON.stringify(data) } satisfies Signal));
  const show = async () => {
    const data = await screen.points();
    if (!isOver) {
      rtc.nonstandard.rgbaToI420({ width: WIDTH, height: HEIGHT, data }, frame);
      source.onFrame(frame);
      setTimeout(begin, PICTURE);
    }
  };
  const begin = () => show().catch(fail);

  const hear: Partial<Record<string, (text: string) => void>> = {
    tap: (text) => screen.tap(...placeOf(JSON.parse(text))),
    drag: (text) => screen.drag(...placeOf(JSON.parse(text))),
    hardkey: (text) => screen.press(JSON.parse(text).key),
  };
  connection.ondatachannel = ({ channel }) => {
    channel.onmessage = ({ data }) => hear[channel.label]?.(String(data));
  };
  connection.onicecandidate = ({ candidate }) => {
    if (candidate) say('onIceCandidate', candidate.toJSON());
  };
  const take = async ({ command, dataString = '' }: Signal) => {
    if (command === 'answer') {
      await connection.setRemoteDescription(JSON.parse(dataString));
    } else if (command === 'onIceCandidate') {
      // Browsers give their addresses names that mean nothing here. They are known by their first knock all the same.
      await connection.addIceCandidate(JSON.parse(dataString)).catch(() => {});
    }
  };
  socket.on('message', (text) => {
    if (!isOver) take(JSON.parse(String(text))).catch(fail);
  });

  connection.addTrack(track);
  // So that the phone's own channels find a way.
  connection.createDataChannel('unit');
  const offer = await connection.createOffer();
  await connection.setLocalDescription(offer);
  say('offer', { type: offer.type, sdp: offer.sdp });
  begin();

  return () => {
    isOver = true;
    track.stop();
    connection.close();
  };
};

/** Shows the screen of a unit of the newer platform to a phone, for as long as that speaks with it and the unit doesn't sleep. */
export const showScreen = (socket: WebSocket, screen: PlotterScreen, isAsleep: () => boolean) => {
  let hangUp: Promise<() => void> | undefined;
  const fail = (error: unknown) => {
    console.error('The chartplotter can not show its screen:', error);
    socket.close();
  };
  const end = () => {
    hangUp?.then((now) => now(), fail);
    hangUp = undefined;
  };
  const look = () => {
    if (hangUp && isAsleep()) {
      socket.send(JSON.stringify({ command: 'device-offline' } satisfies Signal));
      end();
    } else if (!hangUp && !isAsleep()) {
      socket.send(JSON.stringify({ command: 'device-online' } satisfies Signal));
      hangUp = call(socket, screen, fail);
      hangUp.catch(fail);
    }
  };
  const timer = setInterval(look, LOOK);
  socket.on('close', () => {
    clearInterval(timer);
    end();
  });
  look();
};
