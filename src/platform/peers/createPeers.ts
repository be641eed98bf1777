import type { Peer, PeerPicture, Peers } from './peers';

/** What a browser has by itself, and a phone from a package. */
interface Means {
  PeerConnection: typeof RTCPeerConnection;
  Stream: typeof MediaStream;
  pictureOf(stream: MediaStream): PeerPicture;
  /** A phone keeps a stream until it is told. */
  release(stream: MediaStream): void;
}

export const createPeers =
  (load: () => Promise<Means>): Peers['connect'] =>
  async ({ onState, onCandidate, onPicture }) => {
    const { PeerConnection, Stream, pictureOf, release } = await load();
    // Without servers that help two devices to find each other: both are on the boat's network.
    const connection = new PeerConnection();
    const stream = new Stream();
    const channels: RTCDataChannel[] = [];

    connection.onconnectionstatechange = () => onState(connection.connectionState);
    connection.onicecandidate = ({ candidate }) => {
      // The last one says only that there are no more.
      if (candidate?.candidate) onCandidate(candidate.toJSON());
    };
    connection.ontrack = ({ track }) => {
      stream.addTrack(track);
      if (track.kind === 'video') onPicture(pictureOf(stream));
    };

    const peer: Peer = {
      async apply(description) {
        await connection.setRemoteDescription(description);
        if (description.type !== 'offer') {
          return undefined;
        }
        const { type, sdp } = await connection.createAnswer();
        await connection.setLocalDescription({ type, sdp });
        return { type, sdp };
      },
      addCandidate: (candidate) => connection.addIceCandidate(candidate),
      openChannel(name, onChannelState) {
        const channel = connection.createDataChannel(name);
        channels.push(channel);
        channel.onopen = () => onChannelState('open');
        channel.onclose = () => onChannelState('closed');
        channel.onerror = () => onChannelState('failed');
        return {
          send: (text) => {
            if (channel.readyState === 'open') channel.send(text);
          },
        };
      },
      close() {
        connection.onconnectionstatechange = null;
        connection.onicecandidate = null;
        connection.ontrack = null;
        for (const channel of channels) {
          channel.onopen = null;
          channel.onclose = null;
          channel.onerror = null;
          channel.close();
        }
        for (const track of stream.getTracks()) track.stop();
        release(stream);
        connection.close();
      },
    };
    return peer;
  };
