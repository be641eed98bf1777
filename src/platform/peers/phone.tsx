import { lazy, Suspense } from 'react';
import { createPeers } from './createPeers';
import type { Peers } from './peers';

// Few ever need it, and it is much to carry through every start.
const Video = lazy(() => import('./PhoneVideo'));

export const peers: Peers = {
  connect: createPeers(async () => {
    const { MediaStream: Stream, RTCPeerConnection: PeerConnection } = await import('react-native-webrtc');
    return {
      // They do what those of a browser do. The package's types say it in other words, which don't match.
      PeerConnection: PeerConnection as unknown as typeof globalThis.RTCPeerConnection,
      Stream: Stream as unknown as typeof globalThis.MediaStream,
      pictureOf: (stream) => (stream instanceof Stream ? stream.toURL() : ''),
      release: (stream) => stream instanceof Stream && stream.release(),
    };
  }),
  Video: (props) => (
    <Suspense fallback={null}>
      <Video {...props} />
    </Suspense>
  ),
};
