/*
 * Connects peers with the browser's own WebRTC, where the stream itself serves as the picture.
 */
import { View } from 'react-native';
import { createPeers } from './createPeers';
import type { Peers } from './peers';

const Video: Peers['Video'] = ({ picture, style }) => (
  <View style={style}>
    <video
      autoPlay
      // A browser lets nothing else begin by itself.
      muted
      playsInline
      style={{ width: '100%', height: '100%', objectFit: 'contain', pointerEvents: 'none' }}
      ref={(video) => {
        // React calls this again at every drawing, and setting the same stream anew would make the
        // video load from the start.
        if (video && typeof picture === 'object' && video.srcObject !== picture) video.srcObject = picture;
      }}
    />
  </View>
);

export const peers: Peers = {
  connect: createPeers(async () => ({
    PeerConnection: RTCPeerConnection,
    Stream: MediaStream,
    pictureOf: (stream) => stream,
    release: () => {},
  })),
  Video,
};
